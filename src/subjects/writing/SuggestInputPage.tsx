import { useRoute } from '../../pages/index.ts';
import { suggestInputTextProvider, suggestListProvider } from './suggestions.ts';
import { TypeAheadPage } from './TypeAheadPage.tsx';

const titles: Record<string, string> = { profess: '专业', department: '科室', company: '单位' };

interface Props {
  type: string;
  content: string;
  maxLength: number;
}

/** Closes with the picked or typed name; the title bar's back button gives the old one back. */
export function SuggestInputPage({ type, content, maxLength }: Props) {
  const route = useRoute();
  return (
    <TypeAheadPage
      title={titles[type] ?? ''}
      content={content}
      maxLength={maxLength}
      typedText={suggestInputTextProvider(type)}
      suggestions={suggestListProvider(type)}
      onPick={({ title }) => route.close(title)}
      onConfirm={route.close}
      onBack={() => route.close(content)}
    />
  );
}
