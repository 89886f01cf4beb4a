import { getApiError } from '@/core/api/errors';
import { jobsApi } from '@/core/api/jobsApi';
import { messagesApi } from '@/core/api/messagesApi';
import type { UploadAsset } from '@/core/api/uploads';
import { plainFileName } from '@/core/fileNames';
import type { UploadedFile } from '@/core/records/messages';
import { AR_UNITS, arabicCount, t } from '@/core/words';
import { localCopy, type PickedDocument } from '@/device/documents';
import type { FileCandidate, UploadPurpose } from './uploadKinds';
import { namedProblem, pickedFileProblem, uploadFileName } from './uploadWords';

const MAX_PARALLEL_UPLOADS = 2;

/** A file on its way to the server, as widgets show it. */
export type UploadView = {
  id: string;
  name: string;
  size: number | null;
  /** Whole percent. */
  progress: number;
  status: 'queued' | 'uploading' | 'failed';
  /** Only when it has failed. */
  error?: string;
  /** Which of its form's fields it is for, where there are several. */
  field?: number;
};

export type PickedFile = FileCandidate & {
  uri: string;
  /** Only from the document picker, whose files are copied before they are sent. */
  picked?: PickedDocument;
};

export type UploadItem = UploadView & {
  asset: UploadAsset;
  picked?: PickedDocument;
  /** The document's last copy: once the app has ended, Android may refuse it the document itself. */
  copy?: string;
  controller?: AbortController;
};

/** Keeps what is not uploaded yet for the next queue of the same form or message. */
export type UploadMemory = {
  recall(): Promise<readonly UploadItem[]>;
  note(items: readonly UploadItem[]): void;
};

export type QueueOwner = {
  purpose: UploadPurpose;
  /** Files that the owner has already. */
  stagedCount: number;
  maxFiles: number;
  /** How many go up together: two, unless they are to arrive in their order. */
  atOnce?: number;
  /** Of a form with several fields for files: the one that gets what is picked now. */
  field?: number;
  onUploaded: (file: UploadedFile, field?: number) => void;
  /** The first problem of what was picked last, or null when there was none. */
  onProblem: (problem: string | null) => void;
};

let uploadsOfThisRun = 0;

/** How many more files the owner's field takes; failed ones count until they are removed. */
export const roomIn = (
  { maxFiles, stagedCount, field }: Pick<QueueOwner, 'maxFiles' | 'stagedCount' | 'field'>,
  items: readonly UploadView[],
) => maxFiles - stagedCount - items.filter((item) => item.field === field).length;

export function tooManyFiles(max: number): string {
  return t(
    `يمكن إرفاق ${max === 1 ? 'ملف واحد' : arabicCount(max, AR_UNITS.file)} كحد أقصى هنا.`,
    max === 1 ? 'You can attach one file here.' : `You can attach at most ${max} files here.`,
  );
}

/** It waits for its person, who tries again or removes it. */
const asFailed = (item: UploadItem): UploadItem => ({
  ...item,
  status: 'failed',
  controller: undefined,
});

