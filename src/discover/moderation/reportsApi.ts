import { api, bodyOf } from '@/core/api/client';

export type Report = {
  report_type: 'service' | 'job' | 'user';
  target_id: string;
  reason: string;
  description?: string;
};

export const reportsApi = {
  submit: (report: Report): Promise<unknown> => bodyOf(api.post('/reports', report)),
};
