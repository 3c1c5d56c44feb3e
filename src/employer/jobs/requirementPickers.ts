import { pickOption, showLinkedColumnPicker, treeOf } from '../../pickers/optionPickers.ts';
import { educationLevelOptions, experienceOptions } from '../../records/options.ts';
import {
  formatSalaryAmount,
  parseSalaryAmount,
  salaryOptionTree,
  salaryTypeFromLabel,
  salaryTypeLabel,
} from '../../records/salaryRange.ts';
import type { JobFormHolder } from './JobForm.ts';

export const pickExperience = ({ state, change }: JobFormHolder) =>
  pickOption(experienceOptions, state.experience, (experience) => change({ experience }));

export const pickEducation = ({ state, change }: JobFormHolder) =>
  pickOption(educationLevelOptions, state.education, (education) => change({ education }));

export const pickSalary = ({ state: { salaryType, salaryStart, salaryEnd }, change }: JobFormHolder) =>
  showLinkedColumnPicker(
    ['月薪或年薪', '最低薪资', '最高薪资'],
    treeOf(salaryOptionTree),
    ([type = '', start = '', end = '']) =>
      change({
        salaryType: salaryTypeFromLabel(type),
        salaryStart: parseSalaryAmount(start),
        salaryEnd: parseSalaryAmount(end),
      }),
    [
      salaryTypeLabel(salaryType),
      formatSalaryAmount(salaryStart, salaryType),
      formatSalaryAmount(salaryEnd, salaryType),
    ],
  );

const MOST_PEOPLE = 25;
const headcounts = Array.from({ length: MOST_PEOPLE }, (_, index) => ({ value: index + 1, label: `${index + 1}人` }));

export const pickQuantity = ({ state, change }: JobFormHolder) =>
  pickOption(headcounts, state.quantity, (quantity) => change({ quantity }));
