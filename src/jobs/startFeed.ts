import { homeBannersProvider } from './homeBanners.ts';
import { feedTabsProvider } from './JobListController.ts';
import { recommendedJobsProvider } from './RecommendedJobsController.ts';

/** Longer than any launch: by then the home holds its first list itself. */
const HELD_FOR = 5000;

/** Asks for what the home shows first, while the launch cover still stands. */
export function startFeed(): void {
  homeBannersProvider.read();
  const first = feedTabsProvider.read()?.[0];
  if (first)
    setTimeout(
      recommendedJobsProvider(first.id).watch(() => {}),
      HELD_FOR,
    );
}
