/*
 * Maps a route's name to the component that draws it, and gives the rest of the app one lookup,
 * screenOf, to reach that map. An entry written out here hands late a function that loads a
 * module, and the name of the export to take from it, so building the table does not by itself
 * import those screens. Several routes may share one module and differ in the export, as the likes
 * and reposts of a post do, or share both, as the hubs do with RoomHub. PANE_SCREENS is spread in
 * near the top: a key written below it wins over the same key in the spread, and a key above it
 * loses. screenOf reads the table, falls back to a common page when a route has no entry, and
 * drops the parameter types that the table keeps for each name.
 */
import type {ComponentType} from 'react'
import {late} from '@/components/late'
import {PANE_SCREENS} from '@/screens/studio/StudioWorkspace/pane/screens'
import type {ScreenProps} from '@/state/shell/navigation/params'
import type {RouteName} from '@/state/shell/routes/table'

/**
 * This is a type alone and is erased when compiled, so it loads nothing. It is needed because
 * require tells the compiler nothing about the module's exports; the annotation on the loader of
 * Today puts them back. The path stands both here and in that require, and the two must change
 * together, or the types describe another module than the one that runs. That loader is async so
 * that late gets a promise from it as from the import() loaders, and a require that throws becomes
 * a rejected promise instead of an error thrown at the caller.
 */
type Today = typeof import('@/screens/studio/Today/TodayRoot')

