/** The site's pages behind the links in mails: confirming an address, moving to another, a new password. */
import type { FastifyInstance, FastifyReply } from 'fastify';
import { verificationCodes } from './auth';
import { Refusal } from './refusals';
import { accountOfPassingToken, passingTokens } from './tokens';
import { accounts, type World } from './world';

/**
 * Both link routes share this shape. A query string can lack any of these, so each is optional and
 * the handlers put an empty string in place of a missing one.
 */
interface MailedLink {
  Querystring: { account?: string; code?: string; token?: string };
}

/** The phone hands such an address to the app; in the browser the app takes it from the page's address. */
const toApp = (reply: FastifyReply, link: string) =>
  reply.redirect(`/#link=${encodeURIComponent(link)}`);

/**
 * Leaves the status alone, so a caller that needs something other than 200 sets it on the reply
 * first, as the refusal in `/change-email` does.
 */
const page = (reply: FastifyReply, body: string) =>
  reply.type('text/html; charset=utf-8').send(`<!doctype html>
<html lang="ar" dir="rtl"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Nuvel</title>
<style>body{font:1rem/1.6 system-ui;max-width:26rem;margin:4rem auto;padding:0 1rem}
input,button{font:inherit;width:100%;padding:.75rem;margin:.5rem 0;box-sizing:border-box}</style>
${body}</html>`);

/**
 * The script takes the token from the page's own address at the moment of sending. A refusal's
 * `detail` is either a list, shown as one Arabic / English line for each fault, or text shown as
 * it stands. The doubled backslash in `join` leaves `\n` for the browser; a single one would put a
 * real line break inside the quoted string and break the script.
 */
const newPasswordForm = `<h1>كلمة مرور جديدة</h1><p dir="ltr">Choose a new password</p>
<form><label>كلمة المرور / Password<input type="password" name="password" autocomplete="new-password" required></label>
<button>حفظ / Save</button></form><p role="status"></p>
<a href="/">العودة إلى التطبيق / Back to the app</a>
<script>
document.querySelector('form').onsubmit = async (event) => {
  event.preventDefault();
  const password = event.target.password.value;
  const token = new URLSearchParams(location.search).get('token');
  const answer = await fetch('/api/v1/auth/reset-password', {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ token, password }),
  });
  const { detail } = await answer.json();
  const fault = Array.isArray(detail) ? detail.map((one) => one.msg_ar + ' / ' + one.msg).join('\\n') : detail;
  document.querySelector('[role=status]').textContent =
    answer.ok ? 'تم. ارجع إلى التطبيق وسجّل الدخول. / Done. Go back to the app and sign in.' : fault;
};
</script>`;

export function registerMailedPages(app: FastifyInstance, world: World): void {
  app.get<MailedLink>('/verify-email', (request, reply) => {
    const { account: name = '', code = '' } = request.query;
    const person = accounts(world).find((one) => one.username === name);
    if (!person || !verificationCodes(world, person).includes(code))
      return toApp(reply, 'nuvel://verified?status=error&reason=expired');
    person.is_email_verified = true;
    // The name is encoded here and the whole link once more in `toApp`: `a b` becomes `a%20b` in
    // the link and `a%2520b` behind `#link=`.
    return toApp(reply, `nuvel://verified?status=ok&account=${encodeURIComponent(name)}`);
  });

  app.get<MailedLink>('/change-email', (request, reply) => {
    const token = request.query.token ?? '';
    try {
      const person = accountOfPassingToken(world, token, 'change_email');
      // Read before the token is removed, because its row holds the new address. Without one the
      // present address stays.
      const email = passingTokens(world).get(token)?.new_email ?? person.email;
      passingTokens(world).remove(token);
      Object.assign(person, { email, is_email_verified: true });
    } catch (error) {
      // Refusals become a page with their own status; other errors go on to Fastify.
      if (!(error instanceof Refusal)) throw error;
      return page(
        reply.code(error.status),
        '<h1>انتهت صلاحية الرابط</h1><p>This link has expired.</p>',
      );
    }
    return page(reply, '<h1>تم تغيير بريدك</h1><p>Your email address has changed.</p>');
  });

  app.get('/reset-password', (_request, reply) => page(reply, newPasswordForm));
}
