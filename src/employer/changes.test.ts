/*
 * Runs the changes an employer can make in the app against an app phone with its own service, as a
 * table of cases. The constants up to `shownName` each tie a provider to the request that loads it
 * and to the part of its state that a change should affect. The rows given to `testChanges` pair
 * one of these with the request a change sends and with a function that makes that change through
 * the provider's holder. Some rows carry a fourth function, which acts as the counterpart of the
 * third, such as `online` for `offline`. The rows use the same `phone`, so they work on one
 * service.
 */
import { expect, vi } from 'vitest';
import { downloads } from '../../server/employer/deeds.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { another, next, shownBy, testChanges } from '../../server/testing/changes.ts';
import { JobCategoryPick } from '../pickers/JobCategoryPickerNotifier.ts';
import { CompanyAddress } from '../records/jobs.ts';
import { companyAddressProvider } from '../subjects/company/companyAddresses.ts';
import { myCompanyIndexProvider } from '../subjects/company/myCompanyIndex.ts';
import { onlineJobsProvider } from '../subjects/jobs/onlineJobs.ts';
import { companyProfileProvider } from './company/companyProfile.ts';
import { employerJobDetailProvider } from './jobs/EmployerJobDetailNotifier.ts';
import { jobEditProvider, jobToEditProvider } from './jobs/JobEditNotifier.ts';
import type { JobFormState } from './jobs/JobForm.ts';
import { employerOnboardingProvider } from './onboarding/EmployerOnboardingNotifier.ts';
import { faceVerifyStatusProvider } from './onboarding/faceVerifyStatus.ts';
import { resumeViewProvider } from './resumes/ResumeViewController.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

/**
 * Shared by the whole table; the row that buys a resume also reaches into `phone.service.db` to
 * empty the downloads.
 */
const phone = useAppPhone();

/**
 * Kept in a constant so that `seenResume` and the rows that collect, uncollect and unlock work
 * with the same resume id and casting id.
 */
const readResume = resumeViewProvider({ resumeId: 30_102, castingId: 0 });
const profile = shownBy('employer', companyProfileProvider, 'GET /v3/company/companies/', ({ data }) => data);

/**
 * Two flags in one selection, so the collect, uncollect and buy rows can share it.
 */
const seenResume = shownBy('employer', readResume, 'POST /v3/company/resume/view', ({ data }) => [
  data?.isFavourite,
  data?.isReceived,
]);

const addresses = shownBy('employer', companyAddressProvider, 'GET /v3/company/addresses', (s) => s.items);
const onlineJobs = shownBy('employer', onlineJobsProvider, 'GET /v3/company/jobs/all_online', ({ jobs }) => jobs);

/**
 * Job 5001 is also the one that the edit, offline and online rows act on; these ids have to stay
 * the same, or a row would change one job and look at another.
 */
const ownJob = shownBy('employer', employerJobDetailProvider(5001), 'GET /v3/company/jobs/:id', ({ detail }) => [
  detail?.job?.quantity,
  detail?.job?.status,
  detail?.job?.job_desc,
  detail?.address,
]);

/**
 * Loaded by the same request as `recruiter` below, but held by another provider, so the two are
 * watched separately.
 */
const card = shownBy('employer', employerOnboardingProvider, 'POST /v3/app/mycompany/index', ({ user }) => [
  user?.avatar,
  user?.post,
]);

const recruiter = shownBy('employer', myCompanyIndexProvider, 'POST /v3/app/mycompany/index', ({ data }) => [
  data?.user,
  data?.company_auth,
]);

const shownName = shownBy(
  'employer',
  faceVerifyStatusProvider,
  'GET /v1/employer/face-verify/status',
  ({ data }) => data?.real_name_display,
);

/**
 * Saves with `null` in place of an id, which goes with the POST row; the PUT row passes 4051
 * instead. It is also the counterpart in the DELETE row, where `lastId` needs an address to be
 * there.
 */
const addAddress = () =>
  companyAddressProvider.holder.saver(null)({
    ...{ province_id: 330000, city_id: 330100, area_id: 330106, is_default: 0, detail: another('文二路') },
  });

/**
 * Reads the list at the moment of the call, so it has to be called inside the change and not while
 * the table is built. An empty list makes it throw.
 */
const lastId = (list: { read(): { items: readonly { id: number | null }[] } }) => list.read().items.at(-1)!.id!;

