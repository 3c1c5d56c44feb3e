import { useRoute } from '../../pages/index.ts';
import { schoolInputTextProvider, schoolSuggestProvider } from '../writing/suggestions.ts';
import { TypeAheadPage } from '../writing/TypeAheadPage.tsx';

/** A picked school brings its 985 and 211 flags; a typed one comes alone. */
export type PickedSchool = [title: string, top985?: number | null, top211?: number | null];

export function SchoolSuggestPage({ content = '', maxLength = 30 }: { content?: string; maxLength?: number }) {
  const route = useRoute();
  const close = (...school: PickedSchool) => route.close(school);
  return (
    <TypeAheadPage
      title="学校"
      content={content}
      maxLength={maxLength}
      typedText={schoolInputTextProvider}
      suggestions={schoolSuggestProvider}
      keepsListWhenCleared
      onPick={({ title, top985, top211 }) => close(title, top985, top211)}
      onConfirm={(text) => close(text)}
    />
  );
}
