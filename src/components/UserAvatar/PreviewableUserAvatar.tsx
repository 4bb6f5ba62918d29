import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {ReactNode} from 'react'
import {Pressable} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useLink} from '@/components/Link/useLink'
import {makeProfileLink} from '@/lib/links/makers'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {unstableCacheProfileView} from '@/state/queries/profile/unstable'
import {ProfileHoverCard} from './ProfileHoverCard'
import {useActorStatus} from './status'
import {avatarRadius, UserAvatar, type UserAvatarProps} from './UserAvatar'

interface Props extends Partial<UserAvatarProps> {
  profile: AnyProfileView
  size: number
  disableHoverCard?: boolean
  disableNavigation?: boolean
  onBeforePress?: () => void
}

/** An account's avatar that opens its profile. */
export function PreviewableUserAvatar({
  profile,
  disableHoverCard,
  disableNavigation = false,
  onBeforePress,
  ...looks
}: Props) {
  const type = looks.type ?? (profile.associated?.labeler ? 'labeler' : 'user')
  const shown = {
    avatar: profile.avatar,
    name: profile.displayName || profile.handle,
    ...looks,
    type,
  }
  const face = profile.status ? (
    <WithStatus profile={profile} {...shown} />
  ) : (
    <UserAvatar {...shown} />
  )
  return (
    <ProfileHoverCard did={profile.did} disable={disableHoverCard}>
      {disableNavigation ? (
        face
      ) : (
        <ToProfile
          profile={profile}
          onBeforePress={onBeforePress}
          radius={avatarRadius(type, looks.size)}
        >
          {face}
        </ToProfile>
      )}
    </ProfileHoverCard>
  )
}

/** Apart, because few accounts have a status and every row has an avatar. */
function WithStatus({
  profile,
  live = false,
  ...looks
}: UserAvatarProps & {profile: AnyProfileView}) {
  const {isActive} = useActorStatus(profile)
  return <UserAvatar {...looks} live={live || isActive} />
}

interface ToProfileProps {
  profile: AnyProfileView
  onBeforePress?: () => void
  radius: number
  children: ReactNode
}

function ToProfile({profile, onBeforePress, radius, children}: ToProfileProps) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const name = createSanitizedDisplayName(profile)
  const link = useLink({
    to: makeProfileLink(profile),
    displayText: '',
    onPress() {
      onBeforePress?.()
      unstableCacheProfileView(queryClient, profile)
    },
  })
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={t`${name}’s picture`}
      accessibilityHint={t`Opens the profile`}
      onPress={link.onPress}
      style={({pressed}) => ({borderRadius: radius, opacity: pressed ? 0.7 : 1})}
    >
      {children}
    </Pressable>
  )
}
