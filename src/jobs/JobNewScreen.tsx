import { EditProject } from './posting/EditProject';
import { PostProject } from './posting/PostProject';

/** The form of a new project, or of one that nobody has bid on yet. */
export function JobNewScreen({ editJobId }: { editJobId?: string }) {
  return editJobId ? <EditProject id={editJobId} /> : <PostProject />;
}
