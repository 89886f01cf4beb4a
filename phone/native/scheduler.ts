// The order of the app's work (RuntimeScheduler_Modern.cpp): one task at a time, the one that runs
// out first before the others.

/** How long a task of each priority may wait, in milliseconds (SchedulerPriorityUtils.h). */
const TIMEOUTS = { 1: 0, 2: 250, 3: 5000, 4: 10_000, 5: 300_000 };
type Priority = keyof typeof TIMEOUTS;

/** It may return what is left to do. */
type Callback = (isLate: boolean) => unknown;

interface Task {
  callback: Callback | null;
  expires: number;
  order: number;
  priority: Priority;
}

interface Engine {
  now: () => number;
  /** Runs the app's code, and takes what it throws. */
  run: (work: () => unknown) => unknown;
  /** There is work. */
  wake: () => void;
}

export function createScheduler({ now, run, wake }: Engine) {
  const queue: Task[] = [];
  let current: Task | null = null;
  let order = 0;

  function schedule(priority: Priority, callback: Callback): Task {
    const task = { callback, expires: now() + TIMEOUTS[priority], order: order++, priority };
    queue.push(task);
    wake();
    return task;
  }

  function cancel(task: Task) {
    task.callback = null;
  }

  return {
    schedule,
    cancel,
    later: (work: () => void) => void schedule(1, () => work()),
    /** Runs the next task. The engine settles promises before the one after it. */
    step() {
      queue.sort((a, b) => a.expires - b.expires || a.order - b.order);
      const task = queue.shift();
      if (!task?.callback) return;
      current = task;
      const { callback } = task;
      task.callback = null;
      const more = run(() => callback(task.expires <= now()));
      if (typeof more === 'function') {
        task.callback = more as Callback;
        queue.push(task);
      }
      current = null;
    },
    isEmpty: () => queue.length === 0,
    isIdle: () => queue.every((task) => !task.callback),
    clear() {
      queue.length = 0;
    },
    /** What React's scheduler calls. */
    binding: {
      unstable_scheduleCallback: schedule,
      unstable_cancelCallback: cancel,
      unstable_shouldYield: () =>
        queue.some((task) => task.callback && task.expires < (current?.expires ?? 0)),
      unstable_requestPaint: () => {},
      unstable_now: now,
      unstable_getCurrentPriorityLevel: () => current?.priority ?? 3,
      unstable_ImmediatePriority: 1,
      unstable_UserBlockingPriority: 2,
      unstable_NormalPriority: 3,
      unstable_LowPriority: 4,
      unstable_IdlePriority: 5,
    },
  };
}
