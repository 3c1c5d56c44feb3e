/*
 * Shows the face verification notice with wider line spacing.
 */
import { DocumentPage } from './DocumentPage.tsx';
import faceVerifyNotice from './faceVerifyNotice.md?raw';

export const FaceVerifyNoticePage = () => (
  <DocumentPage title="岚岫通人脸核身告知同意书" text={faceVerifyNotice} airy />
);
