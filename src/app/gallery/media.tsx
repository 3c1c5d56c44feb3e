import { useState } from 'preact/hooks';
import { pushPage, pushSlideUpRoute } from '../../pages/index.ts';
import { CameraError, type CameraSource, standInCameras } from '../../platform/camera.ts';
import { Files } from '../../platform/files.ts';
import { HostError, standIn } from '../../platform/host.ts';
import { downloadFileToCache } from '../../ui/media/downloads.ts';
import { pickAndCropPicture } from '../../ui/media/pickPicture.tsx';
import type { Bytes } from '../../ui/media/pictures.ts';
import { ImageUploader, uploadToObjectStorage } from '../../ui/media/uploads.ts';
import { useBytesUrl } from '../../ui/media/useBytesUrl.ts';
import { Avatar, NetworkImage } from '../../ui/NetworkImage.tsx';
import { CameraCapturePage, FilePreviewPage, PhotoViewerPage } from '../../ui/pages.ts';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { showToast } from '../../ui/toast.tsx';
import { Sample } from './Sample.tsx';

/**
 * The text becomes a single path segment, so it has to be percent-encoded: 林 gives
 * /drawn/%E6%9E%97.svg.
 */
const drawn = (text: string) => `https://cdn.lanxiutong.example/drawn/${encodeURIComponent(text)}.svg`;

/**
 * Listing succeeds with nothing in it, which is a different case from a refusal. Opening rejects
 * without any error value, so a handler can't count on a CameraError here.
 */
const withoutCameras: CameraSource = { list: async () => [], open: () => Promise.reject() };
/**
 * One back camera is listed, so the failure comes only at opening, as a CameraError with the name
 * browsers use for a denied permission.
 */
const refusedCamera: CameraSource = {
  list: async () => [{ id: '1', lensDirection: 'back' }],
  open: async () => {
    throw new CameraError('NotAllowedError', '没有使用相机的权限');
  },
};

/**
 * The page needs a path in the cache, so the download is awaited first; if it rejects, no page is
 * pushed.
 */
async function previewDownloaded() {
  const path = await downloadFileToCache(drawn('简历'), '简历 2026', 'gallery');
  await pushPage(<FilePreviewPage path={path} />);
}

export function MediaSection() {
  const [picture, setPicture] = useState<Bytes | null>(null);
  const pictureUrl = useBytesUrl(picture);
  // A null answer leaves the earlier picture in place, so coming back without a new one doesn't
  // clear the preview.
  const keep = (bytes: Bytes | null) => bytes && setPicture(bytes);
  const takePhoto = async (source: CameraSource | null) => {
    // Set on every press and before the page opens. The plain Camera button passes null, which
    // replaces the source given by an earlier press.
    standInCameras(source);
    keep(await pushSlideUpRoute<Bytes>(<CameraCapturePage />));
  };
  const uploadFile = async () => {
    // Only the first file is taken. An empty answer leaves picked undefined, and nothing is
    // uploaded.
    const [picked] = await Files.pick({ from: 'documents', extensions: ['pdf', 'docx', 'jpg', 'png'] });
    if (picked) console.log((await uploadToObjectStorage('im', picked.path)).url);
  };

  return (
    <>
      <Sample name="Remote pictures: there, missing, broken">
        <Avatar src={drawn('林')} name="林晓岚" size={48} />
        <Avatar src={null} name="周医生" size={48} />
        <Avatar src={drawn('仁和')} name="仁和医院" size={48} shape="square" />
        <Avatar src="https://cdn.lanxiutong.example/none.png" name="安康医院" size={48} shape="square" />
        <NetworkImage src="https://cdn.lanxiutong.example/none.png" class="w-80 h-48 rounded-8" />
        <button type="button" onClick={() => pushPage(<PhotoViewerPage image={drawn('病区')} heroTag="ward" />)}>
          <div data-hero="ward">
            <NetworkImage src={drawn('病区')} alt="病区" class="size-48 rounded-8" />
          </div>
        </button>
      </Sample>
      <Sample name="Photos">
        <ThemedButton label="Camera" onClick={() => takePhoto(null)} />
        <ThemedButton label="Gallery" onClick={async () => keep(await pickAndCropPicture())} />
        <ThemedButton kind="outlined" label="No camera" onClick={() => takePhoto(withoutCameras)} />
        <ThemedButton kind="outlined" label="Refused" onClick={() => takePhoto(refusedCamera)} />
        {picture && (
          <div class="w-full flex items-center gap-10">
            <img src={pictureUrl} alt="已裁剪的图片" class="size-160 rounded-8" />
            <ThemedButton
              label="Upload"
              onClick={async () => showToast((await ImageUploader.uploadImageBytes(picture, 'avatar')).url)}
            />
          </div>
        )}
      </Sample>
      <Sample name="Files">
        <ThemedButton kind="outlined" label="Upload a file" onClick={uploadFile} />
        <ThemedButton kind="outlined" label="Preview" onClick={previewDownloaded} />
        <ThemedButton
          kind="outlined"
          label="Viewer fails"
          onClick={() => {
            // Registered before the download starts, so that it is in place by the time the
            // preview page opens. The error is thrown at the call itself rather than through a
            // rejected promise.
            standIn('native_file_preview', {
              previewFile: () => {
                throw new HostError('NO_VIEWER', '');
              },
            });
            return previewDownloaded();
          }}
        />
        <ThemedButton
          kind="outlined"
          label="Share sheet dismissed"
          onClick={() => {
            // Dismissal is an ordinary answer here, not an error, so this takes a different path
            // from the failing viewer above.
            standIn('share', { shareFile: () => 'dismissed' });
            return previewDownloaded();
          }}
        />
      </Sample>
    </>
  );
}
