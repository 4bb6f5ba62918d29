/*
 * Holds the fixed descriptions of the notification kinds and sorts them into titled groups. Each
 * description ties a preference key to a route, an icon and its texts, so a page or a list can be
 * built from it without knowing the kind. The texts are message descriptors, which get translated
 * only when a component renders them.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {At_Stroke2_Corner0_Rounded as At} from '@/components/icons/At'
import {BellPlus_Stroke2_Corner0_Rounded as BellPlus} from '@/components/icons/BellPlus'
import {Heart2_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import {Repeat} from '@/components/icons/Repeat'
import {Reply} from '@/components/icons/Reply'
import {Shapes_Stroke2_Corner0_Rounded as Shapes} from '@/components/icons/Shapes'
import type {KitIcon} from '@/components/studio-kit/Icon'
import {IS_MIRVAK_V1} from '@/env/scope'
import type {PreferenceName} from '@/state/notifications/queries/settings'
import type {RouteName} from '@/state/shell/routes/table'

/**
 * Title and about are descriptors because these constants are built at module load; text
 * translated then would not follow a later change of language.
 */
export interface Kind {
  /**
   * The key under which the preference is looked up in the loaded settings and saved again.
   */
  name: PreferenceName
  /**
   * Becomes the test id of the kind's page, and is independent of `name`.
   */
  testID: string
  route: RouteName
  icon: KitIcon
  title: MessageDescriptor
  about: MessageDescriptor
}

/**
 * About answers to your own posts; a mention in somebody's post is a separate kind with its own
 * preference.
 */
export const REPLY: Kind = {
  name: 'reply',
  testID: 'notifReplies',
  route: 'ReplyNotificationSettings',
  icon: Reply,
  title: msg`Replies`,
  about: msg`When somebody replies to one of your posts.`,
}
export const MENTION: Kind = {
  name: 'mention',
  testID: 'notifMentions',
  route: 'MentionNotificationSettings',
  icon: At,
  title: msg`Mentions`,
  about: msg`When somebody mentions you in a post.`,
}
export const QUOTE: Kind = {
  name: 'quote',
  testID: 'notifQuotes',
  route: 'QuoteNotificationSettings',
  icon: Quote,
  title: msg`Quotes`,
  about: msg`When somebody quotes one of your posts.`,
}
/**
 * The key is 'follow' while the test id and route speak of followers. The three strings are used
 * in different places, so none can be derived from another.
 */
export const FOLLOW: Kind = {
  name: 'follow',
  testID: 'notifFollowers',
  route: 'NewFollowerNotificationSettings',
  icon: PersonPlus,
  title: msg`New followers`,
  about: msg`When somebody starts following you.`,
}
export const LIKE: Kind = {
  name: 'like',
  testID: 'notifLikes',
  route: 'LikeNotificationSettings',
  icon: Heart,
  title: msg`Likes`,
  about: msg`When somebody likes one of your posts.`,
}
export const REPOST: Kind = {
  name: 'repost',
  testID: 'notifReposts',
  route: 'RepostNotificationSettings',
  icon: Repeat,
  title: msg`Reposts`,
  about: msg`When somebody reposts one of your posts.`,
}
/**
 * Concerns posts you passed on, not ones you wrote, and is stored apart from `like`. It shares the
 * Heart icon with LIKE, so the title has to tell them apart.
 */
export const LIKE_VIA_REPOST: Kind = {
  name: 'likeViaRepost',
  testID: 'notifLikesOnReposts',
  route: 'LikesOnRepostsNotificationSettings',
  icon: Heart,
  title: msg`Likes of your reposts`,
  about: msg`When somebody likes a post that you have reposted.`,
}
export const REPOST_VIA_REPOST: Kind = {
  name: 'repostViaRepost',
  testID: 'notifRepostsOnReposts',
  route: 'RepostsOnRepostsNotificationSettings',
  icon: Repeat,
  title: msg`Reposts of your reposts`,
  about: msg`When somebody reposts a post that you have reposted.`,
}
/**
 * The preference key is 'subscribedPost', unlike the constant's name; renaming it would look up a
 * different preference.
 */
export const ACTIVITY: Kind = {
  name: 'subscribedPost',
  testID: 'notifActivity',
  route: 'ActivityNotificationSettings',
  icon: BellPlus,
  title: msg`Activity from others`,
  about: msg`When somebody whose bell you have tapped writes something. You find the bell on the profiles of people you follow.`,
}
/**
 * Stands for several kinds at once. The values shown are those of 'starterpackJoined', and its
 * page saves each change to 'verified' and 'unverified' as well.
 */
export const OTHER: Kind = {
  name: 'starterpackJoined',
  testID: 'notifEverythingElse',
  route: 'MiscellaneousNotificationSettings',
  icon: Shapes,
  title: msg`Everything else`,
  about: msg`Such as when somebody joins with your starter pack, or when you are verified.`,
}

/**
 * A heading with its kinds in the order listed.
 */
interface Group {
  title: MessageDescriptor
  kinds: Kind[]
}

/**
 * Must stay below the kinds: reading a `const` before its declaration throws while the module
 * loads.
 */
export const GROUPS: Group[] = [
  {title: msg`People`, kinds: [REPLY, MENTION, QUOTE, FOLLOW]},
  {title: msg`What you post`, kinds: [LIKE, REPOST, LIKE_VIA_REPOST, REPOST_VIA_REPOST]},
  // All that could be changed of the rest is whether it is pushed, and no such push comes to the main edition.
  {title: msg`More`, kinds: IS_MIRVAK_V1 ? [ACTIVITY] : [ACTIVITY, OTHER]},
]
