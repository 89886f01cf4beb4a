import { appState, onAppState } from '@/device/appState';
import { authApi } from '../api/authApi';
import { getApiBaseUrl } from '../api/client';
import { tidyAnswer } from '../api/tidyAnswer';
import { WS_ENABLED } from '../config';
import { onReconnect } from '../connectivity';

/** Waits after the first to fifth failure in a row. */
const BACKOFF_MS = [1000, 2000, 4000, 8000, 30_000] as const;
const MAX_RETRIES = BACKOFF_MS.length;
const SLOW_RETRY_MS = 60_000;
const PONG_TIMEOUT_MS = 3000;
/** A server that takes the call but never answers counts as a failure after this. */
const OPEN_TIMEOUT_MS = 30_000;
/** While one socket replaces the other, the server sends an event on both, the second so much later. */
const ECHO_MS = 3000;
/** The server ends the connection for good; only a return to the app or a new token tries again. */
const CLOSED_BY_SERVER = 4001;

/** "closed": the fast retries are used up, slow ones go on. */
export type WsState = 'idle' | 'connecting' | 'open' | 'reconnecting' | 'closed';
export type WsPresence = 'active' | 'idle';
/** Server frames carry their payload in `data`; the app's own put their fields beside `type`. */
export type WsFrame = { type: string; data?: unknown; [field: string]: unknown };

type Timer = ReturnType<typeof setTimeout>;

export function isWsPlatformSupported(): boolean {
  return typeof WebSocket !== 'undefined';
}

export function buildWsUrl(ticket: string, presence: WsPresence = 'active'): string {
  const base = getApiBaseUrl().replace(/^http/, 'ws');
  const idle = presence === 'idle' ? '&presence=idle' : '';
  return `${base}/ws?ticket=${encodeURIComponent(ticket)}${idle}`;
}

export class WebSocketClient {
  private socket: WebSocket | null = null;
  private state: WsState = 'idle';
  private retryCount = 0;
  private reconnectTimer: Timer | undefined;
  private openTimer: Timer | undefined;
  private pongTimer: Timer | undefined;
  private readonly listeners = new Set<(frame: WsFrame) => void>();
  private readonly stateListeners = new Set<(state: WsState) => void>();
  private fetchTicket: (() => Promise<string>) | null = null;
  /** The app wants a connection, whatever became of the present one. */
  private wanted = false;
  /** Only the newest attempt may open a socket or plan a retry. */
  private connectGen = 0;
  /** The replaced socket: it is read until its successor is open and it has nothing left to say. */
  private retiring: WebSocket | null = null;
  private retireTimer: Timer | undefined;
  /** The socket that was replaced last, also after its end. */
  private replaced: WebSocket | null = null;
  private heard: { text: string; from: WebSocket; at: number }[] = [];
  private presence: WsPresence = 'active';
  private reportedPresence: WsPresence = 'active';

  configure(fetchTicket: () => Promise<string>): void {
    this.fetchTicket = fetchTicket;
  }

  getState(): WsState {
    return this.state;
  }

  subscribe(listener: (frame: WsFrame) => void): () => void {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  }

  onStateChange(listener: (state: WsState) => void): () => void {
    this.stateListeners.add(listener);
    return () => {
      this.stateListeners.delete(listener);
    };
  }

  async connect(): Promise<void> {
    if (this.state === 'open' || this.state === 'connecting') return;
    if (!this.fetchTicket) {
      throw new Error('WebSocketClient: configure(fetchTicket) before connect()');
    }
    this.wanted = true;
    this.connectGen += 1;
    const attempt = this.connectGen;
    const isCurrent = () => this.wanted && attempt === this.connectGen;
    this.setState('connecting');
    try {
      const ticket = await this.fetchTicket();
      if (!isCurrent()) return;
      this.dropSocket();
      this.reportedPresence = this.presence;
      this.openSocket(buildWsUrl(ticket, this.presence));
    } catch {
      if (isCurrent()) this.scheduleReconnect();
    }
  }

  close(): void {
    this.wanted = false;
    this.connectGen += 1;
    this.cancelTimers();
    this.closeRetiring();
    this.dropSocket();
    this.retryCount = 0;
    this.setState('idle');
  }

  /** Replaces the connection; the old one is read until the new one is open. */
  async reconnectNow(): Promise<void> {
    this.connectGen += 1;
    this.cancelTimers();
    if (this.state === 'open' && this.socket) {
      this.closeRetiring();
      this.retiring = this.socket;
      this.retiring.onclose = null;
      this.replaced = this.retiring;
      this.socket = null;
    } else {
      // Opening late, it would pass for the one that is asked for now.
      this.dropSocket();
    }
    this.retryCount = 0;
    this.setState('reconnecting');
    await this.connect();
  }

  send(frame: WsFrame): void {
    if (this.state === 'open') sendOn(this.socket, frame);
  }

  setPresence(presence: WsPresence): void {
    this.presence = presence;
    this.reportPresence();
  }

  getPresence(): WsPresence {
    return this.presence;
  }

  /** The check at each return to the app, and when the network is back. */
  ensureConnected(): void {
    if (!this.wanted || this.state === 'connecting') return;
    if (this.state === 'open') this.pingAndCheck();
    else void this.reconnectNow();
  }

  private reportPresence(): void {
    if (this.state !== 'open' || this.presence === this.reportedPresence) return;
    this.reportedPresence = this.presence;
    this.send(
      this.presence === 'idle'
        ? { type: 'presence', state: 'idle', idle_for: 0 }
        : { type: 'presence', state: 'active' },
    );
  }

