import { trainingStatusOptions } from '../../records/options.ts';
import {
  englishCertOptions,
  japaneseCertOptions,
  practisingCategoryOptions,
  practisingCertKindOptions,
  russianCertOptions,
  titleLevelOptions,
} from '../../records/resumeOptions.ts';
import {
  hasTraining,
  isGraded,
  languageCertificateEditorProvider,
  practisingCertificateEditorProvider,
  practisingFields,
  titleCertificateEditorProvider,
  trainingCertificateEditorProvider,
  trainingStatus,
} from './certificates.ts';
import { MonthRow, OptionRow, PeriodRow, TextRow } from './rows.tsx';
import { RecordEditorPage } from './SectionEditorPage.tsx';

export const PracticeCertificatePage = () => (
  <RecordEditorPage title="执业证书" provider={practisingCertificateEditorProvider}>
    {(field, certificate) => {
      const { hasDate, hasCategory, hasPlace } = practisingFields(certificate);
      return (
        <>
          <OptionRow title="执业证书" {...field('cert')} options={practisingCertKindOptions} />
          {hasDate && <MonthRow title="发证日期" {...field('gain_time')} />}
          {hasCategory && <OptionRow title="执业类别" {...field('cert_type')} options={practisingCategoryOptions} />}
          {hasPlace && (
            <>
              <TextRow title="执业范围" {...field('scope')} maxLength={50} />
              <TextRow title="执业地点" {...field('area')} maxLength={50} />
            </>
          )}
        </>
      );
    }}
  </RecordEditorPage>
);

export const TitleCertificatePage = () => (
  <RecordEditorPage title="职称证书" provider={titleCertificateEditorProvider}>
    {(field, certificate) => (
      <>
        <OptionRow title="职称" {...field('level')} options={titleLevelOptions} />
        {isGraded(certificate) && (
          <>
            <MonthRow title="发证日期" {...field('gain_time')} />
            <TextRow title="专业" {...field('profess')} maxLength={50} />
          </>
        )}
      </>
    )}
  </RecordEditorPage>
);

export const TrainingCertificatePage = () => (
  <RecordEditorPage title="规培证书" provider={trainingCertificateEditorProvider}>
    {(field, certificate, change) => (
      <>
        <OptionRow
          title="规培状态"
          value={certificate.status}
          options={trainingStatusOptions}
          onChange={(status) => change(trainingStatus(status))}
        />
        {hasTraining(certificate) && (
          <>
            <PeriodRow title="规培时间" start={field('start_time')} end={field('end_time')} />
            <TextRow title="专业" {...field('profess')} pageTitle="规培专业" maxLength={50} />
          </>
        )}
      </>
    )}
  </RecordEditorPage>
);

export const LanguageCertificatePage = () => (
  <RecordEditorPage title="外语证书" provider={languageCertificateEditorProvider}>
    {(field) => (
      <>
        <OptionRow title="英语证书" {...field('english')} options={englishCertOptions} />
        <OptionRow title="日语证书" {...field('japanese')} options={japaneseCertOptions} />
        <OptionRow title="俄语证书" {...field('russian')} options={russianCertOptions} />
      </>
    )}
  </RecordEditorPage>
);
