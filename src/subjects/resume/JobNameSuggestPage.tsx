import { useRoute } from '../../pages/index.ts';
import { jobTitleInputTextProvider, jobTitleSuggestProvider } from '../writing/suggestions.ts';
import { TypeAheadPage } from '../writing/TypeAheadPage.tsx';

/** A picked job title brings its code and the name of its position; a typed one comes alone. */
export type PickedJobName = [title: string, jobTitle?: number | null, position?: string];

export function JobNameSuggestPage({ content = '', maxLength = 20 }: { content?: string; maxLength?: number }) {
  const route = useRoute();
  const close = (...name: PickedJobName) => route.close(name);
  return (
    <TypeAheadPage
      title="职位"
      content={content}
      maxLength={maxLength}
      typedText={jobTitleInputTextProvider}
      suggestions={jobTitleSuggestProvider}
      onPick={({ title, job_title, cate3 }) => close(title, job_title, cate3?.title ?? '')}
      onConfirm={(text) => close(text)}
    />
  );
}
