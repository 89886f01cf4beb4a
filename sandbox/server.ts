import fastifyMultipart from '@fastify/multipart';
import fastifyWebsocket from '@fastify/websocket';
import Fastify, { type FastifyError, type FastifyInstance, type FastifyReply } from 'fastify';
import * as account from './account';
import * as auth from './auth';
import { rewriteAnswers } from './bareAnswers';
import * as buyerRequests from './buyerRequests';
import * as catalogue from './catalogue';
import * as cancellingContracts from './contracts/cancelling';
import * as extraWork from './contracts/extraWork';
import * as funding from './contracts/funding';
import * as contracts from './contracts/reading';
import * as splitting from './contracts/splitting';
import * as milestones from './contracts/work';
import { register as registerControls } from './controls';
import * as disputes from './disputes';
import * as favorites from './favorites';
import * as files from './files';
import { refuseForeignPages } from './foreignPages';
import * as leaving from './leaving';
import * as legalNames from './legalNames';
import * as listingAnalytics from './listings/analytics';
import * as availability from './listings/availability';
import * as listingImages from './listings/images';
import * as listingLimits from './listings/limits';
import * as ownListings from './listings/ownListings';
import * as precheck from './listings/precheck';
import * as promotions from './listings/promotions';
import * as listingReviews from './listings/reviewing';
import * as sending from './listings/sending';
import * as usualPrices from './listings/usualPrices';
import * as listings from './listings/writing';
import * as live from './live';
import { registerMailedPages } from './mailedPages';
import * as messages from './messages';
import * as checkout from './money/checkout';
import * as earnings from './money/earnings';
import { registerGateways } from './money/gateways';
import * as moneyHistory from './money/history';
import * as payoutAccounts from './money/payoutAccounts';
import * as withdrawals from './money/withdrawals';
import * as notifications from './notifications';
import * as offers from './offers';
import * as cancelling from './orders/cancelling';
import * as extensions from './orders/extensions';
import * as paying from './orders/paying';
import * as placing from './orders/placing';
import * as orders from './orders/reading';
import * as tips from './orders/tips';
import * as work from './orders/work';
import { servePage } from './page';
import { registerFilms } from './pages/films';
import { registerMoneyPages } from './pages/moneyPages';
import { registerPages } from './pages/pages';
import * as people from './people';
import * as portfolio from './portfolio';
import * as portfolioWriting from './portfolioWriting';
import * as answering from './projects/answering';
import * as closing from './projects/closing';
import * as hiring from './projects/hiring';
import * as inviting from './projects/inviting';
import * as posting from './projects/posting';
import * as proposing from './projects/proposing';
import * as projects from './projects/reading';
import * as pushTokens from './pushTokens';
import * as quickReplies from './quickReplies';
import * as refundDetails from './refundDetails';
import { Refusal } from './refusals';
import * as reports from './reports';
import { registerReviewing } from './reviewing';
import * as reviewReplies from './reviewReplies';
import * as reviews from './reviews';
import * as reviewWriting from './reviewWriting';
import { addAccountSides } from './sample/accountSides';
import { addSampleChats } from './sample/chats';
import { addEventTalk } from './sample/eventTalk';
import { addFullInbox } from './sample/fullInbox';
import { addLongTalk } from './sample/longTalk';
import { addSampleOffers } from './sample/offers';
import { addRecentReplies } from './sample/replies';
import { fillWorld } from './sample/sampleWorld';
import { addSampleTickets } from './sample/tickets';
import * as savedSearches from './savedSearches';
import { API, playPlannedAnswers } from './stage';
import { keepNamesApart } from './standIns';
import * as supportAsking from './support/asking';
import * as supportDesk from './support/desk';
import * as supportNotes from './support/notes';
import * as supportRatings from './support/ratings';
import * as supportTickets from './support/tickets';
import * as system from './system';
import { callerOfToken } from './tokens';
import { rememberCaller, World } from './world';

const JSON_LIMIT_BYTES = 2 * 1024 * 1024;

/** Every resource of the API; paths inside are below the prefix. What time brings comes in this order. */
const resources = [
  contracts,
  splitting,
  funding,
  milestones,
  cancellingContracts,
  extraWork,
  projects,
  posting,
  closing,
  inviting,
  proposing,
  answering,
  hiring,
  orders,
  checkout,
  earnings,
  moneyHistory,
  payoutAccounts,
  withdrawals,
  placing,
  paying,
  work,
  cancelling,
  extensions,
  tips,
  disputes,
  reviewWriting,
  account,
  auth,
  buyerRequests,
  catalogue,
  listings,
  ownListings,
  listingImages,
  precheck,
  sending,
  listingReviews,
  availability,
  promotions,
  listingLimits,
  usualPrices,
  listingAnalytics,
  favorites,
  files,
  leaving,
  legalNames,
  live,
  messages,
  notifications,
  offers,
  people,
  portfolio,
  portfolioWriting,
  pushTokens,
  quickReplies,
  refundDetails,
  reports,
  reviews,
  reviewReplies,
  savedSearches,
  supportAsking,
  supportDesk,
  supportNotes,
  supportRatings,
  supportTickets,
  system,
];

