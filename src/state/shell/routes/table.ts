import {msg} from '@lingui/core/macro'
import {IS_GAMES_APP} from '@/env'
import {OTHER_GAMES} from '@/env/games'
import {open, own, page, type Row} from './row'

type Invited = {did: string; convoId?: string}[]
type Named = {name: string}
type Kept = {name: string; rkey: string}
type Seller = {sellerDid: string; sellerHandle?: string; projectId?: string}
type Hub<Tab extends string> = {tab?: Tab; projectId?: string}

/** What the samples name is there in every sandbox; a post, a list and a pack get their keys when it starts. */
const LEA = 'did:plc:ma37z2usbfmasiuzlr4yvws7'
const YOUSSEF = 'did:plc:edkpxrpd7rm5nech7lmkflgn'
const CHAT = '54d9fbe0-8886-46b6-ab12-b716e87f3cd0'
const GROUP = '780bd6c1-0e89-4a79-ade6-bf933375d39d'
const FEED = {name: 'goodfeeds.mirvak.test', rkey: 'tables'}
const MADE_LATER = {name: 'amina.mirvak.test', rkey: '1'}

/** The first screens of the five tabs. */
const seats = {
  Today: own(msg`Today`),
  Orders: own(msg`Orders`, {tab: 'MessagesTab', path: '/orders'}),
  AskMirvak: page<{conversation?: string} | undefined>(msg`Ask`, {tab: 'AITab', path: '/ask'}),
  ShopHome: own<{projectId?: string} | undefined>(msg`Shop`, {
    tab: 'MarketTab',
    path: '/shop-home',
  }),
  MyProfile: page<{name: 'me'; hideBackButton: true} | undefined>(msg`You`, {
    tab: 'MyProfileTab',
    path: '/me',
  }),
}

const shell = {
  Home: page<{room?: string} | undefined>(msg`Home`, {path: ['/', '/home']}),
  NotFound: page(msg`Page not found`),
  WebLink: page<{url?: string} | undefined>(msg`Opening a page`, {
    path: '/web',
    sample: {url: 'https://mirvak.test/about'},
  }),
  Start: open<Kept>(msg`Starter pack`, {edition: 'older'}),
  Explore: page(msg`Explore`, {edition: 'older', path: '/explore'}),
}

const people = {
  Profile: page<Named & {hideBackButton?: boolean}>(msg`Profile`, {
    edition: 'both',
    path: '/profile/:name',
    sample: {name: 'youssef.mirvak.test'},
  }),
  ProfileViewers: own(msg`Who looked at your profile`, {tab: 'MyProfileTab'}),
  ProfileFollowers: page<Named>(msg`Followers`, {
    path: '/profile/:name/followers',
    sample: {name: 'amina.mirvak.test'},
  }),
  ProfileFollows: page<Named>(msg({message: 'Following', context: 'The people one follows'}), {
    path: '/profile/:name/follows',
    sample: {name: 'amina.mirvak.test'},
  }),
  ProfileKnownFollowers: page<Named>(msg`Followers you know`, {
    path: '/profile/:name/known-followers',
    sample: {name: 'youssef.mirvak.test'},
  }),
  ProfileSearch: page<Named & {q?: string; tab?: string}>(msg`Search posts`, {
    path: '/profile/:name/search',
    sample: {name: 'youssef.mirvak.test', q: 'tea'},
  }),
  ProfileLabelerLikedBy: page<Named>(msg`Liked by`, {
    path: '/profile/:name/labeler/liked-by',
    sample: {name: 'care.mirvak.test'},
  }),
  FindContactsFlow: own(msg`Find friends`, {tab: 'MyProfileTab'}),
  CloseFriends: own(msg`Close friends`, {tab: 'MyProfileTab'}),
}

const posts = {
  PostThread: page<Kept & {fromHome?: boolean}>(msg`Post`, {
    path: '/profile/:name/post/:rkey',
    sample: MADE_LATER,
  }),
  PostLikedBy: page<Kept>(msg`Liked by`, {
    path: '/profile/:name/post/:rkey/liked-by',
    sample: MADE_LATER,
  }),
  PostRepostedBy: page<Kept>(msg`Reposted by`, {
    path: '/profile/:name/post/:rkey/reposted-by',
    sample: MADE_LATER,
  }),
  PostQuotes: page<Kept>(msg`Quotes`, {
    path: '/profile/:name/post/:rkey/quotes',
    sample: MADE_LATER,
  }),
  Bookmarks: own(msg`Saved posts`, {path: '/saved'}),
}

