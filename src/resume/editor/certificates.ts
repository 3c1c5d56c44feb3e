import { record, text } from '../../records/index.ts';
import {
  LanguageCertificate,
  PractisingCertificate,
  type ResumeDetail,
  TitleCertificate,
  TrainingCertificate,
} from '../../records/resume.ts';
import { recordEditor, sectionEditor } from '../../subjects/resume/RecordEditor.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';
import { showTraining } from '../../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../../subjects/resume/resumeDetail.ts';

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
  canSave: (certificate) =>
    !hasTraining(certificate) || Boolean(certificate.status && certificate.start_time && certificate.profess),
  missing: (certificate) => hasTraining(certificate) && !certificate.end_time && '请选择规培结束时间',
  save: ResumeApi.saveTrainingCert,
  made: showTraining,
});

/** What somebody has in each language; their order is that of the languages' numbers, from 1. */
class LanguageCertificates extends record('LanguageCertificates', { english: text, japanese: text, russian: text }) {}

const languages = ['english', 'japanese', 'russian'] as const;
const certificateIn = (language: (typeof languages)[number], { language_cert_list }: ResumeDetail) =>
  language_cert_list?.find((certificate) => certificate.language === languages.indexOf(language) + 1);

export const languageCertificateEditorProvider = recordEditor<LanguageCertificates>('language_cert_list', () => ({
  make: () => new LanguageCertificates(),
  stored: (resume) => {
    const [english, japanese, russian] = languages.map((language) => certificateIn(language, resume)?.cert);
    return new LanguageCertificates({ english, japanese, russian });
  },
  save: (_, entered) => {
    const resume = resumeDetailProvider.read().data!;
    const entries = languages.map((language, i) =>
      (certificateIn(language, resume) ?? new LanguageCertificate({ language: i + 1 })).with({
        cert: entered[language],
      }),
    );
    return ResumeApi.saveLanguageCertList(entries.filter(({ cert }) => cert !== null));
  },
}));
