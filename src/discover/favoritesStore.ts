import { create } from 'zustand';

export const useFavoritesStore = create(() => ({
  loadIndex: async (_type: 'service' | 'freelancer' | 'job') => {},
  clear: () => {},
}));
