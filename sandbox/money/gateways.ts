import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { CheckoutProvider } from '@/core/records/orders';
import { oneOf, optional, read } from '../fields';
import { gatewayNote, otherSite, paymentPage } from '../pages/gateway';
import { languageOf } from '../pages/pages';
import { notFound } from '../refusals';
import { drop } from '../stage';
import { onlyOn } from '../standIns';
import type { World } from '../world';
import { GATEWAY_NAMES, OTHER_SITES, PAGE_PATHS, siteAt } from './gatewayHosts';
import { endPayment, PAYMENT_ENDINGS, type PaymentRow, payments } from './payments';

interface OnePayment {
  Params: { id: string };
  Querystring: { trouble?: string; at?: string };
}

const html = (reply: FastifyReply, text: string) =>
  reply.type('text/html; charset=utf-8').header('cache-control', 'no-store').send(text);

/** Where every page of a payment company leads in the end. */
const wayBack = (world: World, language: 'ar' | 'en', query: string) =>
  `${world.site}${language === 'en' ? '/en' : ''}/payment/result?${query}`;

export function registerGateways(app: FastifyInstance, world: World): void {
  for (const [provider, name] of Object.entries(GATEWAY_NAMES))
    registerPaymentPage(app, world, provider as CheckoutProvider, name);

  const other = onlyOn(...Object.values(OTHER_SITES));
  for (const path of ['/', '/*'])
    app.get<{ Querystring: { back?: string } }>(path, other, (request, reply) => {
      const { back = '' } = request.query;
      const known = Object.values(GATEWAY_NAMES).some((name) =>
        back.startsWith(`${siteAt(world, name)}/`),
      );
      return html(
        reply,
        otherSite(languageOf(request), request.hostname, known ? back : undefined),
      );
    });

  // The site's own return page: it hands its link to the app.
  for (const path of ['/payment/result', '/en/payment/result'])
    app.get(path, (request, reply) => {
      const query = request.url.split('?')[1] ?? '';
      return reply.redirect(`/#link=${encodeURIComponent(`nuvel://payment/result?${query}`)}`);
    });
}

function registerPaymentPage(
  app: FastifyInstance,
  world: World,
  provider: CheckoutProvider,
  name: string,
): void {
  const path = `${PAGE_PATHS[provider]}:id`;
  const troubled = new Set<string>();
  world.whenReset(() => troubled.clear());

  const paymentOf = (request: FastifyRequest): PaymentRow => {
    const { id } = request.params as OnePayment['Params'];
    const payment = payments(world).get(id.toLowerCase());
    if (payment?.provider !== provider) throw notFound();
    return payment;
  };

  app.get<OnePayment>(path, onlyOn(name), (request, reply) => {
    const payment = paymentOf(request);
    const language = languageOf(request);
    const { trouble, at = '' } = request.query;
    // Each trouble is over when the page is loaded once more.
    if (trouble && !troubled.has(at)) {
      troubled.add(at);
      if (trouble === 'silent') return drop(reply);
      return html(reply.code(503), busyPage(language, provider, request));
    }
    if (payment.status !== 'pending' || payment.returned_at)
      return html(reply, closedPage(world, language, provider, payment));
    payment.opened_at ??= world.iso();
    const { amount, title, reference } = payment;
    const stranger = siteAt(world, OTHER_SITES.stranger);
    return html(reply, paymentPage(language, { provider, amount, title, reference }, stranger));
  });

  // Pressed on the page, or in the company's wallet app.
  app.post<OnePayment>(path, onlyOn(name), (request) => {
    const { ending, lang } = read(
      request.query,
      { ending: oneOf(...PAYMENT_ENDINGS), lang: optional(oneOf('ar', 'en')) },
      'query',
    );
    return { back: wayBack(world, lang ?? 'ar', endPayment(world, paymentOf(request), ending)) };
  });
}

const busyPage = (language: 'ar' | 'en', company: CheckoutProvider, request: FastifyRequest) =>
  gatewayNote(language, company, {
    status: 503,
    title: ['الخدمة مشغولة', 'The service is busy'],
    text: ['تعذّر فتح صفحة الدفع الآن.', 'The payment page cannot be opened right now.'],
    action: { label: ['حاول مرة أخرى', 'Try again'], address: request.url.split('?')[0] ?? '' },
  });

function closedPage(
  world: World,
  language: 'ar' | 'en',
  company: CheckoutProvider,
  { reference, status }: PaymentRow,
): string {
  const says = { completed: 'success', failed: 'fail', cancelled: 'cancel' }[status as string];
  const query = new URLSearchParams({ status: says ?? 'unknown', order: reference }).toString();
  return gatewayNote(language, company, {
    title: ['أُغلقت صفحة الدفع هذه', 'This payment page is closed'],
    text: ['تجد حالة الدفع في نوفيل.', 'Nuvel shows what became of the payment.'],
    action: {
      label: ['العودة إلى نوفيل', 'Back to Nuvel'],
      address: wayBack(world, language, query),
    },
  });
}
