const looks: Record<string, { colour: string; text: string }> = {
  pdf: { colour: '#e5484d', text: 'PDF' },
  doc: { colour: '#2f6fde', text: 'DOC' },
  docx: { colour: '#2f6fde', text: 'DOC' },
  png: { colour: '#0f8f7e', text: 'PNG' },
  jpg: { colour: '#0f8f7e', text: 'JPG' },
  jpeg: { colour: '#0f8f7e', text: 'JPG' },
};

/** A sheet of paper in the colour of its kind; an unknown kind is a sheet without a name. */
export function AttachmentFileIcon({ type }: { type: string | null | undefined }) {
  const { colour, text } = looks[type?.toLowerCase() ?? ''] ?? { colour: '#8a8f97', text: '' };
  return (
    <svg width="35" height="40" viewBox="0 0 35 40" aria-hidden class="shrink-0">
      <path d="M6 1h16l10 10v24a4 4 0 0 1-4 4H6a4 4 0 0 1-4-4V5a4 4 0 0 1 4-4Z" fill={colour} />
      <path d="M22 1l10 10h-7a3 3 0 0 1-3-3Z" fill="#fff" fill-opacity="0.45" />
      {text ? (
        <text x="17" y="28" fill="#fff" font-size="10" font-weight="700" text-anchor="middle">
          {text}
        </text>
      ) : (
        <path d="M9 20h16M9 26h11" stroke="#fff" stroke-width="2" stroke-linecap="round" />
      )}
    </svg>
  );
}
