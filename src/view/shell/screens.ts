/*
 * Decides which component a route name opens. The table pairs a route with a call to late, which
 * is given a function that loads a module and the name of the export to take from it, so several
 * routes can share a module and differ by export, as Home and Start do, or share both, as the
 * routes on RoomHub do. The order of keys counts: the spread of PANE_SCREENS replaces an equal key
 * above it and is replaced by an equal key below it. Callers go through the two lookups at the
 * end, and a new route needs an entry here before they report a screen for it.
 */
import type {ComponentType} from 'react'
import {late} from '@/components/late'
import {PANE_SCREENS} from '@/screens/StudioWorkspace/pane/screens'
import type {ScreenProps} from '@/state/shell/navigation/params'
import type {RouteName} from '@/state/shell/routes/table'

/**
 * A type query on a module is erased when the code is built, so this line loads nothing. The Today
 * entry needs it because it calls require where the other entries call import(): the promise's
 * type is not inferred from the path there, and is declared by hand as this one. If TodayRoot
 * moves, the path has to change both here and in that require, or the declared type and the loaded
 * module part ways.
 */
type Today = typeof import('@/screens/Today/TodayRoot')

/** The screen of each route. One that is not listed opens a page that tells what it is for. */
const SCREENS: {[Name in RouteName]?: ComponentType<ScreenProps<Name>> | ComponentType} = {
  AskMirvak: late(() => import('@/screens/Ask/AskScreen'), 'AskScreen'),
  VornActivity: late(
    () => import('./bottom-bar/plus/assistant/VornActivityRedirect'),
    'VornActivityRedirect',
  ),
  ...PANE_SCREENS,
  StudioWorkspace: late(
    () => import('@/screens/StudioWorkspace/StudioWorkspaceScreen'),
    'StudioWorkspaceScreen',
  ),
  // Whoever is signed in begins here: it lies in the start's own file, and still runs when it is first shown.
  Today: late(async (): Promise<Today> => require('@/screens/Today/TodayRoot'), 'TodayRoot'),
  Home: late(() => import('@/screens/Home/HomeScreen'), 'HomeScreen'),
  Start: late(() => import('@/screens/Home/HomeScreen'), 'StartScreen'),
  Watch: late(() => import('@/screens/Home/watch/WatchStage'), 'WatchScreen'),
  PostThread: late(() => import('@/screens/PostThread/PostThreadScreen'), 'PostThreadScreen'),
  PostLikedBy: late(() => import('@/screens/PostPeople/PostPeopleScreen'), 'PostLikedByScreen'),
  PostRepostedBy: late(
    () => import('@/screens/PostPeople/PostPeopleScreen'),
    'PostRepostedByScreen',
  ),
  PostQuotes: late(() => import('@/screens/PostPeople/PostPeopleScreen'), 'PostQuotesScreen'),
  Bookmarks: late(() => import('@/screens/Bookmarks/BookmarksScreen'), 'BookmarksScreen'),
  Feeds: late(() => import('@/screens/Feeds/FeedsScreen'), 'FeedsScreen'),
  SavedFeeds: late(() => import('@/screens/SavedFeeds/SavedFeeds'), 'SavedFeeds'),
  Profile: late(() => import('@/screens/Profile/ProfileScreen'), 'ProfileScreen'),
  ProfileViewers: late(
    () => import('@/screens/ProfileViewers/ProfileViewersScreen'),
    'ProfileViewersScreen',
  ),
  ProfileFeed: late(() => import('@/screens/ProfileFeed/ProfileFeedScreen'), 'ProfileFeedScreen'),
  ProfileFeedLikedBy: late(
    () => import('@/screens/ProfileFeed/liked-by'),
    'ProfileFeedLikedByScreen',
  ),
  ProfileLabelerLikedBy: late(
    () => import('@/screens/ProfileFeed/liked-by'),
    'ProfileLabelerLikedByScreen',
  ),
  StoryViewer: late(() => import('@/screens/StoryViewer/StoryViewerScreen'), 'StoryViewerScreen'),
  Playlists: late(() => import('@/screens/Playlists/PlaylistsScreen'), 'PlaylistsScreen'),
  Library: late(() => import('@/screens/Library/home/LibraryMarketplace'), 'LibraryMarketplace'),
  LibraryBrowse: late(
    () => import('@/screens/Library/browse/LibraryBrowseScreen'),
    'LibraryBrowseScreen',
  ),
  LibraryTopic: late(
    () => import('@/screens/Library/topic/LibraryTopicScreen'),
    'LibraryTopicScreen',
  ),
  LibraryAuthor: late(
    () => import('@/screens/Library/author/LibraryAuthorScreen'),
    'LibraryAuthorScreen',
  ),
  LibraryListen: late(() => import('@/screens/Library/listen/ListenPage'), 'ListenPage'),
  LibraryDocument: late(
    () => import('@/screens/LibraryDocument/LibraryDocumentScreen'),
    'LibraryDocumentScreen',
  ),
  LibrarySaved: late(
    () => import('@/screens/Library/saved/LibrarySavedScreen'),
    'LibrarySavedScreen',
  ),
  LibraryProfile: late(
    () => import('@/screens/Library/profile/LibraryProfileScreen'),
    'LibraryProfileScreen',
  ),
  CreatorAnalytics: late(
    () => import('@/screens/Analytics/CreatorAnalyticsScreen'),
    'CreatorAnalyticsScreen',
  ),
  StudioHome: late(() => import('@/screens/StudioHome/StudioHomeScreen'), 'StudioHomeScreen'),
  AddTeamMember: late(() => import('@/screens/Team/AddTeamMemberScreen'), 'AddTeamMemberScreen'),
  Basket: late(() => import('@/screens/Basket/BasketScreen'), 'BasketScreen'),
  ProductDetail: late(() => import('@/screens/Product/ProductDetailScreen'), 'ProductDetailScreen'),
  Checkout: late(() => import('@/screens/Checkout/CheckoutScreen'), 'CheckoutScreen'),
  Orders: late(() => import('@/screens/Orders/OrdersRoot'), 'OrdersRoot'),
  OrdersHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  SaleDetail: late(() => import('@/screens/SaleDetail/SaleDetailScreen'), 'SaleDetailScreen'),
  OrderDetail: late(() => import('@/screens/OrderDetail/OrderDetailScreen'), 'OrderDetailScreen'),
  Courier: late(() => import('@/screens/Courier/CourierScreen'), 'CourierScreen'),
  Dispute: late(() => import('@/screens/Dispute/DisputeScreen'), 'DisputeScreen'),
  OrderConfirmation: late(
    () => import('@/screens/OrderConfirmation/OrderConfirmationScreen'),
    'OrderConfirmationScreen',
  ),
  Messages: late(() => import('@/screens/Messages/inbox/MessagesScreen'), 'MessagesScreen'),
  MessagesInbox: late(
    () => import('@/screens/Messages/requests/MessagesInboxScreen'),
    'MessagesInboxScreen',
  ),
  MessagesConversation: late(
    () => import('@/screens/Messages/conversation/MessagesConversationScreen'),
    'MessagesConversationScreen',
  ),
  GroupConversation: late(
    () => import('@/screens/Messages/groups/GroupConversationScreen'),
    'GroupConversationScreen',
  ),
  GroupDetails: late(
    () => import('@/screens/Messages/groups/GroupDetailsScreen'),
    'GroupDetailsScreen',
  ),
  MessagesSettings: late(
    () => import('@/screens/Messages/settings/MessagesSettingsScreen'),
    'MessagesSettingsScreen',
  ),
  FindContactsFlow: late(
    () => import('@/screens/FindContacts/FindContactsFlowScreen'),
    'FindContactsFlowScreen',
  ),
  FindContactsSettings: late(
    () => import('@/screens/FindContacts/FindContactsSettingsScreen'),
    'FindContactsSettingsScreen',
  ),
  Moderation: late(() => import('@/screens/Moderation/ModerationScreen'), 'ModerationScreen'),
  ModerationMutedAccounts: late(
    () => import('@/screens/Moderation/account-lists'),
    'ModerationMutedAccounts',
  ),
  ModerationBlockedAccounts: late(
    () => import('@/screens/Moderation/account-lists'),
    'ModerationBlockedAccounts',
  ),
  ProfileFollowers: late(
    () => import('@/screens/ProfileFollows/ProfileFollowsScreens'),
    'ProfileFollowersScreen',
  ),
  ProfileFollows: late(
    () => import('@/screens/ProfileFollows/ProfileFollowsScreens'),
    'ProfileFollowsScreen',
  ),
  ProfileKnownFollowers: late(
    () => import('@/screens/ProfileFollows/ProfileFollowsScreens'),
    'ProfileKnownFollowersScreen',
  ),
  ProfileList: late(() => import('@/screens/ProfileList/ProfileListScreen'), 'ProfileListScreen'),
  Lists: late(() => import('@/screens/Lists/ListsScreen'), 'ListsScreen'),
  CloseFriends: late(
    () => import('@/screens/CloseFriends/CloseFriendsScreen'),
    'CloseFriendsScreen',
  ),
  StarterPack: late(() => import('@/screens/StarterPack/StarterPackScreen'), 'StarterPackScreen'),
  StarterPackShort: late(
    () => import('@/screens/StarterPack/StarterPackScreen'),
    'StarterPackScreenShort',
  ),
  StarterPackWizard: late(() => import('@/screens/StarterPackWizard/Wizard'), 'Wizard'),
  ModerationModlists: late(
    () => import('@/screens/Lists/ModerationModlists'),
    'ModerationModlists',
  ),
  MyProfile: late(() => import('@/screens/You/YouScreen'), 'YouScreen'),
  Money: late(() => import('@/screens/Money/MoneyScreen'), 'MoneyScreen'),
  PayoutHistory: late(
    () => import('@/screens/PayoutHistory/PayoutHistoryScreen'),
    'PayoutHistoryScreen',
  ),
  MyPurchases: late(() => import('@/screens/Purchases/PurchasesScreen'), 'PurchasesScreen'),
  MySubscriptions: late(
    () => import('@/screens/MySubscriptions/MySubscriptionsScreen'),
    'MySubscriptionsScreen',
  ),
  GettingPaid: late(() => import('@/screens/GettingPaid/GettingPaidPage'), 'GettingPaidPage'),
  PayCountry: late(() => import('@/screens/GettingPaid/PayCountryPage'), 'PayCountryPage'),
  PayoutDetails: late(() => import('@/screens/GettingPaid/PayoutDetailsPage'), 'PayoutDetailsPage'),
  IdentityVerification: late(
    () => import('@/screens/IdentityVerification/IdentityVerificationScreen'),
    'IdentityVerificationScreen',
  ),
  ManualPayout: late(
    () => import('@/screens/ManualPayout/ManualPayoutScreen'),
    'ManualPayoutScreen',
  ),
  Wallet: late(() => import('@/screens/Wallet/WalletScreen'), 'WalletScreen'),
  MirvakPay: late(() => import('@/screens/MirvakPay/MirvakPayScreen'), 'MirvakPayScreen'),
  MyBookingDetail: late(
    () => import('@/screens/MyBooking/MyBookingDetailScreen'),
    'MyBookingDetailScreen',
  ),
  ServiceDetail: late(() => import('@/screens/Service/ServiceDetailScreen'), 'ServiceDetailScreen'),
  BookService: late(() => import('@/screens/BookService/BookServiceScreen'), 'BookServiceScreen'),
  BookingProfile: late(
    () => import('@/screens/BookingProfile/BookingProfileScreen'),
    'BookingProfileScreen',
  ),
  MyQuotes: late(() => import('@/screens/MyQuotes/MyQuotesScreen'), 'MyQuotesScreen'),
  SavedAddresses: late(
    () => import('@/screens/SavedAddresses/SavedAddressesScreen'),
    'SavedAddressesScreen',
  ),
  EditProduct: late(
    () => import('@/screens/ListingEditor/ListingEditorScreen'),
    'ListingEditorScreen',
  ),
  EditService: late(() => import('@/screens/ServiceEditor/EditServiceScreen'), 'EditServiceScreen'),
  SellerQuotes: late(
    () => import('@/screens/SellerQuotes/SellerQuoteRequestsScreen'),
    'SellerQuoteRequestsScreen',
  ),
  Market: late(() => import('@/screens/Market/MarketScreen'), 'MarketScreen'),
  Shop: late(() => import('@/screens/Shop/ShopScreen'), 'ShopScreen'),
  Store: late(() => import('@/screens/Store/StoreScreen'), 'StoreScreen'),
  StoreByHandle: late(() => import('@/screens/Store/StoreByHandleScreen'), 'StoreByHandleScreen'),
  Notifications: late(
    () => import('@/screens/Notifications/NotificationsScreen'),
    'NotificationsScreen',
  ),
  NotificationsActivityList: late(
    () => import('@/screens/Notifications/NotificationsActivityListScreen'),
    'NotificationsActivityListScreen',
  ),
  Settings: late(() => import('@/screens/Settings/root/SettingsScreen'), 'SettingsScreen'),
  NotificationSettings: late(
    () => import('@/screens/Settings/notifications/NotificationSettingsScreen'),
    'NotificationSettingsScreen',
  ),
  LegacyNotificationSettings: late(
    () => import('@/screens/Settings/notifications/LegacyNotificationSettingsScreen'),
    'LegacyNotificationSettingsScreen',
  ),
  ActivityNotificationSettings: late(
    () => import('@/screens/Settings/notifications/ActivityNotificationSettingsScreen'),
    'ActivityNotificationSettingsScreen',
  ),
  ReplyNotificationSettings: late(
    () => import('@/screens/Settings/notifications/type-pages'),
    'ReplyNotificationSettingsScreen',
  ),
  MentionNotificationSettings: late(
    () => import('@/screens/Settings/notifications/type-pages'),
    'MentionNotificationSettingsScreen',
  ),
  QuoteNotificationSettings: late(
    () => import('@/screens/Settings/notifications/type-pages'),
    'QuoteNotificationSettingsScreen',
  ),
  LikeNotificationSettings: late(
    () => import('@/screens/Settings/notifications/type-pages'),
    'LikeNotificationSettingsScreen',
  ),
  RepostNotificationSettings: late(
    () => import('@/screens/Settings/notifications/type-pages'),
    'RepostNotificationSettingsScreen',
  ),
  NewFollowerNotificationSettings: late(
    () => import('@/screens/Settings/notifications/type-pages'),
    'NewFollowerNotificationSettingsScreen',
  ),
  LikesOnRepostsNotificationSettings: late(
    () => import('@/screens/Settings/notifications/type-pages'),
    'LikesOnRepostsNotificationSettingsScreen',
  ),
  RepostsOnRepostsNotificationSettings: late(
    () => import('@/screens/Settings/notifications/type-pages'),
    'RepostsOnRepostsNotificationSettingsScreen',
  ),
  MiscellaneousNotificationSettings: late(
    () => import('@/screens/Settings/notifications/type-pages'),
    'MiscellaneousNotificationSettingsScreen',
  ),
  AppearanceSettings: late(
    () => import('@/screens/Settings/appearance/AppearanceSettingsScreen'),
    'AppearanceSettingsScreen',
  ),
  AccessibilitySettings: late(
    () => import('@/screens/Settings/appearance/AccessibilitySettingsScreen'),
    'AccessibilitySettingsScreen',
  ),
  LanguageSettings: late(
    () => import('@/screens/Settings/language/LanguageSettingsScreen'),
    'LanguageSettingsScreen',
  ),
  ContentSettings: late(
    () => import('@/screens/Settings/content/ContentSettingsScreen'),
    'ContentSettingsScreen',
  ),
  FollowingFeedSettings: late(
    () => import('@/screens/Settings/content/FollowingFeedSettingsScreen'),
    'FollowingFeedSettingsScreen',
  ),
  ThreadSettings: late(
    () => import('@/screens/Settings/content/ThreadSettingsScreen'),
    'ThreadSettingsScreen',
  ),
  ExternalEmbedsSettings: late(
    () => import('@/screens/Settings/content/ExternalEmbedsSettingsScreen'),
    'ExternalEmbedsSettingsScreen',
  ),
  AccountSettings: late(
    () => import('@/screens/Settings/account/AccountSettingsScreen'),
    'AccountSettingsScreen',
  ),
  PrivacySettings: late(
    () => import('@/screens/Settings/privacy/PrivacySettingsScreen'),
    'PrivacySettingsScreen',
  ),
  PostInteractionSettings: late(
    () => import('@/screens/Settings/privacy/PostInteractionSettingsScreen'),
    'PostInteractionSettingsScreen',
  ),
  AppPasswords: late(
    () => import('@/screens/Settings/app-passwords/AppPasswordsScreen'),
    'AppPasswordsScreen',
  ),
  InterestsSettings: late(
    () => import('@/screens/Settings/interests/InterestsSettingsScreen'),
    'InterestsSettingsScreen',
  ),
  AppIconSettings: late(
    () => import('@/screens/Settings/app-icon/AppIconSettingsScreen'),
    'AppIconSettingsScreen',
  ),
  HelpAndSupportSettings: late(
    () => import('@/screens/Settings/help/HelpAndSupportSettingsScreen'),
    'HelpAndSupportSettingsScreen',
  ),
  AboutSettings: late(
    () => import('@/screens/Settings/about/AboutSettingsScreen'),
    'AboutSettingsScreen',
  ),
  Search: late(() => import('@/screens/Search/SearchScreen'), 'SearchScreen'),
  ProfileSearch: late(() => import('@/screens/Search/SearchScreen'), 'ProfileSearchScreen'),
  Topic: late(() => import('@/screens/Topic/TopicScreen'), 'default'),
  MirvakSearchResults: late(
    () => import('@/screens/SearchResults/MirvakSearchResultsScreen'),
    'MirvakSearchResultsScreen',
  ),
  LiveViewer: late(() => import('@/screens/Live/LiveViewerScreen'), 'LiveViewerScreen'),
  LiveBroadcast: late(() => import('@/screens/Live/LiveBroadcastScreen'), 'LiveBroadcastScreen'),
  Games: late(() => import('@/screens/Games/GamesScreen'), 'GamesScreen'),
  GamerProfile: late(
    () => import('@/screens/Games/player/GamerProfileScreen'),
    'GamerProfileScreen',
  ),
  GamesLeaderboard: late(
    () => import('@/screens/Games/leaderboard/LeaderboardScreen'),
    'LeaderboardScreen',
  ),
  GamesStore: late(() => import('@/screens/Games/store/GamesStoreScreen'), 'GamesStoreScreen'),
  Ronda: late(() => import('@/screens/Ronda/RondaScreen'), 'RondaScreen'),
  Drellin: late(() => import('@/screens/Drellin/DrellinScreen'), 'DrellinScreen'),
  Mariass: late(() => import('@/screens/Mariass/MariassScreen'), 'MariassScreen'),
  Voz: late(() => import('@/screens/Voz/SigScreen'), 'SigScreen'),
  SigTable: late(() => import('@/screens/Voz/table/SigTableScreen'), 'SigTableScreen'),
  SigRoom: late(() => import('@/screens/Voz/room/SigRoomScreen'), 'SigRoomScreen'),
  Schedule: late(() => import('@/screens/Schedule/ScheduleScreen'), 'ScheduleScreen'),
  VideoFeed: late(() => import('@/screens/VideoFeed/VideoFeed'), 'VideoFeed'),
  VideoEditor: late(() => import('@/screens/VideoEditor/VideoEditorScreen'), 'VideoEditorScreen'),
  VideoCover: late(
    () => import('@/screens/VideoCover/VideoCoverSelectScreen'),
    'VideoCoverSelectScreen',
  ),
  StitchTrim: late(() => import('@/screens/Stitch/StitchTrimScreen'), 'StitchTrimScreen'),
  StoryCamera: late(() => import('@/screens/StoryCamera/StoryCameraScreen'), 'StoryCameraScreen'),
  MyAvailability: late(
    () => import('@/screens/MyAvailability/MyAvailabilityScreen'),
    'MyAvailabilityScreen',
  ),
  SellerOnboardingV2: late(
    () => import('@/screens/SellerOnboarding/SellerOnboardingScreen'),
    'SellerOnboardingScreen',
  ),
  ShopHome: late(() => import('@/screens/ShopHome/ShopRoot'), 'ShopRoot'),
  ProductsHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  BookingsHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  MoneyHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  StorefrontLook: late(
    () => import('@/screens/StorefrontLook/StorefrontLookScreen'),
    'StorefrontLookScreen',
  ),
  BuildStorefront: late(
    () => import('@/screens/BuildStorefront/BuildStorefrontScreen'),
    'BuildStorefrontScreen',
  ),
  ScheduledPosts: late(
    () => import('@/screens/ScheduledPosts/ScheduledPostsScreen'),
    'ScheduledPostsScreen',
  ),
  ContentCalendar: late(
    () => import('@/screens/ScheduledPosts/ContentCalendarScreen'),
    'ContentCalendarScreen',
  ),
  BroadcastChannels: late(
    () => import('@/screens/BroadcastChannels/BroadcastChannelsScreen'),
    'BroadcastChannelsScreen',
  ),
  BroadcastChannel: late(
    () => import('@/screens/BroadcastChannels/BroadcastChannelScreen'),
    'BroadcastChannelScreen',
  ),
  VerificationRequest: late(
    () => import('@/screens/VerificationRequest/VerificationRequestScreen'),
    'VerificationRequestScreen',
  ),
  VerificationStatus: late(
    () => import('@/screens/VerificationRequest/VerificationStatusScreen'),
    'VerificationStatusScreen',
  ),
  BadgeRequests: late(
    () => import('@/screens/VerificationRequest/BadgeRequestsScreen'),
    'BadgeRequestsScreen',
  ),
  Distribution: late(
    () => import('@/screens/Distribution/DistributionScreen'),
    'DistributionScreen',
  ),
  StoreSettingsHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  ProductReviews: late(
    () => import('@/screens/ProductReviews/ProductReviewsScreen'),
    'ProductReviewsScreen',
  ),
  InventoryLevels: late(
    () => import('@/screens/Stock/InventoryLevelsScreen'),
    'InventoryLevelsScreen',
  ),
  InventoryLocations: late(
    () => import('@/screens/Stock/InventoryLocationsScreen'),
    'InventoryLocationsScreen',
  ),
  CustomerDetail: late(
    () => import('@/screens/Customers/CustomerDetailScreen'),
    'CustomerDetailScreen',
  ),
  AffiliateEarnings: late(
    () => import('@/screens/Affiliates/AffiliateEarningsScreen'),
    'AffiliateEarningsScreen',
  ),
  AffiliateMarketplace: late(
    () => import('@/screens/Affiliates/AffiliateMarketplaceScreen'),
    'AffiliateMarketplaceScreen',
  ),
  KitchenOrders: late(() => import('@/screens/Kitchen/KitchenScreen'), 'KitchenScreen'),
  MenuRoom: late(() => import('@/screens/Menu/MenuScreen'), 'MenuScreen'),
  ShippingZones: late(
    () => import('@/screens/ShippingZones/ShippingZonesScreen'),
    'ShippingZonesScreen',
  ),
  CollectionDetail: late(
    () => import('@/screens/Collections/CollectionDetailScreen'),
    'CollectionDetailScreen',
  ),
  WebLink: late(() => import('./main-navigator/WebLinkScreen'), 'WebLinkScreen'),
  Gallery: late(() => import('@/screens/Gallery/StorybookScreen'), 'StorybookScreen'),
  DebugMod: late(() => import('@/screens/Moderation/debug/DebugModScreen'), 'DebugModScreen'),
  RouteList: late(() => import('./main-navigator/RouteListScreen'), 'RouteListScreen'),
}

/**
 * Made once, at module level, so that all unlisted routes share one component; made inside
 * screenOf, it would be a new component type at each call, and React would mount the page afresh.
 * For a name without a key, hasScreen gives false and screenOf falls back to this. The two test
 * different things: hasScreen looks for the key, screenOf for a value, so a key set to undefined
 * would count as a screen and still open this page. The cast in screenOf promises a preload method
 * that the table's own type does not demand, so whatever is put in the table, PANE_SCREENS
 * included, must carry one.
 */
const ComingScreen = late(() => import('./main-navigator/ComingScreen'), 'ComingScreen')

/** The route's screen is there, and not only a page that tells what it is for. */
export const hasScreen = (name: RouteName) => Object.hasOwn(SCREENS, name)

/** What each route opens, whatever parameters it takes. */
export const screenOf = (name: RouteName) =>
  (SCREENS[name] ?? ComingScreen) as ComponentType<unknown> & {preload(): Promise<unknown>}
