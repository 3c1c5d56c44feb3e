import { page } from '../pages/index.ts';
import { plainPage } from './PlainPage.tsx';

export const SuggestInputPage = plainPage<{ type: string; content: string; maxLength: number }>('SuggestInputPage');
export const TextareaInputPage = plainPage<{
  title?: string;
  content: string;
  maxLength: number;
  aiPolish?: boolean;
  aiContentType?: string;
}>('TextareaInputPage');

export const CameraCapturePage = page(async () => (await import('./media/CameraCapturePage.tsx')).CameraCapturePage);
export const FilePreviewPage = page(async () => (await import('./media/FilePreviewPage.tsx')).FilePreviewPage);
export const ImageCropPage = page(async () => (await import('./media/ImageCropPage.tsx')).ImageCropPage);
export const PhotoViewerPage = page(async () => (await import('./media/PhotoViewerPage.tsx')).PhotoViewerPage);
