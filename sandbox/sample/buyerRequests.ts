import { buyerRequests, requestOffers } from '../buyerRequests';
import { services } from '../marketplace';
import { DAY_MS, idFor, type World } from '../world';
import { sampler } from './people';

type SampleOffer = [by: string, price: number, days: number, message: string, service?: string];

interface SampleRequest {
  title: string;
  description: string;
  budget: [least: number, most: number];
  days: number;
  status: 'open' | 'expired';
  /** From today on. */
  expiresIn: number;
  offers: SampleOffer[];
}

const REQUESTS: readonly SampleRequest[] = [
  {
    title: 'موقع صغير لعرض أعمالي المطبوعة',
    description:
      'صفحة واحدة بالعربية والإنكليزية، فيها عشرون عملاً وطريقة للتواصل من داخل نوفيل. النصوص والصور جاهزة.',
    budget: [150_000, 250_000],
    days: 10,
    status: 'open',
    expiresIn: 12,
    offers: [
      [
        'ali_saadi',
        220_000,
        8,
        'أهلاً مريم، أبنيه سريعاً على الهاتف أولاً، وتضيفين أعمالك بنفسك لاحقاً.',
        'company-website-arabic-english',
      ],
      ['bilal_fadhil', 160_000, 10, 'أستطيع تنفيذه بووردبريس مع قالب يناسب أعمالك.'],
      ['saif_nouri', 240_000, 6, 'I can have the first version ready for you in three days.'],
    ],
  },
  {
    title: 'ترجمة ملصقات منتجات إلى الكردية',
    description: 'ثلاثون ملصقاً قصيراً لمنتجات غذائية، من العربية إلى الكردية السورانية.',
    budget: [40_000, 90_000],
    days: 5,
    status: 'expired',
    expiresIn: -200,
    offers: [],
  },
];

/** Asked for before there were projects. */
export function addSampleRequests(world: World): void {
  const person = sampler(world);
  for (const { title, description, budget, days, status, expiresIn, offers } of REQUESTS) {
    const request = buyerRequests(world).add({
      id: idFor(`buyer requests/${title}`),
      client_id: person('maryam_hussein').id,
      title,
      description,
      status,
      budget_min: budget[0],
      budget_max: budget[1],
      delivery_days: days,
      expires_at: world.iso(expiresIn * DAY_MS),
    });
    offers.forEach(([by, price, delivery_days, message, service], index) => {
      requestOffers(world).add({
        id: idFor(`buyer request offers/${title}/${by}`),
        request_id: request.id,
        freelancer_id: person(by).id,
        service_id: services(world).named(service ?? '')?.id ?? null,
        status: 'pending',
        price,
        delivery_days,
        message,
        created_at: world.iso(-(index + 1) * DAY_MS),
        conversation_id: null,
      });
    });
  }
}