const feeds = {
  Feeds: page(msg`Feeds`, {path: '/feeds'}),
  SavedFeeds: own(msg`Your feeds`, {path: '/feeds/saved'}),
  ProfileFeed: page<Kept & {feedCacheKey?: string}>(msg`Feed`, {
    path: '/profile/:name/feed/:rkey',
    sample: FEED,
  }),
  ProfileFeedLikedBy: page<Kept>(msg`Liked by`, {
    path: '/profile/:name/feed/:rkey/liked-by',
    sample: FEED,
  }),
  ProfileList: page<Kept>(msg`List`, {path: '/profile/:name/lists/:rkey', sample: MADE_LATER}),
  Lists: own(msg`Your lists`, {path: '/lists', tab: 'MyProfileTab'}),
  StarterPack: open<Kept & {new?: boolean}>(msg`Starter pack`, {
    path: ['/starter-pack/:name/:rkey', '/start/:name/:rkey'],
    sample: MADE_LATER,
  }),
  StarterPackShort: open<{code: string}>(msg`Starter pack`, {
    path: '/starter-pack-short/:code',
    sample: {code: '1234567'},
  }),
  StarterPackWizard: own<
    {fromDialog?: boolean; targetDid?: string; rkey?: string; onSuccess?: () => void} | undefined
  >(msg`Make a starter pack`),
}

const search = {
  Search: page<{q?: string; autoFocus?: boolean; tab?: string} | undefined>(msg`Search`, {
    path: '/search',
    sample: {q: 'tea'},
  }),
  MirvakSearchResults: page<{q: string}>(msg`Search results`, {
    path: '/results',
    sample: {q: 'tea'},
  }),
  Topic: page<{topic: string}>(msg`Topic`, {path: '/topic/:topic', sample: {topic: 'Rabat'}}),
}

const messages = {
  Messages: own<{pushToConversation?: string; filter?: string} | undefined>(msg`Messages`, {
    tab: 'MessagesTab',
    path: '/messages',
  }),
  MessagesInbox: own(msg`Message requests`, {tab: 'MessagesTab', path: '/messages/inbox'}),
  MessagesSettings: own(msg`Message settings`, {
    edition: 'both',
    tab: 'MessagesTab',
    path: '/messages/settings',
  }),
  MessagesConversation: own<{conversation: string; embed?: string}>(msg`Chat`, {
    edition: 'both',
    tab: 'MessagesTab',
    path: '/messages/:conversation',
    sample: {conversation: CHAT},
  }),
  GroupConversation: own<{conversation: string}>(msg`Group`, {
    edition: 'both',
    tab: 'MessagesTab',
    path: '/group-messages/:conversation',
    sample: {conversation: GROUP},
  }),
  GroupDetails: own<{conversation: string}>(msg`Group details`, {
    edition: 'both',
    tab: 'MessagesTab',
    sample: {conversation: GROUP},
  }),
  Notifications: own(msg`Notifications`, {tab: 'MessagesTab', path: '/notifications'}),
  NotificationsActivityList: own<{posts: string}>(msg`Activity`, {
    tab: 'MessagesTab',
    path: '/notifications/activity',
    sample: {posts: ''},
  }),
  VornActivity: own<{projectId?: string} | undefined>(msg`Assistant’s activity`, {
    tab: 'AITab',
    path: '/ask/activity',
  }),
}