/** Uploads what it is given, a few at a time. */
export function createUploadQueue(firstOwner: QueueOwner, memory: UploadMemory) {
  let owner = firstOwner;
  let items: readonly UploadItem[] = [];
  let isOpen = false;
  const listeners = new Set<() => void>();

  function change(next: readonly UploadItem[]): void {
    items = next;
    memory.note(items);
    for (const listener of listeners) listener();
  }

  const update = (id: string, changes: Partial<UploadItem>) =>
    change(items.map((item) => (item.id === id ? { ...item, ...changes } : item)));

  const remove = (id: string) => change(items.filter((item) => item.id !== id));

  const abortAll = () => {
    for (const { controller } of items) controller?.abort();
  };

  function startNext(): void {
    const running = items.filter((item) => item.status === 'uploading').length;
    const free = Math.max(0, (owner.atOnce ?? MAX_PARALLEL_UPLOADS) - running);
    const next = items.filter((item) => item.status === 'queued').slice(0, free);
    for (const item of next) void upload(item);
  }

  async function upload({ id, name, asset, picked, copy, field }: UploadItem): Promise<void> {
    const controller = new AbortController();
    const { signal } = controller;
    update(id, { status: 'uploading', progress: 0, error: undefined, controller });
    try {
      let { uri } = asset;
      if (picked) {
        uri = await localCopy(picked).catch((failure) => copy ?? Promise.reject(failure));
        if (signal.aborted) return;
        update(id, { copy: uri });
      }
      const file = await send({ ...asset, uri }, signal, (progress) => update(id, { progress }));
      if (signal.aborted) return;
      remove(id);
      owner.onUploaded(file, field);
    } catch (failure) {
      if (signal.aborted) return;
      const reason = getApiError(failure, t('تعذّر رفع الملف.', 'Could not upload the file.'));
      const error = namedProblem(name, reason);
      update(id, { status: 'failed', error, controller: undefined });
    }
    startNext();
  }

  function send(
    asset: UploadAsset,
    signal: AbortSignal,
    onProgress: (percent: number) => void,
  ): Promise<UploadedFile> {
    const { purpose } = owner;
    return purpose === 'project'
      ? jobsApi.uploadAttachment(asset, onProgress, signal)
      : messagesApi.uploadAttachment(asset, purpose, onProgress, signal);
  }

  const room = () => roomIn(owner, items);

  return {
    room,
    /** The owner as it is drawn now. */
    serve(latest: QueueOwner): void {
      owner = latest;
    },
    items: () => items,
    subscribe(listener: () => void): () => void {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    /** Takes what the rules and the room allow; the owner hears why the first other file is left out. */
    enqueue(candidates: readonly PickedFile[]): void {
      if (!isOpen || candidates.length === 0) return;
      const { purpose, maxFiles, field, onProblem } = owner;
      const space = room();
      const taken: UploadItem[] = [];
      let firstProblem: string | null = null;
      for (const picked of candidates) {
        const candidate = { ...picked, name: plainFileName(picked.name ?? '') };
        const fault = pickedFileProblem(candidate, purpose);
        if (fault) firstProblem ??= namedProblem(candidate.name, fault);
        else if (taken.length >= space) firstProblem ??= tooManyFiles(maxFiles);
        else taken.push({ ...newItem(candidate, purpose), field });
      }
      onProblem(firstProblem);
      change([...items, ...taken]);
      startNext();
    },
    cancel(id: string): void {
      items.find((item) => item.id === id)?.controller?.abort();
      remove(id);
      startNext();
    },
    retry(id: string): void {
      const item = items.find((one) => one.id === id);
      if (item?.status !== 'failed') return;
      update(id, { status: 'queued', progress: 0, error: undefined });
      startNext();
    },
    /** What is on its way waits, too, until its person tries again. */
    stop(): void {
      abortAll();
      change(items.map(asFailed));
    },
    /** Sent or given up, with a form that may be opened anew. */
    clear(): void {
      abortAll();
      change([]);
    },
    /**
     * What was left the last time is there again. Gives the way to end it with its owner: then nothing
     * goes on, and nobody hears of it.
     */
    open(): () => void {
      isOpen = true;
      void memory.recall().then((left) => {
        if (isOpen && items.length === 0 && left.length > 0) change(left.map(asFailed));
      });
      return () => {
        isOpen = false;
        abortAll();
        items = [];
      };
    },
  };
}

export type UploadQueue = ReturnType<typeof createUploadQueue>;

function newItem(candidate: PickedFile, purpose: UploadPurpose): UploadItem {
  const name = uploadFileName(candidate, purpose);
  uploadsOfThisRun += 1;
  return {
    id: `u${Date.now()}-${uploadsOfThisRun}`,
    name,
    size: candidate.size ?? null,
    progress: 0,
    status: 'queued',
    asset: {
      uri: candidate.uri,
      type: candidate.type || 'application/octet-stream',
      fileName: name,
    },
    picked: candidate.picked,
  };
}
