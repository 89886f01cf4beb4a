import { renderHook, waitFor } from '@testing-library/react-native';
import { jobsApi } from '@/core/api/jobsApi';
import { noteWrite } from '@/core/reads/readCache';
import { TabVisibleContext } from '@/core/tabPlace';
import { useHiringHistory } from './hiringHistory';

test('a first project, posted from the menu, is known on the way back to it', async () => {
  let total = 0;
  jest
    .spyOn(jobsApi, 'getMyJobs')
    .mockImplementation(async () => ({ jobs: [], total, page: 1, page_size: 1, total_pages: 1 }));
  let visible = true;
  const { result, rerender } = await renderHook(() => useHiringHistory('buyer', true), {
    wrapper: ({ children }) => <TabVisibleContext value={visible}>{children}</TabVisibleContext>,
  });
  await waitFor(() => expect(result.current.hasPostedProjects).toBe(false));

  visible = false;
  await rerender(undefined);
  total = 1;
  noteWrite();
  visible = true;
  await rerender(undefined);
  await waitFor(() => expect(result.current.hasPostedProjects).toBe(true));
});
