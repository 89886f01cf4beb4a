import { api } from '@/core/api/client';

export type Report = {
  report_type: 'service' | 'job' | 'user';
  target_id: string;
  reason: string;
  description?: string;
};

export const reportsApi = {
  submit: async (report: Report): Promise<unknown> => (await api.post('/reports', report)).data,
};