const films = {
  Watch: page(msg`Watch`, {path: '/watch'}),
  VideoFeed: page<{
    type: string
    uris?: string[]
    posts?: object[]
    uri?: string
    sourceInterstitial?: string
    did?: string
    filter?: string
    initialPostUri?: string
    id?: string
    seriesName?: string
  }>(msg`Watch`, {sample: {type: 'feedgen'}}),
  VideoEditor: own<{
    sourceVideoUrl: string
    sourceDurationMs?: number
    mode?: string
    stitchSourceVideoUrl?: string
    stitchStartMs?: number
    stitchEndMs?: number
    stitchAuthorDid?: string
    stitchAuthorHandle?: string
    stitchMuteSource?: boolean
  }>(msg`Edit the video`, {full: true, sample: {sourceVideoUrl: ''}}),
  VideoCover: own(msg`Choose a cover`, {full: true}),
  StitchTrim: own<{postUri: string; videoUrl: string}>(msg`Choose a part`, {
    full: true,
    sample: {postUri: '', videoUrl: ''},
  }),
  StoryCamera: own<
    | {
        mode?: string
        composerText?: string
        serves?: 'catalog' | 'reply' | 'comment'
        soundId?: string
        soundTitle?: string
        soundAudioUrl?: string
        soundDurationMs?: number
        stitchSourcePostUri?: string
        stitchSourceVideoUrl?: string
        stitchSourceLocalPath?: string
        stitchSourceThumbnail?: string
        stitchStartMs?: number
        stitchEndMs?: number
        stitchAuthorDid?: string
        stitchAuthorHandle?: string
        stitchAuthorName?: string
        stitchAuthorAvatar?: string
        stitchMuteSource?: boolean
        stitchSourcePost?: object
      }
    | undefined
  >(msg`Camera`, {full: true}),
  StoryViewer: own<{authorDid: string; fromTray?: boolean}>(msg`Story`, {
    full: true,
    sample: {authorDid: YOUSSEF},
  }),
  Playlists: own(msg`Playlists`, {path: '/playlists', tab: 'MyProfileTab'}),
  LiveViewer: own<{
    streamId: string
    roomId?: string
    title?: string
    broadcasterDid?: string
    type?: string
    startedAt?: string
  }>(msg`Live`, {
    edition: 'both',
    full: true,
    path: '/live/:streamId',
    sample: {streamId: 'stream-khadija'},
  }),
  LiveBroadcast: own<
    | {game?: string; inviteTo?: Invited; title?: string; at?: number | string; planId?: string}
    | undefined
  >(msg`Go live`, {edition: 'both', full: true}),
}

const buying = {
  /** `search`: with the field ready to be typed into. */
  Shop: page<{search?: boolean} | undefined>(msg`Marketplace`, {path: '/shop'}),
  Market: page(msg`Market`, {path: '/market'}),
  ProductDetail: open<{
    productId: string
    source?: string
    fromGrid?: boolean
    attributionUri?: string
    attributionType?: string
  }>(msg`Product`, {path: '/product/:productId', sample: {productId: 'safi-dish'}}),
  ServiceDetail: open<{serviceId: string; source?: string; fromGrid?: boolean}>(msg`Service`, {
    path: '/service/:serviceId',
    sample: {serviceId: 'pastry-class'},
  }),
  Store: open<{sellerDid: string}>(msg`Store`, {sample: {sellerDid: YOUSSEF}}),
  StoreByHandle: open<{handle: string}>(msg`Store`, {
    path: '/store/:handle',
    sample: {handle: 'youssef.mirvak.test'},
  }),
  Basket: own(msg`Basket`, {path: '/basket'}),
  Checkout: own<{attributionSource?: string} | undefined>(msg`Checkout`),
  OrderConfirmation: own<{
    orderIds: string[]
    total: number
    currency: string
    paymentMethod: 'cod' | 'stripe'
    itemCount: number
    /** How many of them are files. */
    fileCount?: number
    /** How many of them their buyer fetches, and from whom. */
    fetchedCount?: number
    fetchedFrom?: Seller[]
    /** One sum for each currency, where there are several. */
    totals?: {amount: number; currency: string}[]
  }>(msg`Thank you`, {
    sample: {
      orderIds: ['order-3'],
      total: 280,
      currency: 'MAD',
      paymentMethod: 'cod',
      itemCount: 1,
    },
  }),
  OrderDetail: own<{orderId: string}>(msg`Order`, {
    tab: 'MessagesTab',
    path: '/orders/:orderId',
    sample: {orderId: 'order-8'},
  }),
  MyPurchases: own<{tab?: string} | undefined>(msg`Your purchases`, {path: '/purchases'}),
  MySubscriptions: own(msg`Your subscriptions`, {path: '/subscriptions'}),
  SavedAddresses: own(msg`Your addresses`, {tab: 'MyProfileTab'}),
  Courier: own(msg`Courier`),
}

