/*
 * Wraps the media pages for navigation; each import sits inside a function, so importing this list
 * does not load the pages themselves.
 */
import { page } from '../pages/index.ts';

export const CameraCapturePage = page(async () => (await import('./media/CameraCapturePage.tsx')).CameraCapturePage);
export const FilePreviewPage = page(async () => (await import('./media/FilePreviewPage.tsx')).FilePreviewPage);
export const ImageCropPage = page(async () => (await import('./media/ImageCropPage.tsx')).ImageCropPage);
export const PhotoViewerPage = page(async () => (await import('./media/PhotoViewerPage.tsx')).PhotoViewerPage);
