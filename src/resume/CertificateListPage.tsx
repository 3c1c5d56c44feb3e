/*
 * Shows one row for each kind of certificate, with its current value taken from the resume, and
 * opens the matching editor on a tap. The labels come from the stored numbers, and the hints in
 * `completion` help to decide which rows count as filled.
 */
import { pushLocation } from '../pages/index.ts';
import { practisingCertKindLabel, titleLevelLabel, trainingStatusLabel } from '../records/resumeOptions.ts';
import { ResumeStateView } from '../subjects/resume/ResumeView.tsx';
import { FormSelectRow } from '../ui/FormSelectRow.tsx';
import { Page } from '../ui/Page.tsx';
import { languagesText } from './resumeTexts.ts';

/** All kinds of certificates, each with an editor of its own. */
export const CertificateListPage = () => (
  <Page title="获得证书">
    <ResumeStateView>
      {(resume) => {
        const { job_cert_data, training_cert, job_title_cert, completion } = resume;
        // Anything but null or undefined is a hint, even 0 or an empty list. Without `completion`
        // or its `fields` no section is hinted.
        const isHinted = (section: string) => completion?.fields?.[section] != null;
        // Language and practising certificates always count as filled. The training row does so
        // until it is hinted, even with no certificate, while the title row also needs a
        // certificate.
        return (
          <div class="px-20 pb-20">
            <FormSelectRow
              title="外语证书"
              value={languagesText(resume)}
              placeholder="请填写"
              filled
              onClick={() => pushLocation('/my/resume/cert/language')}
            />
            <FormSelectRow
              title="执业证书"
              value={practisingCertKindLabel(job_cert_data?.cert)}
              placeholder="请填写"
              filled
              onClick={() => pushLocation('/my/resume/cert/job')}
            />
            <FormSelectRow
              title="规培证书"
              value={trainingStatusLabel(training_cert?.status)}
              placeholder="请填写"
              filled={!isHinted('training_cert')}
              onClick={() => pushLocation('/my/resume/cert/training')}
            />
            <FormSelectRow
              title="职称证书"
              value={titleLevelLabel(job_title_cert?.level)}
              placeholder="请完善职称证书"
              filled={Boolean(job_title_cert) && !isHinted('job_title_cert')}
              onClick={() => pushLocation('/my/resume/cert/job_title')}
            />
          </div>
        );
      }}
    </ResumeStateView>
  </Page>
);
