import { useState } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { Category } from '@/core/records/services';
import { t } from '@/core/words';
import type { ProjectForm } from './projectForm';
import { projectProblem } from './projectFormRules';

type Circumstances = Pick<Parameters<typeof projectProblem>[1], 'saved' | 'isHiring'>;

/** What a form needs to know beside what is written in it. */
export function useProjectCheck(form: ProjectForm, circumstances: Circumstances) {
  const categories = useProjectCategories();
  const [uploading, setUploading] = useState(false);

  const findProblem = () => {
    const problem = projectProblem(form, {
      ...circumstances,
      categories: categories.rows.map(({ name_en }) => name_en),
      today: new Date().toISOString().slice(0, 10),
    });
    if (problem === null && uploading) {
      return t('انتظر حتى يكتمل رفع المرفقات.', 'Wait for the attachments to finish uploading.');
    }
    return problem;
  };
  return { categories, setUploading, findProblem };
}

const NONE: Category[] = [];

function useProjectCategories() {
  const { value, error, reload } = useServerRead('project-categories', {
    ask: () => servicesApi.getCategories(),
    keptMs: Number.POSITIVE_INFINITY,
  });
  return { rows: value ?? NONE, failed: !value && error !== null, reload };
}
