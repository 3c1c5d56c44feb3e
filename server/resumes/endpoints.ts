export { attachmentEndpoints } from './attachments.ts';
export { fillEndpoints } from './fills.ts';
export { resumeEndpoints } from './resumes.ts';
export { resumeTemplates } from './resumeTemplates.ts';
