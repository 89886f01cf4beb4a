/** The many projects of people whom nobody signs in as, and one that everybody wants to have. */
import { type JobRow, jobs, newJob, proposals } from '../marketplace';
import { type Account, accounts, DAY_MS, HOUR_MS, idFor, type World } from '../world';
import { isPassingBuyer, sampler } from './people';
import { PROJECT_IDEAS } from './projectIdeas';
import { dice } from './randomness';

const THOUSAND = 1000;
const LONGEST_OPEN_DAYS = 12;

/** The same idea comes back with a number when there are more projects than ideas. */
function addProject(world: World, buyers: readonly Account[], place: number): JobRow {
  // Places count up from 0 and wrap around the ideas. With 40 ideas, place 83 takes idea 3 in
  // round 2, and its title ends in "(3)".
  const idea = PROJECT_IDEAS[place % PROJECT_IDEAS.length]!;
  const round = Math.floor(place / PROJECT_IDEAS.length);
  // growProjects builds the same id from the place to see whether it is taken, so both spellings
  // must change together.
  const name = `market ${place}`;
  const chance = dice(name);
  // One number in a budget means a fixed price, two mean a range: [75] becomes a fixed 75,000, and
  // [100, 200] becomes 100,000 to 200,000 with no fixed price.
  const [least, most] = idea.budget.map((one) => one * THOUSAND);
  const at = world.iso(-chance.whole(3, LONGEST_OPEN_DAYS * 24) * HOUR_MS);
  return jobs(world).add(
    newJob(world, {
      id: idFor(`jobs/${name}`),
      client_id: chance.pick(buyers).id,
      title: round > 0 ? `${idea.title} (${round + 1})` : idea.title,
      description: idea.about,
      category: idea.category,
      fixed_price: most === undefined ? (least ?? null) : null,
      budget_min: most === undefined ? null : (least ?? null),
      budget_max: most ?? null,
      experience_level: chance.pick(['entry', 'intermediate', 'expert', null]),
      duration: idea.duration ?? null,
      deliverable_quantity: idea.unit[0],
      deliverable_unit: idea.unit[1],
      purpose: idea.purpose,
      delivery_days: idea.days,
      skills_required: idea.skills ?? [],
      created_at: at,
      published_at: at,
      view_count: chance.whole(3, 140),
    }),
  );
}

export const openProjects = (world: World) =>
  jobs(world).filter((one) => one.status === 'open').length;

/** Adds projects until that many take proposals. */
export function growProjects(world: World, wanted: number): void {
  const buyers = accounts(world).filter(isPassingBuyer);
  // Worked out once, and zero or less adds nothing. Each added project is counted as open without
  // a look at it, which relies on the status that newJob gives, since addProject sets none.
  const missing = wanted - openProjects(world);
  // A taken place moves the loop on without counting. If places 0 to 39 exist and ten projects are
  // missing, 40 to 49 are added. A taken place is skipped whatever the status of its project.
  for (let place = 0, added = 0; added < missing; place++)
    if (!jobs(world).get(idFor(`jobs/market ${place}`))) {
      addProject(world, buyers, place);
      added++;
    }
}

/** In sellers' own words, as they differ: the app reads the days out of them. */
const DURATIONS = ['٣ أيام', 'أسبوع', '5 days', 'يومين', '2 weeks', 'عشرة أيام', '4 أيام', null];

/**
 * Several of these greet Sara or speak of cards and soap, so they suit only the full project.
 */
