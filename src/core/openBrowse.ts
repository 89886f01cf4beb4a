import { useNavStore } from './navigation';

/** Shows the browse list itself, whatever lay on its tab, narrowed to a category when one is given. */
export function openBrowse(categoryId: string | null = null): void {
  const { resetStack, setPendingBrowseCategory, setActiveTab } = useNavStore.getState();
  if (categoryId) setPendingBrowseCategory(categoryId);
  resetStack('browse');
  setActiveTab('browse');
}
