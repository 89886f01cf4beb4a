// The phone's HTTP client and sockets over real connections (NetworkingModule.kt, WebSocketModule.kt,
// BlobModule.kt).
import { randomUUID } from 'node:crypto';
import { WebSocket } from 'ws';
import type { Phone } from '../phone';
import { messageOf, NativeError } from './values';

interface Blob {
  blobId: string;
  offset?: number;
  size?: number;
  type?: string;
}

/** One of these; all else is refused. */
interface Body {
  string?: string;
  base64?: string;
  uri?: string;
  blob?: Blob;
  formData?: FormPart[];
}

interface FormPart {
  headers?: [string, string][];
  string?: string;
  uri?: string;
}

type Headers = Record<string, string | number>;

export function networkModules(phone: Phone) {
  const { emit, line, files } = phone;
  const requests = new Map<number, { cancel: () => void }>();
  const sockets = new Map<number, WebSocket>();
  /** Sockets whose binary messages become blobs. */
  const blobSockets = new Set<number>();
  const blobs = new Map<string, Buffer>();

  const openSocket = (id: number) => {
    const socket = sockets.get(id);
    return socket?.readyState === WebSocket.OPEN ? socket : undefined;
  };

  function bytesIn({ blobId, offset = 0, size = -1 }: Blob): Buffer {
    const data = blobs.get(blobId);
    if (!data) throw new NativeError('The specified blob is invalid', 'ERROR_INVALID_BLOB');
    return data.subarray(offset, size < 0 ? undefined : offset + size);
  }
  function keepBlob(data: Buffer): Blob {
    const blobId = randomUUID();
    blobs.set(blobId, data);
    return { blobId, offset: 0, size: data.length };
  }

  function fileAt(uri: string): Buffer {
    const file = uri.startsWith('data:')
      ? Buffer.from(uri.split(',')[1] ?? '', 'base64')
      : files.get(uri);
    if (!file) throw new NativeError(`Could not retrieve file for uri ${uri}`);
    return file;
  }

  function partOf({ headers, string, uri }: FormPart): Buffer[] {
    if (!headers) throw new NativeError('Missing or invalid header format for FormData part.');
    const head = headers.map(([name, value]) => `${name}: ${value}\r\n`).join('');
    if (string === undefined && uri === undefined) {
      throw new NativeError('Unrecognized FormData part.');
    }
    if (uri !== undefined && !/^content-type:/im.test(head)) {
      throw new NativeError('Binary FormData part needs a content-type header.');
    }
    const content = uri === undefined ? Buffer.from(string ?? '') : fileAt(uri);
    return [Buffer.from(`${head}\r\n`), content, Buffer.from('\r\n')];
  }

  /** What is sent; its type goes to the headers. */
  function written(data: Body | null, headers: Headers): Buffer | null {
    if (data?.formData) {
      const boundary = randomUUID();
      headers['content-type'] = `multipart/form-data; boundary=${boundary}`;
      const line = Buffer.from(`--${boundary}\r\n`);
      const parts = data.formData.flatMap((part) => [line, ...partOf(part)]);
      return Buffer.concat([...parts, Buffer.from(`--${boundary}--\r\n`)]);
    }
    if (data?.blob) {
      headers['content-type'] ??= 'application/octet-stream';
      return bytesIn(data.blob);
    }
    const { string, base64, uri } = data ?? {};
    if (string === undefined && base64 === undefined && uri === undefined) return null;
    if (!headers['content-type']) {
      throw new NativeError('Payload is set but no content-type header specified');
    }
    if (uri !== undefined) return fileAt(uri);
    return base64 === undefined
      ? Buffer.from(line.toServer(string ?? ''))
      : Buffer.from(base64, 'base64');
  }

  const Networking = {
    addListener() {},
    removeListeners() {},
    clearCookies: (callback: (cleared: boolean) => void) => callback(false),
    abortRequest: (id: number) => requests.get(id)?.cancel(),
    sendRequest(
      given: string,
      address: string,
      id: number,
      headerList: [string, string][],
      data: Body | null,
      responseType: 'text' | 'base64' | 'blob',
      incremental: boolean,
      timeout: number,
    ) {
      const method = given.toUpperCase();
      const url = line.toServer(address);
      const finish = (error: string | null) => {
        if (!requests.delete(id)) return;
        const isTimeout = error === 'timeout';
        emit('didCompleteNetworkResponse', [id, error, ...(isTimeout ? [true] : [])]);
      };
      requests.set(id, { cancel: () => finish('Canceled') });
      send().then(
        () => finish(null),
        (error) => finish(messageOf(error)),
      );

      async function send() {
        const headers: Headers = { 'user-agent': 'okhttp/4.9.2', 'accept-encoding': 'gzip' };
        for (const [name, value] of headerList) {
          if (typeof value !== 'string') throw new NativeError('Unrecognized headers format');
          // The client writes headers as UTF-8.
          headers[name.toLowerCase()] = Buffer.from(value, 'utf8').toString('latin1');
        }
        const isReading = method === 'GET' || method === 'HEAD';
        const body = isReading ? null : written(data, headers);
        if (!isReading) headers['content-length'] = body?.length ?? 0;
        const request = line.request(address, { method, headers, body, timeout });
        requests.set(id, { cancel: () => request.destroy(new Error('Canceled')) });
        if (body) emit('didSendNetworkData', [id, body.length, body.length]);
        const answer = await line.answerTo(request);
        const told = Object.entries(answer.headers).map(([name, value]) => [
          name,
          line.toPhone([value].flat().join(', ')),
        ]);
        hand(answer.statusCode ?? 0, Object.fromEntries(told), await line.receive(answer));
      }

      function hand(status: number, headers: Record<string, string>, bytes: Buffer) {
        if (!requests.has(id)) return;
        for (const listener of phone.answerListeners) listener({ method, url, status, bytes });
        emit('didReceiveNetworkResponse', [id, status, headers, address]);
        const { length } = bytes;
        if (responseType === 'blob') emit('didReceiveNetworkData', [id, keepBlob(bytes)]);
        else {
          const text = bytes.toString(responseType === 'text' ? 'utf8' : 'base64');
          if (incremental && responseType === 'text') {
            emit('didReceiveNetworkIncrementalData', [id, text, length, length]);
          } else emit('didReceiveNetworkData', [id, text]);
        }
      }
    },
  };

  const WebSocketModule = {
    addListener() {},
    removeListeners() {},
    connect(
      address: string,
      protocols: string[] | null,
      options: { headers?: Record<string, string> } | null,
      id: number,
    ) {
      const fail = (error: unknown) => emit('websocketFailed', { id, message: messageOf(error) });
      let to: ReturnType<typeof line.route>;
      try {
        to = line.route(address);
      } catch (error) {
        return fail(error);
      }
      const socket = new WebSocket(`ws://127.0.0.1:${to.port}${to.path}`, protocols ?? [], {
        headers: { origin: `http://${to.host}`, ...options?.headers, host: to.host },
      });
      let failed = false;
      sockets.set(id, socket);
      socket.on('open', () => emit('websocketOpen', { id, protocol: socket.protocol }));
      socket.on('message', (data: Buffer, isBinary) => {
        const [type, content] = !isBinary
          ? ['text', line.toPhone(String(data))]
          : blobSockets.has(id)
            ? ['blob', keepBlob(data)]
            : ['binary', data.toString('base64')];
        emit('websocketMessage', { id, type, data: content });
      });
      socket.on('error', (error) => {
        failed = true;
        fail(error);
      });
      socket.on('close', (code, reason) => {
        sockets.delete(id);
        // A line that breaks is a failure, not a close with a code.
        if (code !== 1006) emit('websocketClosed', { id, code, reason: String(reason) });
        else if (!failed) fail('Connection reset');
      });
      return undefined;
    },
    send(text: string, id: number) {
      const socket = openSocket(id);
      if (socket) return socket.send(text);
      const reason = 'client is null';
      emit('websocketFailed', { id, message: reason });
      return emit('websocketClosed', { id, code: 0, reason });
    },
    sendBinary: (base64: string, id: number) => openSocket(id)?.send(Buffer.from(base64, 'base64')),
    ping() {},
    close: (code: number, reason: string | null, id: number) =>
      openSocket(id)?.close(code, reason ?? undefined),
  };

  const BlobModule = {
    addNetworkingHandler() {},
    addWebSocketHandler: (id: number) => void blobSockets.add(id),
    removeWebSocketHandler: (id: number) => void blobSockets.delete(id),
    sendOverSocket: (blob: Blob, id: number) => openSocket(id)?.send(bytesIn(blob)),
    createFromParts(parts: ({ type: 'blob'; data: Blob } | { data: string })[], blobId: string) {
      const bytes = parts.map(({ data }) =>
        typeof data === 'string' ? Buffer.from(data) : bytesIn(data),
      );
      blobs.set(blobId, Buffer.concat(bytes));
    },
    release: (blobId: string) => void blobs.delete(blobId),
  };

  const FileReaderModule = {
    readAsText: (blob: Blob) => bytesIn(blob).toString('utf8'),
    readAsDataURL: (blob: Blob) =>
      `data:${blob.type || 'application/octet-stream'};base64,${bytesIn(blob).toString('base64')}`,
  };

  return {
    modules: { Networking, WebSocketModule, BlobModule, FileReaderModule },
    stop() {
      requests.clear();
      for (const socket of sockets.values()) socket.terminate();
    },
  };
}