const LETTERS = [
  'أهلاً سارة، رسمت نباتات الريحان والخزامى لعلامات أخرى، وأحب أن أبدأ بفكرة واحدة نتفق عليها ثم أكمل البقية.',
  'مرحباً، عملي يدوي بالكامل ثم يتحول إلى ملفات للطباعة. أرسل لك أول رسمة خلال يومين لتري الأسلوب.',
  'أستطيع تسليم البطاقات كلها مع نسخة للإنستغرام. السعر يشمل جولتين من التعديل وملفات المصدر.',
  'Hello Sara, I draw plants in ink and colour them on the screen. You would see three sketches before you decide on a style.',
  'صممت بطاقات شكر لمتجرين في بغداد، وأعرف مقاسات المطابع هنا. أقترح ورقاً معاد التدوير يناسب الصابون.',
  'I run a small studio in Erbil with a printer next door, so I can send you a printed sample before you order a thousand.',
  'أهتم بالتفاصيل الصغيرة: الحواف واتجاه القص ولون الخلفية. أرفق لك أعمالاً مشابهة إن رغبت.',
  'يسعدني العمل معك، وأحتاج فقط إلى الشعار وأسماء الأنواع لأبدأ اليوم.',
];

const PRICE_STEP_IQD = 2500;
/**
 * Part of the job's id, of the proposals' ids and of each bidder's dice key, so a new wording
 * changes them all.
 */
export const FULL_PROJECT = 'thank-you cards';
const MOST_PROPOSALS = 50;

/** It has all the proposals that a project may have. */
function addFullProject(world: World): void {
  const buyer = sampler(world)('sara_jubouri');
  const at = world.iso(-3 * DAY_MS);
  const job = jobs(world).add(
    newJob(world, {
      id: idFor(`jobs/${FULL_PROJECT}`),
      client_id: buyer.id,
      title: 'بطاقات شكر مرسومة لزبائن متجر الصابون',
      description:
        'أربع بطاقات صغيرة توضع داخل الطرد، في كل واحدة نبتة من مكونات الصابون وجملة شكر قصيرة. نحب الرسم بالحبر والألوان الهادئة، ونحتاج ملفات جاهزة للطباعة.',
      category: 'Design & Creative',
      fixed_price: 120_000,
      experience_level: 'intermediate',
      duration: 'less_than_1_week',
      deliverable_quantity: 4,
      deliverable_unit: 'بطاقات',
      purpose: 'شكر الزبائن داخل كل طرد',
      delivery_days: 7,
      skills_required: ['رسم', 'طباعة'],
      created_at: at,
      published_at: at,
      view_count: 318,
    }),
  );
  // The buyer is left out by object identity, so this needs the very object that sampler returned.
  // The first fifty in account order bid; with fewer accounts there are fewer proposals.
  const bidders = accounts(world)
    .filter((one) => one !== buyer && one.status === 'active')
    .filter((one) => one.is_seller || isPassingBuyer(one))
    .slice(0, MOST_PROPOSALS);
  // Status and viewing follow the position, not the dice: with fifty bidders, positions 2, 19 and
  // 36 are shortlisted, and every third one from 0 has been viewed.
  bidders.forEach((person, i) => {
    const chance = dice(`${FULL_PROJECT} ${person.username}`);
    // At most 70 hours back, so no proposal is older than the project, which is 72 hours old.
    const sent = world.iso(-chance.whole(1, 70) * HOUR_MS);
    proposals(world).add({
      id: idFor(`proposals/${FULL_PROJECT}/${person.username}`),
      job_id: job.id,
      freelancer_id: person.id,
      status: i % 17 === 2 ? 'shortlisted' : 'pending',
      bid_amount: chance.whole(24, 80) * PRICE_STEP_IQD,
      estimated_duration: chance.pick(DURATIONS),
      cover_letter: chance.pick(LETTERS),
      screening_answers: [],
      attachments: [],
      submitted_at: sent,
      updated_at: sent,
      viewed_at: i % 3 === 0 ? world.iso(-HOUR_MS / 2) : null,
      update_requested_at: null,
      invited: false,
    });
  });
}

export function addProjectMarket(world: World): void {
  addFullProject(world);
  // Counted after the full project is in, so the market grows by exactly one project per idea on
  // top of it.
  growProjects(world, openProjects(world) + PROJECT_IDEAS.length);
}
