/*
 * Checks that what a candidate sees of a job and a company follows the changes made to them:
 * favourites added and removed, and an application sent. Each row joins a shown value with the
 * request that changes it, the action that sends this request and a step that takes it back.
 */
import { vi } from 'vitest';
import { applications } from '../../server/jobs/ownLists.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { shownBy, testChanges } from '../../server/testing/changes.ts';
import { companyDetailProvider } from './CompanyDetailNotifier.ts';
import { jobDetailControllerProvider } from './JobDetailController.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();

const job = jobDetailControllerProvider(5002);
const company = companyDetailProvider(4001);
const myJob = shownBy('candidate', job, 'GET /v3/jobs/:id', ({ data }) => data?.collection);
/**
 * The number of applications, or undefined when the job has no such list.
 */
const myApplication = shownBy('candidate', job, 'GET /v3/jobs/:id', ({ data }) => data?.casting?.length);
const myCompany = shownBy('candidate', company, 'POST /v3/doctor/company/info', ({ data }) => data?.collection);

// Adding and removing swap roles between their rows. An application has no opposite action here,
// so the last one is popped from the server's own list.
testChanges(phone, [
  [myJob, 'POST /v3/collection/doctor/job', () => job.holder.addFavourite(), () => job.holder.removeFavourite()],
  [myJob, 'DELETE /v3/collection/doctor/job/:id', () => job.holder.removeFavourite(), () => job.holder.addFavourite()],
  [
    myApplication,
    'POST /v3/castings',
    () => job.holder.apply({ fillGaps: async () => true, chooseAttachment: async () => null }),
    async () => applications(phone.service.db).pop(),
  ],
  [
    myCompany,
    'POST /v3/collection/doctor/company',
    () => company.holder.favourite(),
    () => company.holder.unfavourite(),
  ],
  [
    myCompany,
    'DELETE /v3/collection/doctor/company/:id',
    () => company.holder.unfavourite(),
    () => company.holder.favourite(),
  ],
]);