export interface SandboxOptions {
  /** 0 takes any free port. */
  port?: number;
  /** Folder of the built page. */
  pageDir?: string;
  /** Address of a running bundler to take the page from instead. */
  metro?: string;
}

export interface Sandbox {
  url: string;
  port: number;
  world: World;
  close(): Promise<void>;
}

export async function startSandbox(options: SandboxOptions = {}): Promise<Sandbox> {
  const world = new World((empty) => {
    fillWorld(empty);
    addSampleChats(empty);
    addEventTalk(empty);
    addLongTalk(empty);
    addFullInbox(empty);
    addSampleOffers(empty);
    addAccountSides(empty);
    addRecentReplies(empty);
    addSampleTickets(empty);
  });
  const app = await buildServer(world, options);
  // This machine only: the sample people's password is public.
  await app.listen({ host: '127.0.0.1', port: options.port ?? 0 });
  const address = app.server.address();
  const port = typeof address === 'object' && address ? address.port : 0;
  world.site = `http://localhost:${port}`;
  world.reset();
  return { url: world.site, port, world, close: () => app.close() };
}

async function buildServer(world: World, options: SandboxOptions): Promise<FastifyInstance> {
  const app = Fastify({
    bodyLimit: JSON_LIMIT_BYTES,
    forceCloseConnections: true,
    routerOptions: { ignoreTrailingSlash: true, maxParamLength: 500 },
    frameworkErrors: (error, _request, reply) => answerError(error, reply as FastifyReply),
  });
  readBodies(app);
  app.setErrorHandler(answerError);
  app.setNotFoundHandler(() => {
    throw unknownPath();
  });
  // First, as it also ends the sockets that a later hook refuses.
  await app.register(fastifyWebsocket);
  refuseForeignPages(app);
  keepNamesApart(app);
  app.addHook('onRequest', async (request, reply) => {
    reply.header('date', new Date(world.now()).toUTCString());
    const bearer = /^Bearer (.+)$/i.exec(request.headers.authorization ?? '')?.[1];
    const caller = bearer ? callerOfToken(world, bearer) : null;
    if (caller) rememberCaller(request, caller);
    world.settle();
  });
  playPlannedAnswers(app, world);
  await app.register(fastifyMultipart, { throwFileSizeLimit: true });

  await app.register(
    async (api) => {
      rewriteAnswers(api, world);
      for (const resource of resources) resource.register(api, world);
      api.all('/*', async () => {
        throw unknownPath();
      });
    },
    { prefix: API },
  );
  registerControls(app, world);
  registerReviewing(app, world);
  disputes.registerDecisions(app, world);
  pushTokens.registerPushStream(app, world);
  files.registerDownloads(app, world);
  registerMailedPages(app, world);
  registerMoneyPages(app, world);
  registerPages(app);
  registerGateways(app, world);
  registerFilms(app);
  await servePage(app, options);
  return app;
}

/** An empty body with a JSON header is no body; anything that is not JSON is kept as it came. */
function readBodies(app: FastifyInstance): void {
  const parseJson = app.getDefaultJsonParser('error', 'error');
  app.removeAllContentTypeParsers();
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (request, body, done) => {
    if (body.length === 0) done(null, undefined);
    else parseJson(request, String(body), done);
  });
  app.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, body, done) => done(null, body));
}

export const unknownPath = () => new Refusal(404, 'المسار غير موجود / This path does not exist');

const frameworkTexts: Record<number, string> = {
  400: 'تعذّرت قراءة الطلب. تحقّق من البيانات وحاول مرة أخرى. / The request could not be read. Check the data and try again.',
  404: 'المسار غير موجود / This path does not exist',
  413: 'الملف أكبر من الحجم المسموح. اختر ملفاً أصغر. / The file is bigger than allowed. Choose a smaller one.',
  415: 'صيغة الطلب غير مدعومة / This kind of request is not supported',
};

function answerError(error: FastifyError | Refusal, reply: FastifyReply): void;
function answerError(error: FastifyError | Refusal, request: unknown, reply: FastifyReply): void;
function answerError(error: FastifyError | Refusal, second: unknown, third?: FastifyReply): void {
  const reply = third ?? (second as FastifyReply);
  if (error instanceof Refusal) {
    const { body, headers } = error.extras;
    reply
      .code(error.status)
      .headers(headers ?? {})
      .send({ detail: error.detail, ...body });
    return;
  }
  const status = error.statusCode ?? 500;
  if (status >= 500) console.error(error);
  const detail = frameworkTexts[status] ?? frameworkTexts[status < 500 ? 400 : 500];
  reply.code(status).send({
    detail: detail ?? 'حدث خطأ في الخادم. حاول مرة أخرى. / Something went wrong. Try again.',
  });
}
