import { useState } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { Category } from '@/core/records/services';
import { t } from '@/core/words';
import { useFieldJump } from '@/ui/useFieldJump';
import { useUnchanged } from '@/ui/useUnchanged';
import type { ProjectForm } from './projectForm';
import {
  firstProblem,
  type ProjectField,
  type ProjectProblems,
  projectProblems,
} from './projectFormRules';

type Circumstances = Pick<Parameters<typeof projectProblems>[1], 'saved' | 'isHiring'> & {
  /** Its files are on their way. */
  uploading: boolean;
};

const NO_PROBLEMS: ProjectProblems = {};

/** What a form needs to know beside what is written in it, and what is wrong with that. */
export function useProjectCheck(form: ProjectForm, { uploading, ...circumstances }: Circumstances) {
  const categories = useProjectCategories();
  const [isRefused, setRefused] = useState(false);
  const { toField, ...places } = useFieldJump<ProjectField>();

  const findProblems = (): ProjectProblems => ({
    ...projectProblems(form, {
      ...circumstances,
      categories: categories.rows.map(({ name_en }) => name_en),
      today: new Date().toISOString().slice(0, 10),
    }),
    attachments: uploading
      ? t('انتظر حتى يكتمل رفع المرفقات.', 'Wait for the attachments to finish uploading.')
      : null,
  });

  /** Once the form was refused, each field says what it lacks until it has it. */
  const problems = useUnchanged(isRefused ? findProblems() : NO_PROBLEMS);

  return {
    categories,
    places,
    problems,
    /** False: the first field that is wrong comes into sight. */
    passes(): boolean {
      const first = firstProblem(findProblems());
      setRefused(first !== undefined);
      if (first) toField(first);
      return first === undefined;
    },
  };
}

const NONE: Category[] = [];

function useProjectCategories() {
  const { value, error, reload } = useServerRead('project-categories', {
    ask: () => servicesApi.getCategories(),
    keptMs: Number.POSITIVE_INFINITY,
  });
  return { rows: value ?? NONE, failed: !value && error !== null, reload };
}
