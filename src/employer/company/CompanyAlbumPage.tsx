/*
 * Shows the company's album as it would look after saving, and lets the user add and remove
 * photos. Photos and pending changes come from `useAlbumChanges`, while the profile provider
 * supplies the loading state and the retry. Adding and removing only alter the pending changes;
 * the save action sends them together. A tile draws stored photos from their address and new ones
 * from a path on the phone.
 */
import { useEffect, useState } from 'preact/hooks';
import { pushSlideUpRoute, useHolder, useWatch } from '../../pages/index.ts';
import { Files } from '../../platform/files.ts';
import { Icon } from '../../ui/Icon.tsx';
import { NetworkImage } from '../../ui/NetworkImage.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { PermissionHelper } from '../../ui/PermissionHelper.tsx';
import { PhotoViewerPage } from '../../ui/pages.ts';
import { showBottomActionSheet } from '../../ui/sheet.tsx';
import { TextAction } from '../../ui/TextAction.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { type AlbumPhoto, MOST_PHOTOS, useAlbumChanges } from './albumChanges.ts';
import { companyProfileProvider } from './companyProfile.ts';

/** Photos of the place of work, for candidates. */
export function CompanyAlbumPage() {
  const { load } = useHolder(companyProfileProvider);
  const { data, status, error } = useWatch(companyProfileProvider);
  const { photos, add, remove, save, isChanged } = useAlbumChanges();
  // Asked through a function, so the guard gets the value of `isChanged` when it calls.
  useLeaveGuard(() => isChanged);

  // The permission request comes first, and `add` runs only as its callback. The camera yields one
  // picture at a time, whereas the gallery allows several.
  const choose = () =>
    showBottomActionSheet([
      { label: '拍照', onClick: () => PermissionHelper.requestCamera(() => add('camera')) },
      { label: '从相册选取', onClick: () => PermissionHelper.requestGallery(() => add('gallery')) },
    ]);

  // The bar has a title only until the data is there, since the loaded content brings its own
  // heading. The save action has a handler only while something is changed, and the add tile
  // disappears once there are 10 photos.
  return (
    <Page title={data ? undefined : '单位相册'} right={<TextAction label="保存" onClick={isChanged ? save : null} />}>
      <PageStateView status={status} error={error} onRetry={load} of={data}>
        {() => (
          <div class="px-20 pb-30">
            <header class="flex items-baseline gap-10">
              <h1 class="grow text-18 font-semibold">添加单位相片</h1>
              <p class="text-14">
                {photos.length}
                <span class="text-tertiary">/{MOST_PHOTOS}</span>
              </p>
            </header>
            <p class="mt-10 mb-20 text-12 leading-[1.5] text-tertiary">
              您可以上传单位环境、工作情况、员工照片、获得荣誉等单位照片，提现企业氛围与魅力，最多可上传10张哦。
            </p>
            <div class="grid grid-cols-3 gap-10 *:aspect-square">
              {photos.map((photo) => (
                <PhotoTile key={photo.id ?? photo.image} photo={photo} onRemove={() => remove(photo)} />
              ))}
              {photos.length < MOST_PHOTOS && (
                <button
                  type="button"
                  class="flex flex-col items-center justify-center gap-4 rounded-8 bg-chip text-12 text-tertiary active:opacity-60"
                  onClick={() => void choose()}
                >
                  <Icon name="add" />
                  添加照片
                </button>
              )}
            </div>
          </div>
        )}
      </PageStateView>
    </Page>
  );
}

/**
 * `id` decides how the picture is drawn: `null` means that `image` is a path on the phone, which
 * has to be turned into an address first. The remove button is 44 wide around a circle of 20,
 * which makes it easier to hit.
 */
const PhotoTile = ({ photo: { id, image }, onRemove }: { photo: AlbumPhoto; onRemove: () => void }) => (
  <div class="relative">
    <button
      type="button"
      aria-label="查看照片"
      data-hero={image}
      class="size-full rounded-8 overflow-hidden bg-subtle"
      onClick={() => void pushSlideUpRoute(<PhotoViewerPage image={image} heroTag={image} />)}
    >
      {id === null ? <LocalPicture path={image} /> : <NetworkImage src={image} />}
    </button>
    <button
      type="button"
      aria-label="删除照片"
      class="absolute top-0 right-0 size-44 p-4 flex justify-end items-start"
      onClick={onRemove}
    >
      <span class="size-20 grid place-items-center rounded-full bg-black/50 text-white">
        <Icon name="close" size={14} />
      </span>
    </button>
  </div>
);

function LocalPicture({ path }: { path: string }) {
  // Undefined until the address is known, so the image is first drawn without a source.
  const [address, setAddress] = useState<string>();
  // `void` keeps the promise from being returned to Preact as the clean-up of the effect. A path
  // that cannot be turned into an address is passed over silently, and the picture stays blank.
  useEffect(() => void Files.url(path).then(setAddress, () => {}), [path]);
  return <img src={address} alt="" class="size-full object-cover" />;
}
