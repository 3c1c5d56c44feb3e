/**
 * A colour text of the service as one for a style: "#", blanks and short forms are taken, of eight digits the first two
 * are the opacity. Anything else gives none, so that what it was meant for keeps its usual colour.
 */
export function parseHexColor(text: string): string | undefined {
  const digits = text.replace(/[#\s]/g, '').replace(/^(.)(.)(.)$/, '$1$1$2$2$3$3');
  if (!/^([\da-f]{2})?[\da-f]{6}$/i.test(digits)) return undefined;
  return `#${digits.slice(-6)}${digits.slice(0, -6)}`;
}
