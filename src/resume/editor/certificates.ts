import { record } from '../../records/index.ts';
import {
  LanguageCertificate,
  PractisingCertificate,
  ResumeDetail,
  TitleCertificate,
  TrainingCertificate,
} from '../../records/resume.ts';
import { recordEditor, sectionEditor } from '../../subjects/resume/RecordEditor.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';
import { showTraining } from '../../subjects/resume/resumeChanges.ts';

const NO_CERTIFICATE = 1;
const PHARMACIST = 3;
const doctors: readonly (number | null)[] = [2, 5];

/** What a practising certificate says besides its kind. */
export const practisingFields = ({ cert }: PractisingCertificate) => ({
  hasDate: cert !== NO_CERTIFICATE,
  hasCategory: cert === PHARMACIST || doctors.includes(cert),
  hasPlace: doctors.includes(cert),
});

export const practisingCertificateEditorProvider = sectionEditor('job_cert_data', {
  make: () => new PractisingCertificate(),
  missing: (certificate) => {
    const { hasDate, hasCategory, hasPlace } = practisingFields(certificate);
    return (
      (!certificate.cert && '请选择执业证书') ||
      (hasDate && !certificate.gain_time && '请选择发证日期') ||
      (hasCategory && !certificate.cert_type && '请选择执业类别') ||
      (hasPlace && !certificate.scope && '请填写执业范围') ||
      (hasPlace && !certificate.area && '请填写执业地点')
    );
  },
  save: (certificate) => {
    const { hasDate, hasCategory, hasPlace } = practisingFields(certificate);
    return ResumeApi.saveJobCert(
      certificate.with({
        gain_time: hasDate ? undefined : null,
        cert_type: hasCategory ? undefined : null,
        ...(!hasPlace && { scope: null, area: null }),
      }),
    );
  },
});

const NOT_GRADED = 1;
export const isGraded = ({ level }: TitleCertificate) => level !== NOT_GRADED;

export const titleCertificateEditorProvider = sectionEditor('job_title_cert', {
  make: () => new TitleCertificate(),
  missing: (certificate) =>
    (!certificate.level && '请选择职称') ||
    (isGraded(certificate) && !certificate.gain_time && '请选择规发证时间') ||
    (isGraded(certificate) && !certificate.profess && '请填写专业'),
  save: (certificate) =>
    ResumeApi.saveJobTitleCert(isGraded(certificate) ? certificate : certificate.with({ profess: '', gain_time: '' })),
});

const untrained: readonly (number | null)[] = [1, 4];
export const hasTraining = ({ status }: TrainingCertificate) => !untrained.includes(status);
/** Nobody trains in a speciality without having begun. */
export const trainingStatus = (status: number) =>
  untrained.includes(status) ? { status, profess: '', start_time: '', end_time: '' } : { status };

export const trainingCertificateEditorProvider = sectionEditor('training_cert', {
  make: () => new TrainingCertificate(),
  isReady: (certificate) =>
    !hasTraining(certificate) || Boolean(certificate.status && certificate.start_time && certificate.profess),
  missing: (certificate) => hasTraining(certificate) && !certificate.end_time && '请选择规培结束时间',
  save: ResumeApi.saveTrainingCert,
  made: showTraining,
});

/** One for each language; their order is that of the languages' numbers, from 1. */
class LanguageCertificates extends record('LanguageCertificates', {
  english: LanguageCertificate,
  japanese: LanguageCertificate,
  russian: LanguageCertificate,
}) {}

function languagesOf({ language_cert_list }: ResumeDetail): LanguageCertificates {
  const certificateIn = (language: number) =>
    language_cert_list?.find((certificate) => certificate.language === language) ??
    new LanguageCertificate({ language });
  return new LanguageCertificates({ english: certificateIn(1), japanese: certificateIn(2), russian: certificateIn(3) });
}

export const languageCertificateEditorProvider = recordEditor<LanguageCertificates>('language_cert_list', () => ({
  make: () => languagesOf(new ResumeDetail()),
  stored: languagesOf,
  save: ({ english, japanese, russian }) =>
    ResumeApi.saveLanguageCertList(
      [english, japanese, russian].filter((one): one is LanguageCertificate => one?.cert != null),
    ),
}));
