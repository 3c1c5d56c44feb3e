/** A file of one page with a few lines of Latin text, for seeded attachments. */
export function samplePdf(lines: readonly string[]): Buffer {
  // T* moves to the next line by the leading of 24 that TL sets below.
  const text = lines.map((line) => `(${line}) Tj T*`).join(' ');
  const page = `BT /F1 18 Tf 24 TL 72 720 Td ${text} ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${page.length} >>\nstream\n${page}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, i) => {
    // Offsets count characters, which equal bytes because the file is written as latin1. The first
    // object starts at 9, right after the header.
    const offset = file.length;
    file += `${i + 1} 0 obj\n${object}\nendobj\n`;
    return offset;
  });
  // A cross-reference entry must be exactly 20 bytes long, hence the padding and the space before
  // the line break.
  const rows = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`).join('');
  // Five objects and the free entry 0 make 6.
  const size = objects.length + 1;
  const trailer = `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
  return Buffer.from(`${file}xref\n0 ${size}\n0000000000 65535 f \n${rows}${trailer}`, 'latin1');
}
