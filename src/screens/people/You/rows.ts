import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateClockwise'
import {Bell_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell'
import {Bookmark} from '@/components/icons/Bookmark'
import {BulletList_Stroke2_Corner0_Rounded as Lists} from '@/components/icons/BulletList'
import {CalendarClock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/CalendarClock'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Clipboard_Stroke2_Corner2_Rounded as Register} from '@/components/icons/Clipboard'
import {Contacts_Stroke2_Corner2_Rounded as Contacts} from '@/components/icons/Contacts'
import {GameController_Stroke2_Corner0_Rounded as Pad} from '@/components/icons/GameController'
import {Gem_Stroke2_Corner0_Rounded as Gem} from '@/components/icons/Gem'
import {Hashtag_Stroke2_Corner0_Rounded as Feeds} from '@/components/icons/Hashtag'
import {Live_Stroke2_Corner0_Rounded as Watch} from '@/components/icons/Live'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {MirvakGrid as Desk} from '@/components/icons/MirvakGrid'
import {MusicNote_Stroke2_Corner0_Rounded as Music} from '@/components/icons/MusicNote'
import {Newspaper_Stroke2_Corner2_Rounded as Books} from '@/components/icons/Newspaper'
import {PageText_Stroke2_Corner0_Rounded as Paper} from '@/components/icons/PageText'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {Playlist_Stroke2_Corner0_Rounded as Playlist} from '@/components/icons/Playlist'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {StreamingLive_Stroke2_Corner0_Rounded as Live} from '@/components/icons/StreamingLive'
import {Trending2_Stroke2_Corner2_Rounded as Trend} from '@/components/icons/Trending2'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import type {KitIcon} from '@/components/studio-kit/Icon'
import {isFindContactsFeatureEnabled} from '@/lib/people/find-contacts'
import {openDrivePage} from '@/state/rides/drive/open'
import {navigate} from '@/state/shell/navigation/ref'
import {openPlusSheet} from '@/state/shell/plus-sheet/plus-store'

/** The page's groups between the face and the accounts, from the top. One without a row is not drawn. */
export const GROUPS = [
  'news and settings',
  'business',
  'buying and money',
  'people and reading',
] as const

export interface YouRow {
  group: (typeof GROUPS)[number]
  icon: KitIcon
  title: MessageDescriptor
  /** The screen that it opens, or what it does instead. */
  to:
    | (() => void)
    | 'StudioHome'
    | 'CreatorAnalytics'
    | 'Wallet'
    | 'MyPurchases'
    | 'MySubscriptions'
    | 'AffiliateEarnings'
    | 'SavedAddresses'
    | 'Bookmarks'
    | 'ScheduledPosts'
    | 'Playlists'
    | 'Library'
    | 'Games'
    | 'BroadcastChannels'
    | 'Lists'
    | 'CloseFriends'
    | 'Feeds'
    | 'FindContactsFlow'
    | 'Moderation'
    | 'Settings'
    | 'Messages'
    | 'Notifications'
    | 'Distribution'
  /** What the count at its end is of. */
  counts?: 'chats' | 'news' | 'business' | 'invites'
  /** Where it can't help, a row stays away. */
  isOffered?: (countryCode?: string) => boolean
  /** Only for who sells, or is an agent of the distribution. */
  isFor?: 'sellers' | 'agents'
}

/** The doors from one's own page. Within a group they stand in this order. */
export const ROWS: readonly YouRow[] = [
  {
    group: 'news and settings',
    icon: Message,
    title: msg`Messages`,
    to: 'Messages',
    counts: 'chats',
  },
  {
    group: 'news and settings',
    icon: Bell,
    title: msg`Notifications`,
    to: 'Notifications',
    counts: 'news',
  },
  {group: 'news and settings', icon: Gear, title: msg`Settings`, to: 'Settings'},
  {
    group: 'business',
    icon: StorefrontIcon,
    title: msg`Your business`,
    to: () => openPlusSheet(),
    counts: 'business',
  },
  {group: 'business', icon: Desk, title: msg`Studio`, to: 'StudioHome', isFor: 'sellers'},
  {group: 'business', icon: Trend, title: msg`Your audience`, to: 'CreatorAnalytics'},
  {group: 'business', icon: Car, title: msg`Drive and deliver`, to: openDrivePage},
  {
    group: 'business',
    icon: Register,
    title: msg`Distribution`,
    to: 'Distribution',
    isFor: 'agents',
  },
  {group: 'buying and money', icon: Wallet, title: msg`Wallet`, to: 'Wallet'},
  {group: 'buying and money', icon: Bag, title: msg`Your purchases`, to: 'MyPurchases'},
  {group: 'buying and money', icon: Again, title: msg`Your subscriptions`, to: 'MySubscriptions'},
  {group: 'buying and money', icon: Gem, title: msg`Your commissions`, to: 'AffiliateEarnings'},
  {group: 'buying and money', icon: Place, title: msg`Your addresses`, to: 'SavedAddresses'},
  {group: 'people and reading', icon: Bookmark, title: msg`Saved posts`, to: 'Bookmarks'},
  {group: 'people and reading', icon: Clock, title: msg`Planned posts`, to: 'ScheduledPosts'},
  {group: 'people and reading', icon: Playlist, title: msg`Playlists`, to: 'Playlists'},
  {
    group: 'people and reading',
    icon: Watch,
    title: msg`Live`,
    to: () => navigate('Home', {room: 'live'}),
  },
  {
    group: 'people and reading',
    icon: Music,
    title: msg`Listen`,
    to: () => navigate('Home', {room: 'listen'}),
  },
  {group: 'people and reading', icon: Books, title: msg`Library`, to: 'Library'},
  {
    group: 'people and reading',
    icon: Paper,
    title: msg`News`,
    to: () => navigate('Home', {room: 'read'}),
  },
  {
    group: 'people and reading',
    icon: Pad,
    title: msg({message: 'Play', context: 'A game'}),
    to: 'Games',
    counts: 'invites',
  },
  {group: 'people and reading', icon: Live, title: msg`Channels`, to: 'BroadcastChannels'},
  {group: 'people and reading', icon: Lists, title: msg`Your lists`, to: 'Lists'},
  {group: 'people and reading', icon: Star, title: msg`Close friends`, to: 'CloseFriends'},
  {group: 'people and reading', icon: Feeds, title: msg`Feeds`, to: 'Feeds'},
  {
    group: 'people and reading',
    icon: Contacts,
    title: msg`Find friends`,
    to: 'FindContactsFlow',
    isOffered: isFindContactsFeatureEnabled,
  },
  {group: 'people and reading', icon: Shield, title: msg`Moderation`, to: 'Moderation'},
]