const bookings = {
  BookService: open<{serviceId: string; date?: string}>(
    msg({message: 'Book', context: 'To reserve a time'}),
    {
      path: '/service/:serviceId/book',
      sample: {serviceId: 'pastry-class'},
    },
  ),
  BookingProfile: open<Named>(msg({message: 'Book', context: 'To reserve a time'}), {
    path: '/book/:name',
    sample: {name: 'karim.mirvak.test'},
  }),
  MyBookingDetail: own<{bookingId: string}>(msg`Booking`, {
    tab: 'MessagesTab',
    path: '/bookings/:bookingId',
    sample: {bookingId: 'booking-pastry'},
  }),
  MyQuotes: own<{id?: string} | undefined>(msg`Your quotes`, {tab: 'MessagesTab', path: '/quotes'}),
  SellerQuotes: own(msg`Quotes to answer`, {tab: 'MessagesTab'}),
}

const sales = {
  SaleDetail: own<{orderId: string; bookingId?: string}>(msg`Sale`, {
    tab: 'MessagesTab',
    sample: {orderId: 'sale-9'},
  }),
  OrdersHub: own<Hub<'all'> | undefined>(msg`Orders`, {tab: 'MarketTab'}),
  OrdersCommand: own(msg`Order desk`, {tab: 'MarketTab'}),
  DraftOrders: own(msg`Draft orders`, {tab: 'MarketTab'}),
  ReturnsManagement: own<{sellerDid?: string} | undefined>(msg`Returns`, {tab: 'MarketTab'}),
  Dispute: own<{orderId: string; disputeId?: string}>(msg`Dispute`, {
    tab: 'MarketTab',
    sample: {orderId: 'sale-12'},
  }),
  KitchenOrders: own(msg`Kitchen`, {tab: 'MarketTab'}),
  Sales: own(msg`Sales`, {tab: 'MarketTab'}),
  Wallet: own(msg`Wallet`, {tab: 'MyProfileTab', path: '/wallet'}),
  Money: own(msg`Money`, {tab: 'MarketTab'}),
  MoneyHub: own<Hub<'overview'> | undefined>(msg`Money`, {tab: 'MarketTab'}),
  MirvakPay: own(msg`Mirvak Pay`, {tab: 'MyProfileTab'}),
  PayoutHistory: own(msg`Payouts`, {tab: 'MarketTab'}),
  GettingPaid: own(msg`Getting paid`, {tab: 'MarketTab'}),
  PayCountry: own(msg`Your country`, {tab: 'MarketTab'}),
  PayoutDetails: own(msg`Where your money goes`, {tab: 'MarketTab'}),
  IdentityVerification: own(msg`Confirm who you are`, {tab: 'MarketTab'}),
  ManualPayout: own(msg`Pay out by hand`, {tab: 'MarketTab', internal: true}),
  AffiliateEarnings: own(msg`Your commissions`, {tab: 'MarketTab'}),
  AffiliateApplications: own(msg`Partners`, {tab: 'MarketTab'}),
  AffiliateMarketplace: own(msg`Earn by sharing`, {tab: 'MarketTab'}),
}

const catalogue = {
  ProductsHub: own<Hub<'products' | 'services'> | undefined>(msg`Catalogue`, {tab: 'MarketTab'}),
  Products: own(msg`Products`, {tab: 'MarketTab'}),
  EditProduct: own<{productId: string; projectId?: string}>(msg`Edit product`, {
    tab: 'MarketTab',
    sample: {productId: 'tea-bowl'},
  }),
  EditService: own<{serviceId: string}>(msg`Edit service`, {
    tab: 'MarketTab',
    sample: {serviceId: 'wheel'},
  }),
  ProductReviews: own<{productId: string}>(msg`Reviews`, {
    tab: 'MarketTab',
    sample: {productId: 'tea-bowl'},
  }),
  Inventory: own(msg`Stock`, {tab: 'MarketTab'}),
  InventoryLevels: own<{productId: string; variantId?: string}>(msg`Stock levels`, {
    tab: 'MarketTab',
    sample: {productId: 'tea-bowl'},
  }),
  InventoryLocations: own(msg`Where your stock is`, {tab: 'MarketTab'}),
  ManageCollections: own(msg`Collections`, {tab: 'MarketTab'}),
  CollectionDetail: own<{collectionId: string}>(msg`Collection`, {
    tab: 'MarketTab',
    sample: {collectionId: 'collection-amina-1'},
  }),
  Discounts: own(msg`Discounts`, {tab: 'MarketTab'}),
  MenuRoom: own(msg`Menu`, {tab: 'MarketTab'}),
  BookingsHub: own<Hub<'calendar' | 'bookings' | 'hours'> | undefined>(msg`Bookings`, {
    tab: 'MarketTab',
  }),
  MyAvailability: own(msg`Your hours`, {tab: 'MarketTab'}),
}

