import type { ProjectDraftCheck, ProjectPayload } from '@/core/api/jobsApi';
import type { Job, JobAttachment } from '@/core/records/projects';
import { isValidIqdEntry, parseIqdAmount } from '@/ui/money';
import {
  EMPTY_PROJECT_DETAILS,
  type ProjectDetailsForm,
  projectDetailsEmpty,
  projectDetailsFromJob,
  projectDetailsPayload,
} from '../projectDetails';
import { toAttachmentPayload } from '../projectFiles';
import { screeningPayload } from './screeningQuestions';

/** A project as its buyer writes it. */
export type ProjectForm = {
  title: string;
  description: string;
  /** The category's English name; empty until one is chosen. */
  category: string;
  budget: string;
  experience_level: Job['experience_level'];
  duration: Job['duration'];
  details: ProjectDetailsForm;
  screening_questions: string[];
  attachments: JobAttachment[];
};

/** The same function from drawing to drawing: only what changed is drawn anew. */
export type ChangeProject = (
  news: Partial<ProjectForm> | ((now: ProjectForm) => Partial<ProjectForm>),
) => void;

export const EMPTY_PROJECT: ProjectForm = {
  title: '',
  description: '',
  category: '',
  budget: '',
  experience_level: null,
  duration: null,
  details: EMPTY_PROJECT_DETAILS,
  screening_questions: [],
  attachments: [],
};

export function projectFromJob(job: Job): ProjectForm {
  return {
    title: job.title,
    description: job.description,
    category: job.category,
    budget: job.fixed_price == null ? '' : String(Math.round(job.fixed_price)),
    experience_level: job.experience_level ?? null,
    duration: job.duration ?? null,
    details: projectDetailsFromJob(job),
    screening_questions: job.screening_questions ?? [],
    attachments: job.attachments ?? [],
  };
}

/** Whether there is something to lose. */
export function hasWritten(form: ProjectForm): boolean {
  const texts = [form.title, form.description, form.budget, ...form.screening_questions];
  return (
    texts.some((text) => text.trim() !== '') ||
    form.attachments.length > 0 ||
    !projectDetailsEmpty(form.details)
  );
}

/** Null for what is no whole amount. */
export const budgetOf = ({ budget }: Pick<ProjectForm, 'budget'>): number | null =>
  isValidIqdEntry(budget) ? parseIqdAmount(budget) : null;

// ---- What is sent, of a form that passed its check ----

const corePayload = (form: ProjectForm) => ({
  title: form.title.trim(),
  description: form.description.trim(),
  category: form.category,
  fixed_price: budgetOf(form) ?? 0,
});

export function projectCreateBody(
  form: ProjectForm,
  { intentAcknowledged }: { intentAcknowledged: boolean },
): ProjectPayload {
  const questions = screeningPayload(form.screening_questions);
  return {
    ...corePayload(form),
    job_type: 'fixed',
    ...(form.experience_level && { experience_level: form.experience_level }),
    ...(form.duration && { duration: form.duration }),
    ...(intentAcknowledged && { intent_acknowledged: true }),
    ...(form.attachments.length > 0 && { attachments: toAttachmentPayload(form.attachments) }),
    confirm_hiring: true,
    ...projectDetailsPayload(form.details),
    ...(questions && { screening_questions: questions }),
  };
}

/** Says of everything what it is now; older projects may do without details. */
export function projectUpdateBody(form: ProjectForm): ProjectPayload {
  return {
    ...corePayload(form),
    experience_level: form.experience_level,
    duration: form.duration,
    attachments: toAttachmentPayload(form.attachments),
    screening_questions: screeningPayload(form.screening_questions),
    ...(!projectDetailsEmpty(form.details) && {
      ...projectDetailsPayload(form.details),
      ...(form.details.delivery_mode === 'date' ? { delivery_days: null } : { deadline: null }),
    }),
  };
}

export function projectPrecheckBody(form: ProjectForm): ProjectDraftCheck {
  const { description, category, fixed_price } = corePayload(form);
  return { description, category, fixed_price, ...(form.duration && { duration: form.duration }) };
}

/** Whether a project on the server says what the form says. */
export const isSavedAs = (job: Job, form: ProjectForm): boolean =>
  JSON.stringify(projectUpdateBody(projectFromJob(job))) ===
  JSON.stringify(projectUpdateBody(form));
