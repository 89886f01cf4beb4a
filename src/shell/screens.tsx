import type { ReactElement } from 'react';
import { ActiveSessionsScreen } from '@/account/ActiveSessionsScreen';
import { BlockedUsersScreen } from '@/account/BlockedUsersScreen';
import { ChangeEmailScreen } from '@/account/ChangeEmailScreen';
import { ChangePasswordScreen } from '@/account/ChangePasswordScreen';
import { DeleteAccountScreen } from '@/account/DeleteAccountScreen';
import { EditProfileScreen } from '@/account/EditProfileScreen';
import { EmailPrefsScreen } from '@/account/EmailPrefsScreen';
import { HelpLegalScreen } from '@/account/HelpLegalScreen';
import { NotificationSettingsScreen } from '@/account/NotificationSettingsScreen';
import { PrivacyScreen } from '@/account/PrivacyScreen';
import { ProfileScreen } from '@/account/ProfileScreen';
import { QuickRepliesScreen } from '@/account/QuickRepliesScreen';
import { SavedSearchesScreen } from '@/account/SavedSearchesScreen';
import { SecurityScreen } from '@/account/SecurityScreen';
import { TwoFactorDisableScreen } from '@/account/TwoFactorDisableScreen';
import { TwoFactorEnrollScreen } from '@/account/TwoFactorEnrollScreen';
import { ConversationDetailScreen } from '@/chat/ConversationDetailScreen';
import { InboxScreen } from '@/chat/InboxScreen';
import { ContractDetailScreen } from '@/contracts/ContractDetailScreen';
import { ContractsListScreen } from '@/contracts/ContractsListScreen';
import type { TabId } from '@/core/navigation';
import { type PushedScreen, type ScreenKind, screenIdentity } from '@/core/pushedScreens';
import { ServiceListScreen } from '@/discover/browse/ServiceListScreen';
import { FavoritesScreen } from '@/discover/favorites/FavoritesScreen';
import { FreelancerListScreen } from '@/discover/sellers/FreelancerListScreen';
import { FreelancerProfileScreen } from '@/discover/sellers/FreelancerProfileScreen';
import { ServiceDetailScreen } from '@/discover/service/ServiceDetailScreen';
import { HomeScreen } from '@/home/HomeScreen';
import { BuyerRequestDetailScreen } from '@/jobs/BuyerRequestDetailScreen';
import { JobDetailScreen } from '@/jobs/JobDetailScreen';
import { JobListScreen } from '@/jobs/JobListScreen';
import { JobNewScreen } from '@/jobs/JobNewScreen';
import { JobProposalsScreen } from '@/jobs/JobProposalsScreen';
import { MyBuyerRequestsScreen } from '@/jobs/MyBuyerRequestsScreen';
import { MyJobsScreen } from '@/jobs/MyJobsScreen';
import { MyProposalsScreen } from '@/jobs/MyProposalsScreen';
import { CreateServiceScreen } from '@/listing/CreateServiceScreen';
import { EditServiceScreen } from '@/listing/EditServiceScreen';
import { EarningsScreen } from '@/money/EarningsScreen';
import { PayoutSetupScreen } from '@/money/PayoutSetupScreen';
import { ReceiptScreen } from '@/money/ReceiptScreen';
import { NotificationsScreen } from '@/notifications/NotificationsScreen';
import { OrderDetailScreen } from '@/orders/OrderDetailScreen';
import { OrdersScreen } from '@/orders/OrdersScreen';
import { GuestGateScreen } from '@/signin/GuestGateScreen';
import { ContactSupportScreen } from '@/support/ContactSupportScreen';
import { HowItWorksScreen } from '@/support/HowItWorksScreen';
import { SupportInboxScreen } from '@/support/SupportInboxScreen';
import { SupportTicketScreen } from '@/support/SupportTicketScreen';
import { MyReviewsScreen } from '@/workspace/MyReviewsScreen';
import { MyServicesScreen } from '@/workspace/MyServicesScreen';
import { PortfolioManagerScreen } from '@/workspace/PortfolioManagerScreen';
import { ServiceAnalyticsScreen } from '@/workspace/ServiceAnalyticsScreen';