const business = {
  StudioHome: own(msg`Studio`, {tab: 'MarketTab'}),
  StudioWorkspace: own<
    | {
        projectId?: string
        openVorn?: boolean
        vornPrefill?: string
        vornContext?: object
        vornNonce?: number
      }
    | undefined
  >(msg`Studio`, {tab: 'MarketTab'}),
  SellerOnboardingV2: own<{entrySource?: string} | undefined>(msg`Open your shop`, {
    tab: 'MarketTab',
    path: '/sell',
    full: true,
  }),
  EntityList: own<{schemaKey: string}>(msg`Records`, {
    tab: 'MarketTab',
    sample: {schemaKey: 'customer'},
  }),
  Customers: own(msg`Customers`, {tab: 'MarketTab'}),
  CustomerDetail: own<{customerId: string}>(msg`Customer`, {
    tab: 'MarketTab',
    sample: {customerId: LEA},
  }),
  TeamRoom: own(msg`Team`, {tab: 'MarketTab'}),
  AddTeamMember: own<{resourceId?: string; withoutAccount?: boolean} | undefined>(
    msg`Add to the team`,
    {tab: 'MarketTab'},
  ),
  Analytics: own(msg`Figures`, {tab: 'MarketTab'}),
  CreatorAnalytics: own(msg`Your audience`, {tab: 'MarketTab'}),
  ContentAttribution: own(msg`What sells`, {tab: 'MarketTab'}),
  /** `hostDid`: only this host’s lives. */
  Schedule: own<{title?: string; hostDid?: string} | undefined>(msg`Schedule`, {tab: 'MarketTab'}),
  ScheduledPosts: own(msg`Planned posts`, {tab: 'MarketTab'}),
  ContentCalendar: own(msg`Calendar`, {tab: 'MarketTab'}),
  BroadcastChannels: own(msg`Channels`, {tab: 'MarketTab'}),
  BroadcastChannel: own<{channelId: string}>(msg`Channel`, {
    tab: 'MarketTab',
    path: '/channel/:channelId',
    sample: {channelId: 'channel-youssef'},
  }),
}

const storefront = {
  StoreSettings: own(msg`Shop settings`, {tab: 'MarketTab'}),
  StoreSettingsHub: own<Hub<'store' | 'delivery'> | undefined>(msg`Shop settings`, {
    tab: 'MarketTab',
  }),
  ShippingZones: own(msg`Delivery`, {tab: 'MarketTab'}),
  BuildStorefront: own(msg`Build your storefront`, {tab: 'MarketTab'}),
  StorefrontAnalytics: own(msg`Storefront figures`, {tab: 'MarketTab'}),
  StorefrontThemes: own(msg`Storefront looks`, {tab: 'MarketTab'}),
  StorefrontBuilder: own<{projectId?: string; page?: string} | undefined>(msg`Storefront`, {
    tab: 'MarketTab',
  }),
  StorefrontWindow: own<{projectId?: string} | undefined>(msg`Shop window`, {tab: 'MarketTab'}),
  StorefrontLook: own<{themeId: string}>(msg`Look of the store`, {
    tab: 'MarketTab',
    sample: {themeId: 'theme-amina'},
  }),
  StorefrontDomains: own(msg`Web address`, {tab: 'MarketTab'}),
  VerificationRequest: own(msg`Ask for the badge`, {tab: 'MarketTab'}),
  VerificationStatus: own(msg`Badge`, {tab: 'MarketTab'}),
  BadgeRequests: own(msg`Requests for the badge`, {tab: 'MarketTab', internal: true}),
  Distribution: own(msg`Distribution`, {tab: 'MyProfileTab', full: true}),
}

