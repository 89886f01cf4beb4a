import type { FastifyInstance, FastifyRequest } from 'fastify';
import { optional, read, text } from './fields';
import { closeLive } from './live';
import { forgetDevice, forgetSession } from './pushTokens';
import { refuse } from './refusals';
import { rotateSession, type Session, sessionOfRefreshToken, sessions } from './tokens';
import { type Account, mustBeSignedIn, sessionIdOf, type World } from './world';

/** Ends a person's sessions, all but one where that is given. */
export function endSessions(world: World, account: Account, but?: Session): void {
  for (const session of sessions(world).filter((one) => one.user_id === account.id)) {
    if (session === but) continue;
    sessions(world).remove(session.id);
    forgetSession(world, session.id);
  }
}

export function signOutEverywhere(world: World, account: Account): void {
  endSessions(world, account);
  closeLive(world, account.id);
}

/** By the refresh token that some calls name, else by the access token. */
export function currentSession(world: World, request: FastifyRequest): Session | undefined {
  const token = request.headers['x-refresh-token'];
  return typeof token === 'string'
    ? sessionOfRefreshToken(world, token)
    : sessions(world).get(sessionIdOf(request));
}

export function registerSessions(app: FastifyInstance, world: World): void {
  app.post('/auth/refresh', (request) =>
    rotateSession(world, read(request.body, { refresh_token: text({ min: 1 }) }).refresh_token),
  );

  app.post('/auth/logout', (request) => {
    const input = read(request.body, {
      refresh_token: optional(text()),
      device_id: optional(text()),
    });
    const session = sessionOfRefreshToken(world, input.refresh_token ?? '');
    if (session) {
      sessions(world).remove(session.id);
      forgetSession(world, session.id);
      if (input.device_id) forgetDevice(world, input.device_id, session.user_id);
    }
    return { signed_out: true };
  });

  app.get('/auth/sessions', (request) => {
    const me = mustBeSignedIn(request);
    const current = currentSession(world, request);
    return sessions(world)
      .filter((one) => one.user_id === me.id)
      .map(({ id, user_agent, ip_address, created_at, last_used_at }) => ({
        id,
        user_agent,
        ip_address,
        created_at,
        last_used_at,
        is_current: id === current?.id,
      }))
      .sort((a, b) => b.last_used_at.localeCompare(a.last_used_at));
  });

  app.delete<{ Params: { id: string } }>('/auth/sessions/:id', (request) => {
    const me = mustBeSignedIn(request);
    const session = sessions(world).get(request.params.id);
    if (session?.user_id !== me.id)
      throw refuse(404, 'هذه الجلسة غير موجودة.', 'This session does not exist.');
    sessions(world).remove(session.id);
    forgetSession(world, session.id);
    return { ended: true };
  });

  app.post('/auth/sessions/revoke-others', (request) => {
    const me = mustBeSignedIn(request);
    const current = currentSession(world, request);
    if (current?.user_id !== me.id)
      throw refuse(400, 'تعذّر التعرّف على هذا الجهاز.', 'This device could not be recognised.');
    endSessions(world, me, current);
    return { ended: true };
  });
}