export function renderTabRoot(tab: TabId, staff: boolean, signedIn: boolean): ReactElement {
  switch (tab) {
    case 'home':
      return <HomeScreen />;
    case 'browse':
      return <ServiceListScreen />;
    case 'orders':
      return signedIn ? <OrdersScreen /> : <GuestGateScreen tab="orders" />;
    case 'inbox':
      if (!signedIn) return <GuestGateScreen tab="inbox" />;
      return staff ? <SupportInboxScreen /> : <InboxScreen />;
    case 'profile':
      return signedIn ? <ProfileScreen /> : <GuestGateScreen tab="profile" />;
  }
}

const PUSHED_SCREENS: { [Kind in ScreenKind]: (entry: PushedScreen<Kind>) => ReactElement } = {
  service_detail: ({ slug, source }) => <ServiceDetailScreen slug={slug} source={source} />,
  freelancer_list: () => <FreelancerListScreen />,
  freelancer_profile: ({ username }) => <FreelancerProfileScreen username={username} />,
  favorites: () => <FavoritesScreen />,
  thread: ({ conversationId }) => <ConversationDetailScreen conversationId={conversationId} />,
  order_detail: ({ id }) => <OrderDetailScreen id={id} />,
  notifications: () => <NotificationsScreen />,
  create_service: ({ prefillTitle, prefillDescription, fromJobId }) => (
    <CreateServiceScreen
      prefillTitle={prefillTitle}
      prefillDescription={prefillDescription}
      fromJobId={fromJobId}
    />
  ),
  edit_service: ({ id }) => <EditServiceScreen serviceId={id} />,
  my_services: () => <MyServicesScreen />,
  portfolio_manager: () => <PortfolioManagerScreen />,
  service_analytics: ({ id }) => <ServiceAnalyticsScreen id={id} />,
  my_reviews: () => <MyReviewsScreen />,
  job_list: () => <JobListScreen />,
  job_detail: ({ id }) => <JobDetailScreen id={id} />,
  post_job: () => <JobNewScreen />,
  edit_job: ({ id }) => <JobNewScreen key={id} editJobId={id} />,
  my_proposals: () => <MyProposalsScreen />,
  my_jobs: () => <MyJobsScreen />,
  job_proposals: ({ jobId }) => <JobProposalsScreen jobId={jobId} />,
  my_buyer_requests: () => <MyBuyerRequestsScreen />,
  buyer_request_detail: ({ id }) => <BuyerRequestDetailScreen id={id} />,
  contracts: () => <ContractsListScreen />,
  contract_detail: ({ id }) => <ContractDetailScreen id={id} />,
  earnings: () => <EarningsScreen />,
  receipt: ({ id }) => <ReceiptScreen id={id} />,
  payout_setup: () => <PayoutSetupScreen />,
  edit_profile: () => <EditProfileScreen />,
  email_prefs: () => <EmailPrefsScreen />,
  notification_settings: () => <NotificationSettingsScreen />,
  privacy: () => <PrivacyScreen />,
  change_password: () => <ChangePasswordScreen />,
  change_email: () => <ChangeEmailScreen />,
  security: () => <SecurityScreen />,
  help_legal: () => <HelpLegalScreen />,
  two_factor_enroll: () => <TwoFactorEnrollScreen />,
  two_factor_disable: () => <TwoFactorDisableScreen />,
  active_sessions: () => <ActiveSessionsScreen />,
  delete_account: () => <DeleteAccountScreen />,
  blocked_users: () => <BlockedUsersScreen />,
  quick_replies: () => <QuickRepliesScreen />,
  saved_searches: () => <SavedSearchesScreen />,
  how_it_works: () => <HowItWorksScreen />,
  contact_support: ({ orderId }) => <ContactSupportScreen orderId={orderId} />,
  support_ticket: ({ conversationId }) => <SupportTicketScreen conversationId={conversationId} />,
};

export function renderPushedScreen<Kind extends ScreenKind>(
  entry: PushedScreen<Kind>,
): ReactElement {
  return PUSHED_SCREENS[entry.kind](entry);
}

/** Names a screen for as long as it is open, whatever comes and goes elsewhere in its stack. */
export function screenKey(stack: readonly PushedScreen[], depth: number): string {
  const names = stack.slice(0, depth).map(screenIdentity);
  const name = names.at(-1);
  return name ? `${name}:${names.filter((one) => one === name).length}` : 'root';
}