const library = {
  Library: page(msg`Library`, {path: '/library'}),
  LibraryBrowse: page(msg`Browse books`, {path: '/library/browse'}),
  LibraryTopic: page<{slug: string}>(msg`Books`, {
    path: '/library/topic/:slug',
    sample: {slug: 'craft'},
  }),
  LibraryAuthor: page<{slug: string}>(msg`Author`, {
    path: '/library/author/:slug',
    sample: {slug: 'omar-tazi'},
  }),
  LibraryListen: page<{quote?: string} | undefined>(msg`Listen`, {
    path: '/library/listen',
    full: true,
  }),
  LibraryDocument: page<{slug: string}>(msg`Book`, {
    path: '/library/book/:slug',
    sample: {slug: 'kiln'},
  }),
  LibrarySaved: own(msg`Your shelf`, {path: '/library/saved'}),
  LibraryProfile: own(msg`Your reading`, {path: '/library/me'}),
}

const settings = {
  Settings: own(msg`Settings`, {tab: 'MyProfileTab', path: '/settings'}),
  AccountSettings: own(msg`Account`, {tab: 'MyProfileTab', path: '/settings/account'}),
  PrivacySettings: own(msg`Privacy and security`, {tab: 'MyProfileTab', path: '/settings/privacy'}),
  AppPasswords: own(msg`App passwords`, {tab: 'MyProfileTab', path: '/settings/app-passwords'}),
  AppearanceSettings: own(msg`Appearance`, {tab: 'MyProfileTab', path: '/settings/appearance'}),
  AppIconSettings: own(msg`App icon`, {tab: 'MyProfileTab', path: '/settings/app-icon'}),
  LanguageSettings: own(msg`Languages`, {tab: 'MyProfileTab', path: '/settings/language'}),
  AccessibilitySettings: own(msg`Accessibility`, {
    tab: 'MyProfileTab',
    path: '/settings/accessibility',
  }),
  ContentSettings: own(msg`What you read`, {tab: 'MyProfileTab', path: '/settings/content'}),
  ExternalEmbedsSettings: own(msg`Players from other sites`, {
    tab: 'MyProfileTab',
    path: '/settings/external-embeds',
  }),
  FollowingFeedSettings: own(msg`Following feed`, {
    tab: 'MyProfileTab',
    path: '/settings/following-feed',
  }),
  ThreadSettings: own(msg`Threads`, {tab: 'MyProfileTab', path: '/settings/threads'}),
  InterestsSettings: own(msg`Your interests`, {tab: 'MyProfileTab', path: '/settings/interests'}),
  PostInteractionSettings: own(msg`Who can join in`, {
    tab: 'MyProfileTab',
    path: '/settings/post-interactions',
  }),
  FindContactsSettings: own(msg`Contacts`, {tab: 'MyProfileTab', path: '/settings/contacts'}),
  HelpAndSupportSettings: own(msg`Help`, {tab: 'MyProfileTab', path: '/settings/help'}),
  AboutSettings: own(msg`About`, {tab: 'MyProfileTab', path: '/settings/about'}),
  NotificationSettings: own(msg`Notifications`, {
    tab: 'MyProfileTab',
    path: '/settings/notifications',
  }),
  LegacyNotificationSettings: own(msg`Notifications`, {
    tab: 'MyProfileTab',
    path: '/notifications/settings',
  }),
  ReplyNotificationSettings: own(msg`Replies`, {tab: 'MyProfileTab'}),
  MentionNotificationSettings: own(msg`Mentions`, {tab: 'MyProfileTab'}),
  QuoteNotificationSettings: own(msg`Quotes`, {tab: 'MyProfileTab'}),
  LikeNotificationSettings: own(msg`Likes`, {tab: 'MyProfileTab'}),
  RepostNotificationSettings: own(msg`Reposts`, {tab: 'MyProfileTab'}),
  NewFollowerNotificationSettings: own(msg`New followers`, {tab: 'MyProfileTab'}),
  LikesOnRepostsNotificationSettings: own(msg`Likes of your reposts`, {tab: 'MyProfileTab'}),
  RepostsOnRepostsNotificationSettings: own(msg`Reposts of your reposts`, {tab: 'MyProfileTab'}),
  ActivityNotificationSettings: own(msg`Activity from others`, {tab: 'MyProfileTab'}),
  MiscellaneousNotificationSettings: own(msg`Everything else`, {tab: 'MyProfileTab'}),
}

const moderation = {
  Moderation: own(msg`Moderation`, {tab: 'MyProfileTab', path: '/moderation'}),
  ModerationBlockedAccounts: own(msg`Blocked accounts`, {
    tab: 'MyProfileTab',
    path: '/moderation/blocked-accounts',
  }),
  ModerationMutedAccounts: own(msg`Muted accounts`, {
    tab: 'MyProfileTab',
    path: '/moderation/muted-accounts',
  }),
  ModerationModlists: own(msg`Moderation lists`, {
    tab: 'MyProfileTab',
    path: '/moderation/modlists',
  }),
}

