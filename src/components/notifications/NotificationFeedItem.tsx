/*
 * Turns one grouped notification into a NewsFrame row with faces, a sentence and, where there is
 * one, the post's content or the starter pack's name. The authors are first reduced to one entry
 * per account, and their number decides what follows. Several can be unfolded into a list of
 * names, while a single one may get buttons to follow back or say hello. The row's press comes
 * from useOpen, which chooses between a list of posts and the item's link.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {isType} from '@/atproto/lexicon/types'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useReading} from '@/components/kit/reading'
import {useLink} from '@/components/Link/useLink'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {NotificationItem} from '@/lib/notifications/group'
import {timeAgo} from '@/lib/notifications/own-texts'
import {linkOf, postsOf} from '@/lib/notifications/row-link'
import {useTickEveryMinute} from '@/state/device/tick'
import {postOf} from '@/state/notifications/queries/feed'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {AdditionalPostText} from './AdditionalPostText'
import {FollowBackButton, SayHelloBtn} from './actions'
import {authorsOf, CondensedAuthorsList, ExpandedAuthorsList, ExpandListPressable} from './authors'
import {GLYPHS, isHeart} from './kinds'
import {NewsFrame} from './NewsFrame'
import {useSentence} from './sentences'
import {shownOf} from './shown'

interface Props {
  item: NotificationItem
  moderationOpts: ModerationOpts
  /** Gives a row that is new a ground of its own. */
  highlightUnread: boolean
}

/** What one or more people did about one thing. */
export function NotificationFeedItem({item, moderationOpts, highlightUnread}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const [isExpanded, setExpanded] = useState(false)
  const {type, notification} = item
  const authors = authorsOf(item, moderationOpts)
  // Split in three so that the names alone can be set in bold; joined again, the parts begin the
  // row's spoken label.
  const {before, who, after} = useSentence(item, authors)
  const open = useOpen(item)
  // The minute tick keeps this wording current while the row stays on screen.
  const time = timeAgo(notification.indexedAt, message => t(message), useTickEveryMinute())
  const post = postOf(item)
  const record = item.subject?.record
  // The record's shape is unknown until isType has checked it. For any other record this is false,
  // hence the truth test before the name is drawn.
  const packName = isType(record, 'app.zudi.graph.starterpack') && record.name
  // Used for the spoken label only. A post without text counts as having no words, so the pack's
  // name is tried next.
  const words = (post && shownOf(post, moderationOpts).text) || packName
  // Counts accounts, not events: three likes by two people give two authors, and two likes by one
  // person give one. With a single author, notification.author is that same account, so the
  // buttons below can take it directly.
  const isAlone = authors.length === 1
  const toggle = () => setExpanded(!isExpanded)
  // Comes after the hooks, which must run on each render, and leaves only known types for the
  // glyph lookup below.
  if (type === 'unknown') return null
  return (
    <NewsFrame
      testID={`notification-${type}`}
      icon={GLYPHS[type]}
      iconColor={isHeart(type) ? palette.negative_400 : undefined}
      time={time}
      isUnread={highlightUnread && !notification.isRead}
      accessibilityLabel={reading.listed([`${before}${who}${after}`, words, time])}
      onPress={open}
      head={
        <ExpandListPressable hasMultipleAuthors={!isAlone} onToggleAuthorsExpanded={toggle}>
          <CondensedAuthorsList
            authors={authors}
            isExpanded={isExpanded}
            onToggleAuthorsExpanded={toggle}
          />
        </ExpandListPressable>
      }
    >
      <View>
        <Text style={[a.text_md, a.leading_snug]}>
          {before}
          <Text emoji style={a.font_semi_bold}>
            {who}
          </Text>
          {after}
        </Text>
        {!isAlone && <ExpandedAuthorsList visible={isExpanded} authors={authors} />}
      </View>
      {post && <AdditionalPostText post={post} moderationOpts={moderationOpts} />}
      {!!packName && (
        <Text emoji style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {packName}
        </Text>
      )}
      {isAlone && (type === 'follow' || type === 'contact-match') && (
        <View style={[reading.row, a.align_center, a.gap_sm]}>
          <FollowBackButton profile={notification.author} />
          {type === 'contact-match' && <SayHelloBtn profile={notification.author} />}
        </View>
      )}
    </NewsFrame>
  )
}

/** Several new posts have a list of their own; everything else has its page. */
function useOpen(item: NotificationItem) {
  const navigation = useNavigationDeduped()
  const link = linkOf(item)
  // Called before the branch, since a hook cannot depend on the kind of item.
  const {onPress} = useLink({to: link, displayText: ''})
  // Without further posts grouped into it, a subscribed-post item goes by its link like the
  // others.
  if (item.type === 'subscribed-post' && item.additional) {
    return () => navigation.push('NotificationsActivityList', {posts: postsOf(item)})
  }
  // With no link the result is undefined, and NewsFrame then disables the row.
  return link ? onPress : undefined
}