  private openSocket(url: string): void {
    const socket = new WebSocket(url);
    this.socket = socket;
    socket.onopen = () => this.handleOpen();
    socket.onclose = (event) => this.handleClose(event.code);
    socket.onmessage = (event) => this.handleMessage(event.data, socket);
    this.openTimer = setTimeout(() => {
      this.dropSocket();
      this.scheduleReconnect();
    }, OPEN_TIMEOUT_MS);
  }

  private dropSocket(): void {
    release(this.socket);
    this.socket = null;
  }

  private closeRetiring(): void {
    clearTimeout(this.retireTimer);
    release(this.retiring);
    this.retiring = null;
  }

  private handleOpen(): void {
    clearTimeout(this.openTimer);
    this.retryCount = 0;
    this.setState('open');
    if (this.retiring) {
      // Its pong comes after all that the server had sent on it before both were open.
      sendOn(this.retiring, { type: 'ping' });
      this.retireTimer = setTimeout(() => this.closeRetiring(), PONG_TIMEOUT_MS);
    }
    this.reportPresence();
  }

  private handleClose(code: number): void {
    this.dropSocket();
    if (code === CLOSED_BY_SERVER) {
      this.cancelTimers();
      this.closeRetiring();
      this.setState('idle');
    } else {
      this.scheduleReconnect();
    }
  }

  private handleMessage(data: unknown, from: WebSocket): void {
    const frame = parseFrame(data);
    if (!frame) return;
    if (frame.type === 'ping') {
      sendOn(from, { type: 'pong' });
    } else if (frame.type === 'pong') {
      if (from === this.retiring) this.closeRetiring();
      else clearTimeout(this.pongTimer);
    } else if (!this.isEcho(String(data), from)) {
      for (const listener of [...this.listeners]) {
        try {
          listener(frame);
        } catch (error) {
          console.warn('A listener of the live connection failed', error);
        }
      }
    }
  }

  /** Each event is the echo of one from the other socket at most: the same news may come twice. */
  private isEcho(text: string, from: WebSocket): boolean {
    const now = Date.now();
    this.heard = this.heard.filter(({ at }) => now - at < ECHO_MS);
    const other = from === this.replaced ? this.socket : this.replaced;
    const first = this.heard.findIndex((event) => event.text === text && event.from === other);
    if (first === -1) this.heard.push({ text, from, at: now });
    else this.heard.splice(first, 1);
    return first !== -1;
  }

  private pingAndCheck(): void {
    this.send({ type: 'ping' });
    clearTimeout(this.pongTimer);
    this.pongTimer = setTimeout(() => void this.reconnectNow(), PONG_TIMEOUT_MS);
  }

  private scheduleReconnect(): void {
    this.cancelTimers();
    const delay = BACKOFF_MS[this.retryCount] ?? SLOW_RETRY_MS;
    const isSlow = this.retryCount >= MAX_RETRIES;
    if (!isSlow) this.retryCount += 1;
    this.setState(isSlow ? 'closed' : 'reconnecting');
    this.reconnectTimer = setTimeout(() => void this.connect(), delay);
  }

  private cancelTimers(): void {
    clearTimeout(this.reconnectTimer);
    clearTimeout(this.openTimer);
    clearTimeout(this.pongTimer);
  }

  private setState(state: WsState): void {
    if (state === this.state) return;
    this.state = state;
    for (const listener of [...this.stateListeners]) listener(state);
  }
}

function sendOn(socket: WebSocket | null, frame: WsFrame): void {
  try {
    socket?.send(JSON.stringify(frame));
  } catch {
    // A frame that can't leave is lost; the next connection tells the server anew.
  }
}

function release(socket: WebSocket | null): void {
  if (!socket) return;
  socket.onopen = null;
  socket.onclose = null;
  socket.onmessage = null;
  try {
    socket.close();
  } catch {
    // Closed already.
  }
}

function parseFrame(data: unknown): WsFrame | null {
  if (typeof data !== 'string') return null;
  try {
    const frame: unknown = JSON.parse(data);
    tidyAnswer(frame);
    return typeof frame === 'object' && frame !== null ? (frame as WsFrame) : null;
  } catch {
    return null;
  }
}

// ---- The app's one connection ----

export const wsClient = new WebSocketClient();
wsClient.configure(async () => (await authApi.getWsTicket()).data.ticket);

const isUsable = () => WS_ENABLED && isWsPlatformSupported();
let stopTracking: (() => void) | null = null;

export async function openWs(): Promise<void> {
  if (!isUsable()) return;
  stopTracking ??= trackApp();
  await wsClient.connect();
}

export function closeWs(): void {
  stopTracking?.();
  stopTracking = null;
  wsClient.close();
}

/** After a token refresh, so that the connection runs on a fresh ticket. */
export async function reconnectWs(): Promise<void> {
  if (isUsable()) await wsClient.reconnectNow();
}

export function getWsState(): WsState {
  return wsClient.getState();
}

/** Tells the server whether the person is here, and checks the connection when the network is back. */
function trackApp(): () => void {
  wsClient.setPresence(appState() === 'background' ? 'idle' : 'active');
  const stops = [
    onAppState((state) => {
      if (state === 'active') wsClient.setPresence('active');
      if (state === 'background') wsClient.setPresence('idle');
    }),
    onReconnect(() => wsClient.ensureConnected()),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
