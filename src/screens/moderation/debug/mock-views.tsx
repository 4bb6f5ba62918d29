/*
 * Puts mock posts, notifications and accounts through the app's real components, so that the debug
 * screen shows what a reader would see. The feed item, the notification and the account card first
 * ask whether moderation filters them out, and then show a short note in their place. The thread
 * items and the full profile have no such check, since they stand for things opened directly or
 * read in a thread. Some views take a finished decision, others take the options and leave the
 * deciding to what they call.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {Notification} from '@/atproto/lexicon/notification'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {RichText} from '@/atproto/rich-text/rich-text'
import {ScreenHider} from '@/components/moderation/ScreenHider'
import {NotificationFeedItem} from '@/components/notifications/NotificationFeedItem'
import {PersonRow} from '@/components/people/PersonRow'
import {PostFeedItem} from '@/components/posts/PostFeedItem'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {groupNotifications, shouldFilterNotif} from '@/lib/notifications/group'
import {ProfileHeaderStandard} from '@/screens/people/Profile/header/ProfileHeaderStandard'
import {ThreadItemAnchor} from '@/screens/posts/PostThread/anchor/ThreadItemAnchor'
import {ThreadItemPost} from '@/screens/posts/PostThread/rows/ThreadItemPost'
import {useModerationOpts} from '@/state/moderation/options'
import {threadPost} from '@/state/posts/queries/thread/rows/rows'
import type {MockAccount} from './mock-account'

interface FeedItemProps {
  post: PostView
  moderation: ModerationDecision
}

export function MockPostFeedItem({post, moderation}: FeedItemProps) {
  if (moderation.ui('contentList').filter) return <Filtered text="Filtered from the feed" />
  // The post is passed as its own root and without a reply line, so it renders as a top-level
  // post.
  return (
    <PostFeedItem
      post={post}
      record={post.record as Post}
      moderation={moderation}
      showReplyTo={false}
      feedContext=""
      rootPost={post}
    />
  )
}

interface NotifItemProps {
  notif: Notification
  moderationOpts: ModerationOpts
}

export function MockNotifItem({notif, moderationOpts}: NotifItemProps) {
  // Asks the same question as the notification list, with the options and not a decision, because
  // the reason for the notification can matter too.
  if (shouldFilterNotif(notif, moderationOpts)) return <Filtered text="Filtered from the feed" />
  // The item component takes groups, and a single notification makes a single group.
  const [item] = groupNotifications([notif])
  return <NotificationFeedItem item={item} moderationOpts={moderationOpts} highlightUnread />
}

interface ThreadItemProps {
  post: PostView
  moderationOpts: ModerationOpts
  isReply?: boolean
}

export function MockPostThreadItem({post, moderationOpts, isReply = false}: ThreadItemProps) {
  // Wraps the post as an entry of a loaded thread. Depth 0 is the post that was opened and 1 a
  // direct reply to it. Hiding by threadgate and muting are off and no replies are hidden, so what
  // covers the post comes from the moderation options.
  const item = threadPost({
    uri: post.uri,
    depth: isReply ? 1 : 0,
    value: {
      $type: 'app.zudi.unspecced.defs#threadItemPost',
      post,
      moreParents: false,
      moreReplies: 0,
      opThread: false,
      hiddenByThreadgate: false,
      mutedByViewer: false,
    },
    moderationOpts,
    threadgateHiddenReplies: new Set(),
  })
  // Has to agree with the depth above: the anchor view goes with 0, the row with 1.
  return isReply ? <ThreadItemPost item={item} /> : <ThreadItemAnchor item={item} />
}

interface AccountProps {
  profile: MockAccount
  moderation: ModerationDecision
}

export function MockAccountCard({profile, moderation}: AccountProps) {
  // PersonRow gets neither the decision nor the options as props, so the card waits until the
  // options are there in context.
  if (!useModerationOpts()) return null
  // The place asked about is a list of profiles. The same account may be filtered here and still
  // open as a screen, where "profileView" is asked.
  if (moderation.ui('profileList').filter) return <Filtered text="Filtered from the listing" />
  return <PersonRow profile={{...profile, $type: 'app.zudi.actor.defs#profileView'}} />
}

export function MockAccountScreen({
  profile,
  moderation,
  moderationOpts,
}: AccountProps & {moderationOpts: ModerationOpts}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The cover wraps the whole header, while the header gets the options as well for the parts that
  // it moderates itself.
  return (
    <View style={[a.border, a.overflow_hidden, atoms.border_contrast_medium]}>
      <ScreenHider
        screenDescription={t`This profile is covered`}
        modui={moderation.ui('profileView')}
      >
        <ProfileHeaderStandard
          profile={{...profile, $type: 'app.zudi.actor.defs#profileViewDetailed'}}
          moderationOpts={moderationOpts}
          descriptionRT={new RichText({text: profile.description})}
        />
      </ScreenHider>
    </View>
  )
}

function Filtered({text}: {text: string}) {
  const {atoms} = useTheme()
  return <Text style={[a.p_md, a.rounded_sm, atoms.bg_contrast_25]}>{text}</Text>
}
