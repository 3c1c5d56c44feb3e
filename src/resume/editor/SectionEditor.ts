export { SectionEditor } from '../../net/SectionEditor.ts';
