import { useNavStore } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import type { User } from '@/core/records/account';
import type { ActiveMode } from '@/core/session/activeMode';
import { isStaff } from '@/core/session/activeMode';
import { t } from '@/core/words';
import { shareProfile } from '@/discover/sellers/profileSharing';
import { previewPublicName } from '@/ui/people/names';
import type { MenuItem } from './MenuRow';

/** What the profile tab knows of the person beyond the account itself. */
export type ProfileMenuFacts = {
  mode: ActiveMode;
  unreadNotifications: number;
  hasBuyerRequests: boolean;
  hasPostedProjects: boolean;
};

export type MenuSection = { title: string; items: MenuItem[] };

/** Onto the profile tab's stack, whichever tab is in front by then. */
export function openFromProfile(screen: PushedScreen): void {
  useNavStore.getState().pushScreen('profile', screen);
}

const opens = (screen: PushedScreen) => () => openFromProfile(screen);

/** Everything that the person can reach from the profile tab; staff only find the settings. */
export function profileMenu(user: User, facts: ProfileMenuFacts): MenuSection[] {
  const settings = settingsSection(user, facts.unreadNotifications);
  if (isStaff(user)) return [settings];
  const selling = facts.mode === 'freelancer';
  return [
    selling ? sellingSection(user) : hiringSection(facts),
    workSection(selling),
    savedSection(),
    settings,
  ];
}

function hiringSection({ hasBuyerRequests, hasPostedProjects }: ProfileMenuFacts): MenuSection {
  const postProject: MenuItem = {
    icon: 'post-project',
    label: t('نشر مشروع', 'Post a project'),
    subtitle: t(
      'صِف ما تحتاجه ويرسل لك البائعون عروضهم',
      'Describe what you need and sellers send proposals',
    ),
    onPress: opens({ kind: 'post_job' }),
  };
  const postedProjects: MenuItem = {
    icon: 'projects',
    label: t('المشاريع التي نشرتها', 'Projects I posted'),
    onPress: opens({ kind: 'my_jobs' }),
  };
  const pastRequests: MenuItem = {
    icon: 'orders',
    label: t('طلبات العروض السابقة', 'Past requests'),
    subtitle: t(
      'عروض البائعين على طلبات العروض التي نشرتها سابقاً',
      'Seller proposals on the requests you posted before',
    ),
    onPress: opens({ kind: 'my_buyer_requests' }),
  };
  const findSellers: MenuItem = {
    icon: 'find-freelancers',
    label: t('ابحث عن بائعين', 'Find sellers'),
    onPress: opens({ kind: 'freelancer_list' }),
  };
  return {
    title: t('التوظيف', 'Hiring'),
    items: [
      // The first step comes first, until it is taken.
      ...(hasPostedProjects ? [] : [postProject]),
      postedProjects,
      ...(hasBuyerRequests ? [pastRequests] : []),
      ...(hasPostedProjects ? [postProject] : []),
      findSellers,
    ],
  };
}

function sellingSection(user: User): MenuSection {
  const { username } = user;
  return {
    title: t('البيع', 'Selling'),
    items: [
      {
        icon: 'services',
        label: t('خدماتي', 'My services'),
        onPress: opens({ kind: 'my_services' }),
      },
      {
        icon: 'proposals',
        label: t('عروض أسعاري', 'My proposals'),
        subtitle: t('ما أرسلته على مشاريع المشترين', 'What you sent on buyers’ projects'),
        onPress: opens({ kind: 'my_proposals' }),
      },
      {
        icon: 'find-work',
        label: t('تصفّح المشاريع', 'Browse projects'),
        subtitle: t('مشاريع نشرها المشترون', 'Projects posted by buyers'),
        onPress: opens({ kind: 'job_list' }),
      },
      {
        icon: 'portfolio',
        label: t('معرض الأعمال', 'Portfolio'),
        onPress: opens({ kind: 'portfolio_manager' }),
      },
      {
        icon: 'profile',
        label: t('عرض ملفي العام', 'View my public profile'),
        subtitle: t('كما يراه المشترون', 'As buyers see it'),
        onPress: opens({ kind: 'freelancer_profile', username }),
      },
      {
        icon: 'share',
        label: t('مشاركة ملفي', 'Share my profile'),
        subtitle: t(
          'أرسل رابط ملفك لعملائك أو انشره في صفحاتك',
          'Send your profile link to clients or post it on your pages',
        ),
        onPress: () => shareProfile(shareTitle(user), username, true),
      },
    ],
  };
}

/** The name that others see, which may be less than the legal one. */
export function shareTitle(user: User): string {
  const { first_name: first, last_name: last, display_name: display, username } = user;
  if (!first && !display) return username;
  return previewPublicName(first ?? '', last ?? '', display ?? '', user.show_full_name);
}

function workSection(selling: boolean): MenuSection {
  return {
    title: t('أعمالي', 'My work'),
    items: [
      { icon: 'contracts', label: t('العقود', 'Contracts'), onPress: opens({ kind: 'contracts' }) },
      {
        icon: 'earnings',
        label: selling
          ? t('الأرباح والمدفوعات', 'Earnings & payments')
          : t('المدفوعات', 'Payments'),
        onPress: opens({ kind: 'earnings' }),
      },
      { icon: 'reviews', label: t('التقييمات', 'Reviews'), onPress: opens({ kind: 'my_reviews' }) },
    ],
  };
}

function savedSection(): MenuSection {
  return {
    title: t('محفوظاتي', 'Saved'),
    items: [
      {
        icon: 'favorites',
        label: t('المفضلة', 'Favorites'),
        onPress: opens({ kind: 'favorites' }),
      },
      {
        icon: 'browse',
        label: t('عمليات البحث المحفوظة', 'Saved searches'),
        onPress: opens({ kind: 'saved_searches' }),
      },
      {
        icon: 'quick-replies',
        label: t('الردود السريعة', 'Quick replies'),
        subtitle: t('رسائل جاهزة تدرجها في المحادثة', 'Saved messages to drop into a chat'),
        onPress: opens({ kind: 'quick_replies' }),
      },
    ],
  };
}

function settingsSection(user: User, unread: number): MenuSection {
  const privacy: MenuItem = {
    icon: 'lock',
    label: t('الخصوصية والأمان', 'Privacy & security'),
    subtitle: t(
      'حالة الاتصال، كلمة المرور، المحظورون، بياناتي',
      'Online status, password, blocked users, my data',
    ),
    onPress: opens({ kind: 'privacy' }),
  };
  const security: MenuItem = {
    icon: 'lock',
    label: t('الأمان', 'Security'),
    badge: user.is_totp_enabled ? t('مفعّل', 'Two-step on') : undefined,
    onPress: opens({ kind: 'security' }),
  };
  return {
    title: t('الإعدادات', 'Settings'),
    items: [
      {
        icon: 'edit',
        label: t('تعديل الملف الشخصي', 'Edit profile'),
        onPress: opens({ kind: 'edit_profile' }),
      },
      {
        icon: 'bell',
        label: t('الإشعارات', 'Notifications'),
        count: unread,
        onPress: opens({ kind: 'notification_settings' }),
      },
      isStaff(user) ? security : privacy,
    ],
  };
}
