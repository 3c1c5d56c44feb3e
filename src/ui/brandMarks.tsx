import type { GlyphProps } from './Icon.tsx';

const mark = (path: string) =>
  function Mark({ size = 20, color = 'currentColor', strokeWidth: _, ...rest }: GlyphProps) {
    return (
      <svg aria-hidden="true" width={size} height={size} viewBox="0 0 24 24" fill={color} {...rest}>
        <path fill-rule="evenodd" d={path} />
      </svg>
    );
  };

/** Two speech bubbles with eyes. */
export const WechatMark = mark(
  'M9 3C4.6 3 1 6 1 9.700c0 2.100 1.200 4 3 5.200L3.200 17.500l3-1.500c.900.250 1.800.400 2.800.400h.500A5.900 5.900 0 0 1 9.200 14.700C9.200 11.300 12.400 8.600 16.300 8.600h.500C16.200 5.400 12.900 3 9 3ZM6.300 6.500a1.100 1.100 0 1 1 0 2.200 1.100 1.100 0 0 1 0-2.200Zm5.300 0a1.100 1.100 0 1 1 0 2.200 1.100 1.100 0 0 1 0-2.200ZM16.500 9.800c-3.600 0-6.400 2.300-6.400 5.200s2.800 5.200 6.400 5.200c.800 0 1.500-.100 2.200-.300l2.400 1.200-.650-2.050C22 18.100 23 16.600 23 15c0-2.900-2.900-5.200-6.500-5.200Zm-2.100 2.700a.900.900 0 1 1 0 1.800.900.900 0 0 1 0-1.800Zm4.200 0a.900.900 0 1 1 0 1.800.900.900 0 0 1 0-1.800Z',
);

/** A card with the tick of a payment that went through. */
export const AlipayMark = mark(
  'M5 2h14a3 3 0 0 1 3 3v14a3 3 0 0 1-3 3H5a3 3 0 0 1-3-3V5a3 3 0 0 1 3-3Zm12.200 5.700-6.700 6.700-3.700-3.700-1.600 1.600 5.300 5.300 8.300-8.300Z',
);
