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

/** A card with the character for "pay". */
export const AlipayMark = ({ size = 20, color = 'currentColor', strokeWidth: _, ...rest }: GlyphProps) => (
  <svg aria-hidden="true" width={size} height={size} viewBox="0 0 24 24" fill="none" {...rest}>
    <rect x="2" y="2" width="20" height="20" rx="4" fill={color} />
    <path
      d="M5.500 8h13M12 4.800v6.700M7 11.500h9.500c-1.300 3.600-4.800 6.500-10.500 7.700M8.500 13c1.800 3.200 5 5.300 9.500 6.200"
      stroke="#fff"
      stroke-width="1.800"
      stroke-linejoin="round"
    />
  </svg>
);