/** On the page for a new job, or for one that is there already. */
async function saveJob(id: number, entered: Partial<JobFormState>) {
  // Id 0 stands for a new job, as `postJob` uses it; the edit row passes 5001.
  const form = jobEditProvider(id);
  // The form is watched from before the wait until the save has ended, although the listener
  // itself does nothing.
  const close = form.watch(() => {});
  // The job to edit has to be loaded before anything is entered. The check is repeated every
  // millisecond to keep the wait short.
  await vi.waitFor(() => expect(jobToEditProvider(id).read().loading).toBe(false), { interval: 1 });
  form.holder.change(entered);
  // `finally` ends the watching after a failed save too, and still passes the failure on.
  await form.holder.save().finally(close);
}

/**
 * The job is saved through the form, so the list of online jobs is loaded again by hand
 * afterwards; `onlineJobs` looks at that list.
 */
const postJob = () =>
  saveJob(0, {
    title: another('助产士'),
    categories: [new JobCategoryPick({ id: 10079, label: '护师/护士' })],
    description: '负责产房的日常护理与母婴观察，参与带教新护士。',
    ...{ experience: 3, education: 3, salaryType: 4, salaryStart: 8000, salaryEnd: 12_000 },
    address: new CompanyAddress({ id: 4001 }),
  }).finally(() => onlineJobsProvider.holder.load());

// Each row reads: what is watched, the request of the change, the change, and for some its
// counterpart. The quantity in the edit row stays within 1 to 25 for whole numbers from zero up:
// 30 from `next()` gives 1 + 5 = 6.
testChanges(phone, [
  [
    profile,
    'PUT /v3/company/companies/:id',
    () => companyProfileProvider.holder.update({ short_name: another('医院') }),
  ],
  [profile, 'POST /v3/company/albums', () => companyProfileProvider.holder.addAlbumPhotos([another('album/')])],
  [
    profile,
    'DELETE /v3/company/albums/:ids',
    () => companyProfileProvider.holder.deleteAlbumPhotos([companyProfileProvider.read().data!.album_list![0]!.id!]),
  ],
  [addresses, 'POST /v3/company/addresses', addAddress],
  [
    addresses,
    'PUT /v3/company/addresses/:id',
    () =>
      companyAddressProvider.holder.saver(4051)({
        ...{ province_id: 330000, city_id: 330100, area_id: 330106, is_default: 1, detail: another('文二路') },
      }),
  ],
  [
    addresses,
    'DELETE /v3/company/addresses/:id',
    () => companyAddressProvider.holder.remove(lastId(companyAddressProvider)),
    addAddress,
  ],
  [onlineJobs, 'POST /v1/employer/jobs', postJob],
  [ownJob, 'PUT /v1/employer/jobs/:id', () => saveJob(5001, { quantity: 1 + (next() % 25) })],
  [
    ownJob,
    'POST /v1/employer/jobs/offline',
    () => employerJobDetailProvider(5001).holder.offline(),
    () => employerJobDetailProvider(5001).holder.online(),
  ],
  [
    ownJob,
    'POST /v1/employer/jobs/online',
    () => employerJobDetailProvider(5001).holder.online(),
    () => employerJobDetailProvider(5001).holder.offline(),
  ],
  [
    card,
    'POST /v1/employer/company-user/create',
    () => {
      // Avatar and post go into the holder first, because `saveRecruiterCard` takes no arguments.
      employerOnboardingProvider.holder.setAvatar(another('avatar/'));
      employerOnboardingProvider.holder.setPost('护士长');
      return employerOnboardingProvider.holder.saveRecruiterCard();
    },
  ],
  [recruiter, 'PUT /v3/users/person_info/:id', () => myCompanyIndexProvider.holder.updatePost(another('护士长'))],
  [recruiter, 'POST /v1/employer/company-auth', () => myCompanyIndexProvider.holder.certify(another('certificate/'))],
  [
    shownName,
    'POST /v1/employer/face-verify/name-display',
    () => faceVerifyStatusProvider.holder.setNameDisplay(2),
    () => faceVerifyStatusProvider.holder.setNameDisplay(1),
  ],
  [
    seenResume,
    'POST /v3/collection/company/resume/collect',
    () => readResume.holder.collect(),
    () => readResume.holder.uncollect(),
  ],
  [
    seenResume,
    'POST /v3/collection/company/resume/delete_collect',
    () => readResume.holder.uncollect(),
    () => readResume.holder.collect(),
  ],
  [
    seenResume,
    'POST /v1/employer/resume/download/buy',
    () => readResume.holder.unlock(),
    async () => downloads(phone.service.db).splice(0),
  ],
]);
