import { useWatch } from '../../pages/index.ts';
import type { Source } from '../../state/index.ts';
import { SuggestionList } from '../../ui/SuggestionList.tsx';
import { type Suggestions, useSuggestions } from './useSuggestions.ts';

interface Props<T> {
  typedText: Source<string>;
  suggestions: Source<Suggestions<T>>;
  onPick: (item: T) => void;
}

/** What the service offers for the typed text. */
export function OfferedNames<T extends { title: string }>({ typedText, suggestions, onPick }: Props<T>) {
  const typed = useWatch(typedText);
  return <SuggestionList items={useSuggestions(suggestions)} typed={typed} onPick={onPick} />;
}
