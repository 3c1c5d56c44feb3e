import type { Ref, Source } from '../state/index.ts';
import { draftOf } from '../subjects/account/drafts.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import type { Editable, SectionEditor } from '../subjects/resume/SectionEditor.ts';

type Fields = Record<string, unknown>;

interface Kept {
  /** The entry that it is about, where there are several. */
  id: unknown;
  entered: Fields;
  /** What the resume may say without telling news: what it said before, and whatever was entered here. */
  known: string[];
}

const textOf = (field: string, fields: Fields) => `${field} ${JSON.stringify(fields[field] ?? null)}`;

/**
 * What is entered in this form outlasts the app until it is saved: the form goes on with each field of which the resume
 * says nothing newer. It must be there to compare with.
 */
export function keepDraft<S extends Editable>(
  ref: Ref,
  form: string,
  provider: Source<S> & { readonly holder: SectionEditor<S> },
  State: { fromJson(json: unknown): S },
): void {
  const { holder: editor } = provider;
  const draft = draftOf(form);
  const stored = () => (editor.stored(resumeDetailProvider.read().data!) ?? {}) as Fields;

  const known = new Set<string>();
  const kept = draft.readAs({
    fromJson: (json) => {
      const { id, entered, known: before } = json as Kept;
      if (id !== (stored().id ?? null)) return {};
      for (const text of before) known.add(text);
      const goesOn = ([field]: [string, unknown]) => field in entered && known.has(textOf(field, stored()));
      return Object.fromEntries(Object.entries(State.fromJson(entered)).filter(goesOn));
    },
  });

  let last: Fields = {};
  const keep = () => {
    const entered = editor.entered as Fields;
    for (const field of Object.keys(entered))
      if (entered[field] !== last[field]) known.add(textOf(field, stored())).add(textOf(field, entered));
    last = entered;
    const now: Kept = { id: stored().id ?? null, entered, known: [...known] };
    draft.write(Object.keys(entered).length > 0 ? now : undefined);
  };
  ref.listen(provider, keep);
  editor.change({ ...kept, ...editor.entered });
  keep();
}
