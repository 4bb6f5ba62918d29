/** The row in which an account is listed, and its pieces: `import * as ProfileCard from '…/ProfileCard'`. */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import {RichText as Value} from '@/atproto/rich-text/rich-text'
import {useReading} from '@/components/kit/reading'
import {Link as PlainLink, type LinkProps as PlainLinkProps} from '@/components/Link/Link'
import {FollowsYou, Label, Row} from '@/components/moderation/Pills'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {RichText} from '@/components/RichText/RichText'
import {atoms as a} from '@/components/theme'
import {getModerationCauseKey, unique} from '@/lib/moderation/causes'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useIsLiveNow} from '@/state/live/live-now'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'
import {useActorStatus} from '@/state/people/status'
import {FollowButton, type FollowButtonProps} from './FollowButton'
import {Header, NameAndHandle, type OfProfile} from './names'

export {FollowButton} from './FollowButton'
export {Handle, Header, Name, NameAndHandle} from './names'
export {
  AvatarPlaceholder,
  DescriptionPlaceholder,
  FollowButtonPlaceholder,
  NameAndHandlePlaceholder,
  NamePlaceholder,
} from './placeholders'

export interface CardProps
  extends OfProfile,
    Pick<FollowButtonProps, 'logContext' | 'position' | 'contextProfileDid'> {
  /** In the place of the follow button; null for none. */
  action?: ReactNode
}

const AVATAR = 40

/** The whole row, which opens the profile. */
export const Default = ({
  testID,
  style,
  hoverStyle,
  ...card
}: CardProps & Pick<PlainLinkProps, 'testID' | 'style' | 'hoverStyle'>) => (
  <Link describes profile={card.profile} testID={testID} style={style} hoverStyle={hoverStyle}>
    <Card {...card} />
  </Link>
)

export function Card({profile, moderationOpts, action, ...counted}: CardProps) {
  // Whatever stands under the name begins where the name does.
  const underName = useReading().marginStart(AVATAR + a.gap_sm.gap)
  const shown = {profile, moderationOpts}
  return (
    <Outer>
      <Header>
        <Avatar {...shown} />
        <NameAndHandle {...shown} />
        {action === undefined ? <FollowButton {...shown} {...counted} /> : action}
      </Header>
      <Labels {...shown} style={underName} />
      <Description profile={profile} style={underName} />
    </Outer>
  )
}

export const Outer = ({children}: {children: ReactNode}) => (
  <View style={[a.w_full, a.flex_1, a.gap_xs]}>{children}</View>
)

interface LinkProps extends Omit<PlainLinkProps, 'to' | 'label'> {
  profile: AnyProfileView
  /** The row shows what they say of themselves: it is read aloud, too. */
  describes?: boolean
}

export function Link({profile, describes = false, style, onPress, ...rest}: LinkProps) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const name = createSanitizedDisplayName(profile)
  const {listed} = useReading()
  const words = useDescription(profile)
  return (
    <PlainLink
      {...rest}
      to={`/profile/${profile.did}`}
      label={listed([t`${name}’s profile`, describes && words])}
      accessibilityHint={displayHandle(profile.handle)}
      style={[a.flex_col, style]}
      onPress={event => {
        // The profile has something to draw until it has loaded.
        unstableCacheProfileView(queryClient, profile)
        onPress?.(event)
      }}
    />
  )
}

interface AvatarProps extends OfProfile {
  onPress?: () => void
  disabledPreview?: boolean
  liveOverride?: boolean
  size?: number
}

export function Avatar({
  profile,
  moderationOpts,
  onPress,
  disabledPreview = false,
  liveOverride,
  size = AVATAR,
}: AvatarProps) {
  const moderation = moderateProfile(profile, moderationOpts).ui('avatar')
  return disabledPreview ? (
    <Still profile={profile} moderation={moderation} live={liveOverride} size={size} />
  ) : (
    <PreviewableUserAvatar
      profile={profile}
      moderation={moderation}
      live={liveOverride}
      size={size}
      onBeforePress={onPress}
    />
  )
}

interface StillProps {
  profile: AnyProfileView
  moderation: {blur: boolean; alert?: boolean}
  live?: boolean
  size: number
}

/** A picture that opens nothing. */
function Still({profile, moderation, live, size}: StillProps) {
  const {isActive} = useActorStatus(profile)
  const isStreaming = useIsLiveNow(profile)
  return (
    <UserAvatar
      avatar={profile.avatar}
      name={profile.displayName || profile.handle}
      type={profile.associated?.labeler ? 'labeler' : 'user'}
      moderation={moderation}
      live={live ?? (isActive || isStreaming)}
      size={size}
    />
  )
}

interface LabelsProps extends OfProfile {
  style?: StyleProp<ViewStyle>
}

export function Labels({profile, moderationOpts, style}: LabelsProps) {
  const {alerts, informs} = moderateProfile(profile, moderationOpts).ui('profileList')
  const followsYou = profile.viewer?.followedBy
  const causes = [...alerts.filter(unique), ...informs.filter(unique)]
  if (!followsYou && !causes.length) return null
  return (
    <Row style={style}>
      {followsYou && <FollowsYou />}
      {causes.map(cause => (
        <Label key={getModerationCauseKey(cause)} cause={cause} />
      ))}
    </Row>
  )
}

interface DescriptionProps {
  profile: AnyProfileView
  numberOfLines?: number
  style?: StyleProp<ViewStyle>
}

/** What somebody says of themselves, in one line; nothing of whoever is blocked. */
function useDescription(held: AnyProfileView) {
  const profile = useProfileShadow(held)
  const {blockedBy, blocking, blockingByList} = profile.viewer ?? {}
  if (!('description' in profile) || blockedBy || blocking || blockingByList) return ''
  // A row has no room for the empty lines that a profile has.
  return (profile.description ?? '').replace(/\s+/g, ' ').trim()
}

export function Description({profile, numberOfLines = 3, style}: DescriptionProps) {
  const words = useDescription(profile)
  const {textStart} = useReading()
  if (!words) return null
  const value = new Value({text: words})
  value.detectFacetsWithoutResolution()
  return (
    <View style={style}>
      <RichText
        value={value}
        numberOfLines={numberOfLines}
        disableLinks
        style={[a.text_sm, a.leading_snug, textStart]}
      />
    </View>
  )
}