/** The screen of each route. One that is not listed opens a page that tells what it is for. */
const SCREENS: {[Name in RouteName]?: ComponentType<ScreenProps<Name>> | ComponentType} = {
  AskMirvak: late(() => import('@/screens/assistant/ask/AskScreen'), 'AskScreen'),
  VornActivity: late(
    () => import('./assistant/pages/VornActivityRedirect'),
    'VornActivityRedirect',
  ),
  ...PANE_SCREENS,
  StudioWorkspace: late(
    () => import('@/screens/studio/StudioWorkspace/StudioWorkspaceScreen'),
    'StudioWorkspaceScreen',
  ),
  // Whoever is signed in begins here: it lies in the start's own file, and still runs when it is first shown.
  Today: late(async (): Promise<Today> => require('@/screens/studio/Today/TodayRoot'), 'TodayRoot'),
  Home: late(() => import('@/screens/home/HomeScreen'), 'HomeScreen'),
  Start: late(() => import('@/screens/home/HomeScreen'), 'StartScreen'),
  Watch: late(() => import('@/screens/home/watch/WatchStage'), 'WatchScreen'),
  PostThread: late(() => import('@/screens/posts/PostThread/PostThreadScreen'), 'PostThreadScreen'),
  PostLikedBy: late(
    () => import('@/screens/posts/PostPeople/PostPeopleScreen'),
    'PostLikedByScreen',
  ),
  PostRepostedBy: late(
    () => import('@/screens/posts/PostPeople/PostPeopleScreen'),
    'PostRepostedByScreen',
  ),
  PostQuotes: late(() => import('@/screens/posts/PostPeople/PostPeopleScreen'), 'PostQuotesScreen'),
  Bookmarks: late(() => import('@/screens/posts/Bookmarks/BookmarksScreen'), 'BookmarksScreen'),
  Feeds: late(() => import('@/screens/feeds/Feeds/FeedsScreen'), 'FeedsScreen'),
  SavedFeeds: late(() => import('@/screens/feeds/SavedFeeds/SavedFeeds'), 'SavedFeeds'),
  Profile: late(() => import('@/screens/people/Profile/ProfileScreen'), 'ProfileScreen'),
  ProfileViewers: late(
    () => import('@/screens/people/ProfileViewers/ProfileViewersScreen'),
    'ProfileViewersScreen',
  ),
  ProfileFeed: late(
    () => import('@/screens/feeds/ProfileFeed/ProfileFeedScreen'),
    'ProfileFeedScreen',
  ),
  ProfileFeedLikedBy: late(
    () => import('@/screens/feeds/ProfileFeed/liked-by'),
    'ProfileFeedLikedByScreen',
  ),
  ProfileLabelerLikedBy: late(
    () => import('@/screens/feeds/ProfileFeed/liked-by'),
    'ProfileLabelerLikedByScreen',
  ),
  StoryViewer: late(
    () => import('@/screens/stories/StoryViewer/StoryViewerScreen'),
    'StoryViewerScreen',
  ),
  Playlists: late(() => import('@/screens/videos/Playlists/PlaylistsScreen'), 'PlaylistsScreen'),
  Library: late(
    () => import('@/screens/library/Library/home/LibraryMarketplace'),
    'LibraryMarketplace',
  ),
  LibraryBrowse: late(
    () => import('@/screens/library/Library/browse/LibraryBrowseScreen'),
    'LibraryBrowseScreen',
  ),
  LibraryTopic: late(
    () => import('@/screens/library/Library/topic/LibraryTopicScreen'),
    'LibraryTopicScreen',
  ),
  LibraryAuthor: late(
    () => import('@/screens/library/Library/author/LibraryAuthorScreen'),
    'LibraryAuthorScreen',
  ),
  LibraryListen: late(() => import('@/screens/library/Library/listen/ListenPage'), 'ListenPage'),
  LibraryDocument: late(
    () => import('@/screens/library/LibraryDocument/LibraryDocumentScreen'),
    'LibraryDocumentScreen',
  ),
  LibrarySaved: late(
    () => import('@/screens/library/Library/saved/LibrarySavedScreen'),
    'LibrarySavedScreen',
  ),
  LibraryProfile: late(
    () => import('@/screens/library/Library/profile/LibraryProfileScreen'),
    'LibraryProfileScreen',
  ),
  CreatorAnalytics: late(
    () => import('@/screens/studio/Analytics/CreatorAnalyticsScreen'),
    'CreatorAnalyticsScreen',
  ),
  StudioHome: late(
    () => import('@/screens/studio/StudioHome/StudioHomeScreen'),
    'StudioHomeScreen',
  ),
  AddTeamMember: late(() => import('@/screens/team/AddTeamMemberScreen'), 'AddTeamMemberScreen'),
  Basket: late(() => import('@/screens/orders/Basket/BasketScreen'), 'BasketScreen'),
  ProductDetail: late(
    () => import('@/screens/shop/Product/ProductDetailScreen'),
    'ProductDetailScreen',
  ),
  Checkout: late(() => import('@/screens/orders/Checkout/CheckoutScreen'), 'CheckoutScreen'),
  Orders: late(() => import('@/screens/orders/Orders/OrdersRoot'), 'OrdersRoot'),
  OrdersHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  SaleDetail: late(
    () => import('@/screens/orders/SaleDetail/SaleDetailScreen'),
    'SaleDetailScreen',
  ),
  OrderDetail: late(
    () => import('@/screens/orders/OrderDetail/OrderDetailScreen'),
    'OrderDetailScreen',
  ),
  Courier: late(() => import('@/screens/rides/Courier/CourierScreen'), 'CourierScreen'),
  Dispute: late(() => import('@/screens/orders/Dispute/DisputeScreen'), 'DisputeScreen'),
  OrderConfirmation: late(
    () => import('@/screens/orders/OrderConfirmation/OrderConfirmationScreen'),
    'OrderConfirmationScreen',
  ),
  Messages: late(() => import('@/screens/messages/inbox/MessagesScreen'), 'MessagesScreen'),
  MessagesInbox: late(
    () => import('@/screens/messages/requests/MessagesInboxScreen'),
    'MessagesInboxScreen',
  ),
  MessagesConversation: late(
    () => import('@/screens/messages/conversation/MessagesConversationScreen'),
    'MessagesConversationScreen',
  ),
  GroupConversation: late(
    () => import('@/screens/messages/groups/GroupConversationScreen'),
    'GroupConversationScreen',
  ),
  GroupDetails: late(
    () => import('@/screens/messages/groups/GroupDetailsScreen'),
    'GroupDetailsScreen',
  ),
  MessagesSettings: late(
    () => import('@/screens/messages/settings/MessagesSettingsScreen'),
    'MessagesSettingsScreen',
  ),
  FindContactsFlow: late(
    () => import('@/screens/people/FindContacts/FindContactsFlowScreen'),
    'FindContactsFlowScreen',
  ),
  FindContactsSettings: late(
    () => import('@/screens/people/FindContacts/FindContactsSettingsScreen'),
    'FindContactsSettingsScreen',
  ),
  Moderation: late(() => import('@/screens/moderation/ModerationScreen'), 'ModerationScreen'),
  ModerationMutedAccounts: late(
    () => import('@/screens/moderation/account-lists'),
    'ModerationMutedAccounts',
  ),
  ModerationBlockedAccounts: late(
    () => import('@/screens/moderation/account-lists'),
    'ModerationBlockedAccounts',
  ),
  ProfileFollowers: late(
    () => import('@/screens/people/ProfileFollows/ProfileFollowsScreens'),
    'ProfileFollowersScreen',
  ),
  ProfileFollows: late(
    () => import('@/screens/people/ProfileFollows/ProfileFollowsScreens'),
    'ProfileFollowsScreen',
  ),
  ProfileKnownFollowers: late(
    () => import('@/screens/people/ProfileFollows/ProfileFollowsScreens'),
    'ProfileKnownFollowersScreen',
  ),
  ProfileList: late(
    () => import('@/screens/lists/ProfileList/ProfileListScreen'),
    'ProfileListScreen',
  ),
  Lists: late(() => import('@/screens/lists/Lists/ListsScreen'), 'ListsScreen'),
  CloseFriends: late(
    () => import('@/screens/people/CloseFriends/CloseFriendsScreen'),
    'CloseFriendsScreen',
  ),
  StarterPack: late(
    () => import('@/screens/starter-packs/StarterPack/StarterPackScreen'),
    'StarterPackScreen',
  ),
  StarterPackShort: late(
    () => import('@/screens/starter-packs/StarterPack/StarterPackScreen'),
    'StarterPackScreenShort',
  ),
  StarterPackWizard: late(
    () => import('@/screens/starter-packs/StarterPackWizard/Wizard'),
    'Wizard',
  ),
  ModerationModlists: late(
    () => import('@/screens/lists/Lists/ModerationModlists'),
    'ModerationModlists',
  ),
  MyProfile: late(() => import('@/screens/people/You/YouScreen'), 'YouScreen'),
  Money: late(() => import('@/screens/money/Money/MoneyScreen'), 'MoneyScreen'),
  PayoutHistory: late(
    () => import('@/screens/money/PayoutHistory/PayoutHistoryScreen'),
    'PayoutHistoryScreen',
  ),
  MyPurchases: late(() => import('@/screens/orders/Purchases/PurchasesScreen'), 'PurchasesScreen'),
  MySubscriptions: late(
    () => import('@/screens/subscriptions/MySubscriptions/MySubscriptionsScreen'),
    'MySubscriptionsScreen',
  ),
  GettingPaid: late(() => import('@/screens/money/GettingPaid/GettingPaidPage'), 'GettingPaidPage'),
  PayCountry: late(() => import('@/screens/money/GettingPaid/PayCountryPage'), 'PayCountryPage'),
  PayoutDetails: late(
    () => import('@/screens/money/GettingPaid/PayoutDetailsPage'),
    'PayoutDetailsPage',
  ),
  IdentityVerification: late(
    () => import('@/screens/money/IdentityVerification/IdentityVerificationScreen'),
    'IdentityVerificationScreen',
  ),
  ManualPayout: late(
    () => import('@/screens/money/ManualPayout/ManualPayoutScreen'),
    'ManualPayoutScreen',
  ),
  Wallet: late(() => import('@/screens/money/Wallet/WalletScreen'), 'WalletScreen'),
  MirvakPay: late(() => import('@/screens/money/MirvakPay/MirvakPayScreen'), 'MirvakPayScreen'),
  MyBookingDetail: late(
    () => import('@/screens/bookings/MyBooking/MyBookingDetailScreen'),
    'MyBookingDetailScreen',
  ),
  ServiceDetail: late(
    () => import('@/screens/bookings/Service/ServiceDetailScreen'),
    'ServiceDetailScreen',
  ),
  BookService: late(
    () => import('@/screens/bookings/BookService/BookServiceScreen'),
    'BookServiceScreen',
  ),
  BookingProfile: late(
    () => import('@/screens/bookings/BookingProfile/BookingProfileScreen'),
    'BookingProfileScreen',
  ),
  MyQuotes: late(() => import('@/screens/quotes/MyQuotes/MyQuotesScreen'), 'MyQuotesScreen'),
  SavedAddresses: late(
    () => import('@/screens/orders/SavedAddresses/SavedAddressesScreen'),
    'SavedAddressesScreen',
  ),
  EditProduct: late(
    () => import('@/screens/shop/ListingEditor/ListingEditorScreen'),
    'ListingEditorScreen',
  ),
  EditService: late(
    () => import('@/screens/bookings/ServiceEditor/EditServiceScreen'),
    'EditServiceScreen',
  ),
  SellerQuotes: late(
    () => import('@/screens/quotes/SellerQuotes/SellerQuoteRequestsScreen'),
    'SellerQuoteRequestsScreen',
  ),
  Market: late(() => import('@/screens/shop/Market/MarketScreen'), 'MarketScreen'),
  Shop: late(() => import('@/screens/shop/Shop/ShopScreen'), 'ShopScreen'),
  Store: late(() => import('@/screens/shop/Store/StoreScreen'), 'StoreScreen'),
  StoreByHandle: late(
    () => import('@/screens/shop/Store/StoreByHandleScreen'),
    'StoreByHandleScreen',
  ),
  Notifications: late(
    () => import('@/screens/notifications/NotificationsScreen'),
    'NotificationsScreen',
  ),
  NotificationsActivityList: late(
    () => import('@/screens/notifications/NotificationsActivityListScreen'),
    'NotificationsActivityListScreen',
  ),
  Settings: late(() => import('@/screens/settings/root/SettingsScreen'), 'SettingsScreen'),
  NotificationSettings: late(
    () => import('@/screens/settings/notifications/NotificationSettingsScreen'),
    'NotificationSettingsScreen',
  ),
  LegacyNotificationSettings: late(
    () => import('@/screens/settings/notifications/LegacyNotificationSettingsScreen'),
    'LegacyNotificationSettingsScreen',
  ),
  ActivityNotificationSettings: late(
    () => import('@/screens/settings/notifications/ActivityNotificationSettingsScreen'),
    'ActivityNotificationSettingsScreen',
  ),
  ReplyNotificationSettings: late(
    () => import('@/screens/settings/notifications/type-pages'),
    'ReplyNotificationSettingsScreen',
  ),
  MentionNotificationSettings: late(
    () => import('@/screens/settings/notifications/type-pages'),
    'MentionNotificationSettingsScreen',
  ),
  QuoteNotificationSettings: late(
    () => import('@/screens/settings/notifications/type-pages'),
    'QuoteNotificationSettingsScreen',
  ),
  LikeNotificationSettings: late(
    () => import('@/screens/settings/notifications/type-pages'),
    'LikeNotificationSettingsScreen',
  ),
  RepostNotificationSettings: late(
    () => import('@/screens/settings/notifications/type-pages'),
    'RepostNotificationSettingsScreen',
  ),
  NewFollowerNotificationSettings: late(
    () => import('@/screens/settings/notifications/type-pages'),
    'NewFollowerNotificationSettingsScreen',
  ),
  LikesOnRepostsNotificationSettings: late(
    () => import('@/screens/settings/notifications/type-pages'),
    'LikesOnRepostsNotificationSettingsScreen',
  ),
  RepostsOnRepostsNotificationSettings: late(
    () => import('@/screens/settings/notifications/type-pages'),
    'RepostsOnRepostsNotificationSettingsScreen',
  ),
  MiscellaneousNotificationSettings: late(
    () => import('@/screens/settings/notifications/type-pages'),
    'MiscellaneousNotificationSettingsScreen',
  ),
  AppearanceSettings: late(
    () => import('@/screens/settings/appearance/AppearanceSettingsScreen'),
    'AppearanceSettingsScreen',
  ),
  AccessibilitySettings: late(
    () => import('@/screens/settings/appearance/AccessibilitySettingsScreen'),
    'AccessibilitySettingsScreen',
  ),
  LanguageSettings: late(
    () => import('@/screens/settings/language/LanguageSettingsScreen'),
    'LanguageSettingsScreen',
  ),
  ContentSettings: late(
    () => import('@/screens/settings/content/ContentSettingsScreen'),
    'ContentSettingsScreen',
  ),
  FollowingFeedSettings: late(
    () => import('@/screens/settings/content/FollowingFeedSettingsScreen'),
    'FollowingFeedSettingsScreen',
  ),
  ThreadSettings: late(
    () => import('@/screens/settings/content/ThreadSettingsScreen'),
    'ThreadSettingsScreen',
  ),
  ExternalEmbedsSettings: late(
    () => import('@/screens/settings/content/ExternalEmbedsSettingsScreen'),
    'ExternalEmbedsSettingsScreen',
  ),
  AccountSettings: late(
    () => import('@/screens/settings/account/AccountSettingsScreen'),
    'AccountSettingsScreen',
  ),
  PrivacySettings: late(
    () => import('@/screens/settings/privacy/PrivacySettingsScreen'),
    'PrivacySettingsScreen',
  ),
  PostInteractionSettings: late(
    () => import('@/screens/settings/privacy/PostInteractionSettingsScreen'),
    'PostInteractionSettingsScreen',
  ),
  AppPasswords: late(
    () => import('@/screens/settings/app-passwords/AppPasswordsScreen'),
    'AppPasswordsScreen',
  ),
  InterestsSettings: late(
    () => import('@/screens/settings/interests/InterestsSettingsScreen'),
    'InterestsSettingsScreen',
  ),
  AppIconSettings: late(
    () => import('@/screens/settings/app-icon/AppIconSettingsScreen'),
    'AppIconSettingsScreen',
  ),
  HelpAndSupportSettings: late(
    () => import('@/screens/settings/help/HelpAndSupportSettingsScreen'),
    'HelpAndSupportSettingsScreen',
  ),
  AboutSettings: late(
    () => import('@/screens/settings/about/AboutSettingsScreen'),
    'AboutSettingsScreen',
  ),
  Search: late(() => import('@/screens/search/Search/SearchScreen'), 'SearchScreen'),
  ProfileSearch: late(() => import('@/screens/search/Search/SearchScreen'), 'ProfileSearchScreen'),
  Topic: late(() => import('@/screens/search/Topic/TopicScreen'), 'default'),
  MirvakSearchResults: late(
    () => import('@/screens/search/SearchResults/MirvakSearchResultsScreen'),
    'MirvakSearchResultsScreen',
  ),
  LiveViewer: late(() => import('@/screens/live/LiveViewerScreen'), 'LiveViewerScreen'),
  LiveBroadcast: late(() => import('@/screens/live/LiveBroadcastScreen'), 'LiveBroadcastScreen'),
  Games: late(() => import('@/screens/games/GamesScreen'), 'GamesScreen'),
  GamerProfile: late(
    () => import('@/screens/games/player/GamerProfileScreen'),
    'GamerProfileScreen',
  ),
  GamesLeaderboard: late(
    () => import('@/screens/games/leaderboard/LeaderboardScreen'),
    'LeaderboardScreen',
  ),
  GamesStore: late(() => import('@/screens/games/store/GamesStoreScreen'), 'GamesStoreScreen'),
  Ronda: late(() => import('@/screens/ronda/RondaScreen'), 'RondaScreen'),
  Drellin: late(() => import('@/screens/drellin/DrellinScreen'), 'DrellinScreen'),
  Mariass: late(() => import('@/screens/mariass/MariassScreen'), 'MariassScreen'),
  Voz: late(() => import('@/screens/voz/SigScreen'), 'SigScreen'),
  SigTable: late(() => import('@/screens/voz/table/SigTableScreen'), 'SigTableScreen'),
  SigRoom: late(() => import('@/screens/voz/room/SigRoomScreen'), 'SigRoomScreen'),
  Schedule: late(() => import('@/screens/live/Schedule/ScheduleScreen'), 'ScheduleScreen'),
  VideoFeed: late(() => import('@/screens/videos/VideoFeed/VideoFeed'), 'VideoFeed'),
  VideoEditor: late(() => import('@/screens/video-editor/VideoEditorScreen'), 'VideoEditorScreen'),
  VideoCover: late(
    () => import('@/screens/video-editor/VideoCover/VideoCoverSelectScreen'),
    'VideoCoverSelectScreen',
  ),
  StitchTrim: late(
    () => import('@/screens/video-editor/Stitch/StitchTrimScreen'),
    'StitchTrimScreen',
  ),
  StoryCamera: late(
    () => import('@/screens/stories/StoryCamera/StoryCameraScreen'),
    'StoryCameraScreen',
  ),
  MyAvailability: late(
    () => import('@/screens/bookings/MyAvailability/MyAvailabilityScreen'),
    'MyAvailabilityScreen',
  ),
  SellerOnboardingV2: late(
    () => import('@/screens/business/SellerOnboarding/SellerOnboardingScreen'),
    'SellerOnboardingScreen',
  ),
  ShopHome: late(() => import('@/screens/shop/ShopHome/ShopRoot'), 'ShopRoot'),
  ProductsHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  BookingsHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  MoneyHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  StorefrontLook: late(
    () => import('@/screens/web-store/StorefrontLook/StorefrontLookScreen'),
    'StorefrontLookScreen',
  ),
  BuildStorefront: late(
    () => import('@/screens/web-store/BuildStorefront/BuildStorefrontScreen'),
    'BuildStorefrontScreen',
  ),
  ScheduledPosts: late(
    () => import('@/screens/composer/ScheduledPosts/ScheduledPostsScreen'),
    'ScheduledPostsScreen',
  ),
  ContentCalendar: late(
    () => import('@/screens/composer/ScheduledPosts/ContentCalendarScreen'),
    'ContentCalendarScreen',
  ),
  BroadcastChannels: late(
    () => import('@/screens/messages/BroadcastChannels/BroadcastChannelsScreen'),
    'BroadcastChannelsScreen',
  ),
  BroadcastChannel: late(
    () => import('@/screens/messages/BroadcastChannels/BroadcastChannelScreen'),
    'BroadcastChannelScreen',
  ),
  VerificationRequest: late(
    () => import('@/screens/people/VerificationRequest/VerificationRequestScreen'),
    'VerificationRequestScreen',
  ),
  VerificationStatus: late(
    () => import('@/screens/people/VerificationRequest/VerificationStatusScreen'),
    'VerificationStatusScreen',
  ),
  BadgeRequests: late(
    () => import('@/screens/people/VerificationRequest/BadgeRequestsScreen'),
    'BadgeRequestsScreen',
  ),
  Distribution: late(
    () => import('@/screens/distribution/DistributionScreen'),
    'DistributionScreen',
  ),
  StoreSettingsHub: late(() => import('./rooms/RoomHub'), 'RoomHub'),
  ProductReviews: late(
    () => import('@/screens/shop/ProductReviews/ProductReviewsScreen'),
    'ProductReviewsScreen',
  ),
  InventoryLevels: late(
    () => import('@/screens/shop/Stock/InventoryLevelsScreen'),
    'InventoryLevelsScreen',
  ),
  InventoryLocations: late(
    () => import('@/screens/shop/Stock/InventoryLocationsScreen'),
    'InventoryLocationsScreen',
  ),
  CustomerDetail: late(
    () => import('@/screens/orders/Customers/CustomerDetailScreen'),
    'CustomerDetailScreen',
  ),
  AffiliateEarnings: late(
    () => import('@/screens/shop/Affiliates/AffiliateEarningsScreen'),
    'AffiliateEarningsScreen',
  ),
  AffiliateMarketplace: late(
    () => import('@/screens/shop/Affiliates/AffiliateMarketplaceScreen'),
    'AffiliateMarketplaceScreen',
  ),
  KitchenOrders: late(() => import('@/screens/food/Kitchen/KitchenScreen'), 'KitchenScreen'),
  MenuRoom: late(() => import('@/screens/food/Menu/MenuScreen'), 'MenuScreen'),
  ShippingZones: late(
    () => import('@/screens/orders/ShippingZones/ShippingZonesScreen'),
    'ShippingZonesScreen',
  ),
  CollectionDetail: late(
    () => import('@/screens/shop/Collections/CollectionDetailScreen'),
    'CollectionDetailScreen',
  ),
  WebLink: late(() => import('./navigators/WebLinkScreen'), 'WebLinkScreen'),
  Gallery: late(() => import('@/screens/gallery/StorybookScreen'), 'StorybookScreen'),
  DebugMod: late(() => import('@/screens/moderation/debug/DebugModScreen'), 'DebugModScreen'),
  RouteList: late(() => import('./navigators/RouteListScreen'), 'RouteListScreen'),
}

/**
 * It stands in for a route without a key in SCREENS. The keys there are optional, so the compiler
 * does not complain when a route is added to the names and left out of the table: SCREENS[name] is
 * then undefined, and ?? picks this page. It is made once, at module level, because React treats a
 * new component as another type and would mount the page afresh if one were made in each call of
 * screenOf. The cast there promises a preload on whatever is returned, while the table's own type
 * does not ask for it, so an entry that is not made by late has to bring one.
 */
const ComingScreen = late(() => import('./navigators/ComingScreen'), 'ComingScreen')

/** What each route opens, whatever parameters it takes. */
export const screenOf = (name: RouteName) =>
  (SCREENS[name] ?? ComingScreen) as ComponentType<unknown> & {preload(): Promise<unknown>}
