import {Plural, Trans} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import type {ActorViewerState, AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useReading} from '@/components/kit/reading'
import {useLink} from '@/components/Link/useLink'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {isolated} from '@/lib/strings/text'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'

type Known = NonNullable<ActorViewerState['knownFollowers']>

const FACE = 30
/** From one face to the next. */
const STEP = 20
const BORDER = 1

interface Props {
  profile: AnyProfileView
  moderationOpts: ModerationOpts
  /** Before the list of them opens. */
  onLinkPress?: () => void
  /** One line, with one name. */
  minimal?: boolean
  showIfEmpty?: boolean
}

export const shouldShowKnownFollowers = (known: Known | undefined): known is Known =>
  !!known?.followers.length

/** Who of those whom the user follows follows this account, too. The line stays as it was first drawn. */
export function KnownFollowers({profile, showIfEmpty = false, ...rest}: Props) {
  const {atoms} = useTheme()
  const [seen, setSeen] = useState<ReadonlyMap<string, Known>>(new Map())
  const {did, viewer} = profile
  const known = seen.get(did) ?? viewer?.knownFollowers
  if (known && !seen.has(did)) setSeen(new Map(seen).set(did, known))
  if (shouldShowKnownFollowers(known)) return <Line profile={profile} known={known} {...rest} />
  if (!showIfEmpty) return null
  return (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
      <Trans>Nobody you follow follows this account</Trans>
    </Text>
  )
}

interface LineProps extends Omit<Props, 'showIfEmpty'> {
  known: Known
}

function Line({profile, known, moderationOpts, onLinkPress, minimal = false}: LineProps) {
  const {atoms} = useTheme()
  const {row, marginStart} = useReading()
  const queryClient = useQueryClient()
  const link = useLink({
    to: makeProfileLink(profile, 'known-followers'),
    displayText: '',
    onPress() {
      unstableCacheProfileView(queryClient, profile)
      onLinkPress?.()
    },
  })
  const people = known.followers.map(follower => ({
    ...follower,
    moderation: moderateProfile(follower, moderationOpts),
  }))
  return (
    <Pressable
      testID="knownFollowers"
      accessibilityRole="link"
      hitSlop={{top: 7, bottom: 7}}
      onPress={link.onPress}
      style={({pressed}) => [row, a.align_center, a.gap_sm, pressed && {opacity: 0.6}]}
    >
      <View style={row}>
        {people.slice(0, 3).map(({did, avatar, displayName, handle, moderation}, index) => (
          <View
            key={did}
            style={[
              a.rounded_full,
              {padding: BORDER, backgroundColor: atoms.bg.backgroundColor},
              index > 0 && marginStart(STEP - FACE - 2 * BORDER),
            ]}
          >
            <UserAvatar
              size={FACE}
              avatar={avatar}
              name={displayName || handle}
              moderation={moderation.ui('avatar')}
            />
          </View>
        ))}
      </View>
      <Text
        emoji
        numberOfLines={minimal ? 1 : 2}
        style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
      >
        <Names
          names={people
            .slice(0, minimal ? 1 : 2)
            .map(({displayName, handle, moderation}) =>
              isolated(
                sanitizeDisplayName(displayName, moderation.ui('displayName')) ||
                  displayHandle(handle),
              ),
            )}
          count={known.count}
        />
      </Text>
    </Pressable>
  )
}

function Names({names: [first, second], count}: {names: string[]; count: number}) {
  const others = count - (second ? 2 : 1)
  if (!second) {
    return others > 0 ? (
      <Trans>
        Followed by {first} and <Plural value={others} one="# other" other="# others" />
      </Trans>
    ) : (
      <Trans>Followed by {first}</Trans>
    )
  }
  return others > 0 ? (
    <Trans>
      Followed by {first}, {second} and <Plural value={others} one="# other" other="# others" />
    </Trans>
  ) : (
    <Trans>
      Followed by {first} and {second}
    </Trans>
  )
}
