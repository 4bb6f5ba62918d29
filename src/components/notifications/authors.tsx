/*
 * Works out who stands behind a notification row and draws them in two ways. For each account
 * authorsOf gives a link, a profile and a moderation decision. The condensed list shows the first
 * few as faces with a count of the rest, and the expanded one names everybody in a box with an
 * animated height. The open state belongs to the caller, which passes the same toggle to the area
 * around the faces and to the chevron.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect} from 'react'
import {Pressable, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {ChevronBottom_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronBottom'
import {useReading} from '@/components/kit/reading'
import {Link} from '@/components/Link/Link'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import type {NotificationItem} from '@/lib/notifications/group'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {groundPress} from '@/platform/presses'

export interface NotificationAuthor {
  /**
   * Also the React key in both lists, so it must differ from one account to the next.
   */
  href: string
  profile: AnyProfileView
  moderation: ModerationDecision
}

/** Each account of a row once, the newest first. */
export function authorsOf(
  {notification, additional = []}: NotificationItem,
  moderationOpts: ModerationOpts,
): NotificationAuthor[] {
  // A Map keeps a key at its first place but with its last value. For authors A, B, A the result
  // is A, B, with A's profile taken from the third entry.
  const profiles = new Map([notification, ...additional].map(({author}) => [author.did, author]))
  return [...profiles.values()].map(profile => ({
    href: makeProfileLink(profile),
    profile,
    moderation: moderateProfile(profile, moderationOpts),
  }))
}

const FACE = 35
const MOST_FACES = 5
/**
 * The unfolded box is sized by multiplying this height, not by measuring, so each row has to be
 * exactly this tall.
 */
const AUTHOR_ROW = 45
const UNFOLD_MS = 200

interface ExpandProps {
  hasMultipleAuthors: boolean
  onToggleAuthorsExpanded: () => void
  children: ReactNode
}

/** Where several people did the same, a press beside their faces names them all. */
export const ExpandListPressable = ({
  hasMultipleAuthors,
  onToggleAuthorsExpanded,
  children,
}: ExpandProps) =>
  hasMultipleAuthors ? (
    <Pressable {...groundPress} onPress={onToggleAuthorsExpanded}>
      {children}
    </Pressable>
  ) : (
    children
  )

interface CondensedProps {
  authors: NotificationAuthor[]
  isExpanded: boolean
  onToggleAuthorsExpanded: () => void
}

export function CondensedAuthorsList({
  authors,
  isExpanded,
  onToggleAuthorsExpanded,
}: CondensedProps) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // The time stands beside them.
  const most = useIsTextLarge() ? MOST_FACES - 2 : MOST_FACES
  // With 8 authors, 5 faces are shown and this is 3, drawn as +3; with large text it is 3 faces
  // and +5. With 4 authors it is -1, or 1 with large text, and only a number above zero is drawn.
  const more = authors.length - most
  return (
    <View style={[reading.row, a.align_center]}>
      {authors.slice(0, most).map(({href, profile, moderation}) => (
        <View key={href} style={reading.marginEnd(5)}>
          <PreviewableUserAvatar
            profile={profile}
            size={FACE}
            hideLiveBadge
            moderation={moderation.ui('avatar')}
            type={profile.associated?.labeler ? 'labeler' : 'user'}
          />
        </View>
      ))}
      {authors.length > 1 && (
        <Pressable
          testID="expandAuthors"
          accessibilityRole="button"
          accessibilityLabel={isExpanded ? t`Hide their names` : t`Show who they are`}
          aria-expanded={isExpanded}
          hitSlop={10}
          onPress={onToggleAuthorsExpanded}
          style={[reading.row, a.align_center, a.gap_2xs]}
        >
          {more > 0 && (
            <Text style={[a.text_sm, a.font_semi_bold, a.tabular, atoms.text_contrast_medium]}>
              +{i18n.number(more)}
            </Text>
          )}
          <Chevron
            size="sm"
            fill={atoms.text_contrast_medium.color}
            style={isExpanded ? {transform: [{rotate: '180deg'}]} : undefined}
          />
        </Pressable>
      )}
    </View>
  )
}

/** Everybody by name, in a box that unfolds. */
export function ExpandedAuthorsList({
  visible,
  authors,
}: {
  visible: boolean
  authors: NotificationAuthor[]
}) {
  // Three authors give 45 * 3 = 135 when open, and 0 when closed.
  const full = visible ? AUTHOR_ROW * authors.length : 0
  // Starts at the target height, so a box that is first drawn open does not unfold before the
  // reader's eyes.
  const height = useSharedValue(full)
  // Also runs when the number of authors changes while the box is open, so the height follows the
  // new rows.
  useEffect(() => {
    height.set(withTiming(full, {duration: UNFOLD_MS}))
  }, [full, height])
  const style = useAnimatedStyle(() => ({height: height.get()}))
  // The rows go as soon as visible turns false, so on closing it is an empty box that shrinks.
  // While closed, there are no hidden links for a screen reader to find.
  return (
    <Animated.View testID="expandedAuthors" style={[a.overflow_hidden, style]}>
      {visible && authors.map(author => <AuthorRow key={author.href} {...author} />)}
    </Animated.View>
  )
}

function AuthorRow({href, profile, moderation}: NotificationAuthor) {
  const {atoms} = useTheme()
  const reading = useReading()
  // The moderation decision is applied once here, so the link's label, the avatar's name and the
  // visible text agree.
  const name = createSanitizedDisplayName(profile, true, moderation.ui('displayName'))
  // The fixed height is what ExpandedAuthorsList counts on; a taller row would be cut off at the
  // end of the box. The handle is kept left to right, also where the interface runs the other way.
  return (
    <Link to={href} label={name} style={[reading.row, a.align_center, {height: AUTHOR_ROW}]}>
      <UserAvatar
        size={FACE}
        avatar={profile.avatar}
        name={name}
        moderation={moderation.ui('avatar')}
        type={profile.associated?.labeler ? 'labeler' : 'user'}
      />
      <View style={[reading.row, a.flex_1, a.align_center, a.gap_xs, a.px_sm]}>
        <Text emoji numberOfLines={1} style={[a.flex_shrink, a.text_md, a.font_semi_bold]}>
          {name}
        </Text>
        <Text
          numberOfLines={1}
          style={[a.flex_shrink, a.text_sm, atoms.text_contrast_medium, {writingDirection: 'ltr'}]}
        >
          {displayHandle(profile.handle)}
        </Text>
      </View>
    </Link>
  )
}
