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
    {(certificate, change) => {
      const { hasDate, hasCategory, hasPlace } = practisingFields(certificate);
      const { cert, gain_time, cert_type, scope, area } = certificate;
      return (
        <>
          <OptionRow
            title="执业证书"
            options={practisingCertKindOptions}
            value={cert}
            onChange={(kind) => change({ cert: kind })}
          />
          {hasDate && (
            <MonthRow title="发证日期" value={gain_time} onChange={(month) => change({ gain_time: month })} />
          )}
          {hasCategory && (
            <OptionRow
              title="执业类别"
              options={practisingCategoryOptions}
              value={cert_type}
              onChange={(category) => change({ cert_type: category })}
            />
          )}
          {hasPlace && (
            <>
              <TextRow title="执业范围" value={scope} maxLength={50} onChange={(text) => change({ scope: text })} />
              <TextRow title="执业地点" value={area} maxLength={50} onChange={(text) => change({ area: text })} />
            </>
          )}
        </>
      );
    }}
  </RecordEditorPage>
);

export const TitleCertificatePage = () => (
  <RecordEditorPage title="职称证书" provider={titleCertificateEditorProvider}>
    {(certificate, change) => (
      <>
        <OptionRow
          title="职称"
          options={titleLevelOptions}
          value={certificate.level}
          onChange={(level) => change({ level })}
        />
        {isGraded(certificate) && (
          <>
            <MonthRow title="发证日期" value={certificate.gain_time} onChange={(gain_time) => change({ gain_time })} />
            <TextRow
              title="专业"
              value={certificate.profess}
              maxLength={50}
              onChange={(profess) => change({ profess })}
            />
          </>
        )}
      </>
    )}
  </RecordEditorPage>
);

export const TrainingCertificatePage = () => (
  <RecordEditorPage title="规培证书" provider={trainingCertificateEditorProvider}>
    {(certificate, change) => (
      <>
        <OptionRow
          title="规培状态"
          options={trainingStatusOptions}
          value={certificate.status}
          onChange={(status) => change(trainingStatus(status))}
        />
        {hasTraining(certificate) && (
          <>
            <PeriodRow
              title="规培时间"
              start={certificate.start_time}
              end={certificate.end_time}
              onStart={(start_time) => change({ start_time })}
              onEnd={(end_time) => change({ end_time })}
            />
            <TextRow
              title="专业"
              value={certificate.profess}
              pageTitle="规培专业"
              maxLength={50}
              onChange={(profess) => change({ profess })}
            />
          </>
        )}
      </>
    )}
  </RecordEditorPage>
);

export const LanguageCertificatePage = () => (
  <RecordEditorPage title="外语证书" provider={languageCertificateEditorProvider}>
    {({ english, japanese, russian }, change) => (
      <>
        <OptionRow
          title="英语证书"
          options={englishCertOptions}
          value={english}
          onChange={(cert) => change({ english: cert })}
        />
        <OptionRow
          title="日语证书"
          options={japaneseCertOptions}
          value={japanese}
          onChange={(cert) => change({ japanese: cert })}
        />
        <OptionRow
          title="俄语证书"
          options={russianCertOptions}
          value={russian}
          onChange={(cert) => change({ russian: cert })}
        />
      </>
    )}
  </RecordEditorPage>
);
