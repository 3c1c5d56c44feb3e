/** What a colour says in a report, in both themes: as a bar, as a text, and behind that text. */
export interface Tone {
  colour: string;
  text: string;
  ground: string;
}

export const tones = {
  good: {
    colour: '#52c41a',
    text: 'text-[#2f7d0e] dark:text-[#73d13d]',
    ground: 'bg-[#f6ffed] dark:bg-[#52c41a]/15',
  },
  fair: {
    colour: '#faad14',
    text: 'text-[#9a5b00] dark:text-[#ffc53d]',
    ground: 'bg-[#fffbe6] dark:bg-[#faad14]/15',
  },
  poor: {
    colour: '#ff4d4f',
    text: 'text-[#cf1322] dark:text-[#ff7875]',
    ground: 'bg-[#fff2f0] dark:bg-[#ff4d4f]/15',
  },
  extra: {
    colour: '#1890ff',
    text: 'text-[#0a66c2] dark:text-[#69c0ff]',
    ground: 'bg-[#e6f7ff] dark:bg-[#1890ff]/15',
  },
  ai: {
    colour: '#722ed1',
    text: 'text-[#722ed1] dark:text-[#b99af0]',
    ground: 'bg-[#f9f0ff] dark:bg-[#722ed1]/25',
  },
  report: { colour: '#002fa7', text: 'text-report', ground: 'bg-tint' },
  gold: { colour: '#b8791b', text: 'text-gold', ground: 'bg-cream' },
} satisfies Record<string, Tone>;

/** For a score out of 100. */
export const toneOf = (percent: number): Tone => (percent >= 80 ? tones.good : percent >= 60 ? tones.fair : tones.poor);
