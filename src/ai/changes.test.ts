/*
 * Runs the shared change tests on both AI reports, against the service's own data. Each entry
 * pairs what a provider shows with the request that creates a new report.
 */
import { beforeAll, vi } from 'vitest';
import { reports } from '../../server/ai/competition.ts';
import { memberships } from '../../server/billing/data.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { shownBy, testChanges } from '../../server/testing/changes.ts';
import { competitionReportProvider } from './CompetitionReportController.ts';
import { diagnosisControllerProvider } from './DiagnosisController.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();

// Reports are free for members.
beforeAll(() => void memberships(phone.service.db).set(1001, Date.now() + 86_400_000));

const diagnosis = shownBy(
  'candidate',
  diagnosisControllerProvider,
  'GET /v1/candidate/resume/diagnosis',
  ({ reportId }) => reportId,
);

const competition = competitionReportProvider(6004);

/**
 * Reduced to whether a report is there, so only the step from none to one counts as a change. That
 * is why the entry below also passes a function that clears the stored reports.
 */
const comparison = shownBy('candidate', competition, 'GET /v1/candidate/competition/report/:id', ({ report }) =>
  Boolean(report),
);

testChanges(phone, [
  [diagnosis, 'POST /v1/candidate/resume/diagnosis', () => diagnosisControllerProvider.holder.startDiagnosis()],
  [
    comparison,
    'POST /v1/candidate/competition/report',
    () => competition.holder.createReport(),
    async () => reports(phone.service.db).clear(),
  ],
]);
