/*
 * Ties an announcement source chosen by the caller to a list that can be pulled and continued.
 * State flows from the source into rows, footer and empty view, and the holder's refresh and
 * loadMore go back as callbacks.
 */
import type { ComponentChildren } from 'preact';
import { useHolder, useWatch } from '../pages/index.ts';
import { haptic } from '../platform/haptics.ts';
import type { Source } from '../state/index.ts';
import { AnnouncementListItem } from '../subjects/announcements/AnnouncementListItem.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { RefreshListView } from '../ui/RefreshListView.tsx';
import type { AnnouncementListHolder, AnnouncementListState } from './announcementLists.ts';
import { showAnnouncementActions } from './cardActions.tsx';

interface Props {
  source: Source<AnnouncementListState> & { readonly holder: AnnouncementListHolder };
  header?: ComponentChildren;
}

export function AnnouncementList({ source, header }: Props) {
  const { refresh, loadMore } = useHolder(source);
  const { items, footer, status, error } = useWatch(source);
  // Only the pull gives a haptic tap; the retry in the empty view calls refresh directly. The
  // promise is returned so that the list view can wait for it.
  const pull = () => {
    haptic('tap');
    return refresh();
  };
  return (
    <RefreshListView
      items={items}
      footer={footer}
      header={header}
      onRefresh={pull}
      onLoadMore={loadMore}
      empty={
        <PageStateView status={status} error={error} onRetry={refresh}>
          {null}
        </PageStateView>
      }
    >
      {(item, index) => <AnnouncementListItem key={item.id ?? index} item={item} onMore={showAnnouncementActions} />}
    </RefreshListView>
  );
}