/** Both editions have them. */
const played = {edition: 'both', tab: 'MyProfileTab'} as const
/** Pages that fill the phone, which may be turned. */
const inLandscape = {full: true, turns: true} as const

/** Where the board game is all there is, the first page is its lobby, from which its matches open. */
const isTableHome = IS_GAMES_APP && !OTHER_GAMES

const games = {
  Games: open(msg`Games`, {
    ...played,
    path: '/games',
    full: true,
    ...(isTableHome && {turns: true}),
  }),
  Voz: open(msg`Dud`, {...played, ...inLandscape, path: '/games/voz'}),
  SigTable: own<
    | {
        code?: string
        watch?: boolean
        quick?: boolean
        side?: number
        create?: boolean
        name?: string
        inviteTo?: string[]
        invite?: string
        team?: number
        seat?: number
        at?: number
      }
    | undefined
  >(msg`Dud table`, {
    ...played,
    ...inLandscape,
    path: '/games/sig/:code',
    sample: {code: 'TEAA'},
  }),
  SigRoom: own<
    {code?: string; create?: boolean; public?: boolean; inviteTo?: Invited; at?: number} | undefined
  >(msg`Dud room`, {
    ...played,
    ...inLandscape,
    path: '/games/room/:code',
    sample: {code: 'SAND24'},
  }),
  Mariass: open<{code?: string; invite?: boolean; inviteTo?: Invited; at?: number} | undefined>(
    msg`Mariass`,
    {...played, full: true, path: ['/games/mariass', '/games/mariass/:code']},
  ),
  Ronda: open(msg`Ronda`, {...played, full: true, path: '/games/ronda'}),
  Drellin: open(msg`Drellin`, {...played, full: true, path: '/games/drellin'}),
  GamerProfile: open<{did?: string; name?: string} | undefined>(msg`Player`, {
    ...played,
    path: ['/games/player', '/games/player/:name'],
    full: true,
  }),
  GamesLeaderboard: own(msg`Leaderboard`, {...played, path: '/games/leaderboard', full: true}),
  /** `coins`: it opens at what coins cost. */
  GamesStore: own<{coins?: boolean} | undefined>(msg`Games shop`, {
    edition: 'games',
    path: '/games/store',
    full: true,
  }),
}

/** For whoever builds the app. */
const internal = {
  RouteList: page(msg`Every screen`, {internal: true, path: '/internal/screens'}),
  Gallery: page<{part?: string} | undefined>(msg`Design system`, {
    internal: true,
    path: '/internal/gallery',
  }),
  DebugMod: page(msg`Moderation sandbox`, {internal: true, path: '/internal/moderation'}),
}

/** The screens by what they are about. */
export const SECTIONS = {
  seats,
  shell,
  people,
  posts,
  feeds,
  search,
  messages,
  films,
  buying,
  bookings,
  sales,
  catalogue,
  business,
  storefront,
  library,
  settings,
  moderation,
  games,
  internal,
} satisfies {[section: string]: {[name: string]: Row}}

/**
 * Every screen that can be opened by name: its title, its address, its parameters and who may open it.
 * Navigators, links and gates read this table; `shell/screens.ts` gives each name its screen.
 */
const ROUTES = {
  ...seats,
  ...shell,
  ...people,
  ...posts,
  ...feeds,
  ...search,
  ...messages,
  ...films,
  ...buying,
  ...bookings,
  ...sales,
  ...catalogue,
  ...business,
  ...storefront,
  ...library,
  ...settings,
  ...moderation,
  ...games,
  ...internal,
}

export type RouteName = keyof typeof ROUTES

type ParamsOf<R> = R extends Row<infer Params> ? Params : never

/** What each screen is opened with. Any of them can come from an island of the spine. */
export type RouteParams = {[Name in RouteName]: ParamsOf<(typeof ROUTES)[Name]>}

const rows: {[name: string]: Row | undefined} = ROUTES

const isRoute = (name: string): name is RouteName => Object.hasOwn(ROUTES, name)
export const routeOf = (name: string) => (isRoute(name) ? rows[name] : undefined)
export const routeNames = Object.keys(ROUTES) as RouteName[]
