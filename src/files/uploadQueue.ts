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
  controller?: AbortController;
};

export type QueueOwner = {
  purpose: UploadPurpose;
  /** Files that the owner has already. */
  stagedCount: number;
  maxFiles: number;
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

/** Uploads what it is given, two at a time. */
export function createUploadQueue(firstOwner: QueueOwner) {
  let owner = firstOwner;
  let items: readonly UploadItem[] = [];
  let isOpen = false;
  const listeners = new Set<() => void>();

  function change(next: readonly UploadItem[]): void {
    items = next;
    for (const listener of listeners) listener();
  }

  const update = (id: string, changes: Partial<UploadItem>) =>
    change(items.map((item) => (item.id === id ? { ...item, ...changes } : item)));

  const remove = (id: string) => change(items.filter((item) => item.id !== id));

  function startNext(): void {
    const running = items.filter((item) => item.status === 'uploading').length;
    const free = Math.max(0, MAX_PARALLEL_UPLOADS - running);
    const next = items.filter((item) => item.status === 'queued').slice(0, free);
    for (const item of next) void upload(item);
  }

  async function upload({ id, name, asset, picked, field }: UploadItem): Promise<void> {
    const controller = new AbortController();
    const { signal } = controller;
    update(id, { status: 'uploading', progress: 0, error: undefined, controller });
    try {
      const uri = picked ? await localCopy(picked) : asset.uri;
      if (signal.aborted) return;
      const file = await send({ ...asset, uri }, signal, (progress) => update(id, { progress }));
      if (signal.aborted) return;
      remove(id);
      owner.onUploaded(file, field);
    } catch (failure) {
      if (signal.aborted) return;
      const error = namedProblem(name, getApiError(failure));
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
      if (!isOpen) return;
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
    /** What an earlier run of the app has left. */
    bringBack(left: readonly UploadItem[]): void {
      if (!isOpen || items.length > 0) return;
      change(left.map((item) => ({ ...item, status: 'failed', controller: undefined })));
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
    /** Gives the way to end it with its owner: then nothing goes on, and nobody hears of it. */
    open(): () => void {
      isOpen = true;
      return () => {
        isOpen = false;
        for (const { controller } of items) controller?.abort();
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
