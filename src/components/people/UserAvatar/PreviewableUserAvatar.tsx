import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {type ReactNode, Suspense} from 'react'
import {Pressable} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useDialogControl} from '@/components/Dialog'
import {useLink} from '@/components/Link/useLink'
import {late} from '@/components/late'
import {makeProfileLink} from '@/lib/links/makers'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useAnalytics} from '@/state/analytics/analytics'
import {useProfileFace} from '@/state/cache/profile-shadow'
import {useIsLiveNow} from '@/state/live/live-now'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'
import {useActorStatus} from '@/state/people/status'
import {useHaptics} from '@/state/preferences/useHaptics'
import {ProfileHoverCard} from './ProfileHoverCard'
import {avatarRadius, UserAvatar, type UserAvatarProps} from './UserAvatar'

/** Late, because it is made of the cards that this picture belongs to. */
const LiveStatusDialog = late(
  () => import('@/components/live/live-status/LiveStatusDialog'),
  'LiveStatusDialog',
)

interface Props extends Partial<UserAvatarProps> {
  profile: AnyProfileView
  size: number
  disableHoverCard?: boolean
  disableNavigation?: boolean
  onBeforePress?: () => void
}

/** An account's avatar that opens its profile, or what it is live with. */
export function PreviewableUserAvatar({
  profile: loaded,
  disableHoverCard,
  disableNavigation = false,
  onBeforePress,
  live = false,
  ...looks
}: Props) {
  const profile = useProfileFace(loaded)
  const isStreaming = useIsLiveNow(profile)
  const type = looks.type ?? (profile.associated?.labeler ? 'labeler' : 'user')
  const shown = {
    avatar: profile.avatar,
    name: profile.displayName || profile.handle,
    live: live || isStreaming,
    ...looks,
    type,
  }
  const press = {
    profile,
    onBeforePress,
    disableNavigation,
    radius: avatarRadius(type, looks.size),
    isLive: shown.live,
  }
  return (
    <ProfileHoverCard did={profile.did} disable={disableHoverCard}>
      {profile.status ? (
        <WithStatus {...press} looks={shown} />
      ) : (
        <ToProfile {...press}>
          <UserAvatar {...shown} />
        </ToProfile>
      )}
    </ProfileHoverCard>
  )
}

interface PressProps {
  profile: AnyProfileView
  onBeforePress?: () => void
  disableNavigation: boolean
  radius: number
  isLive: boolean
}

/** Apart, because few accounts have a status and every row has an avatar. */
function WithStatus({looks, ...press}: PressProps & {looks: UserAvatarProps}) {
  const {isActive} = useActorStatus(press.profile)
  const face = <UserAvatar {...looks} live={looks.live || isActive} />
  return isActive && !press.disableNavigation ? (
    <ToLiveStatus {...press}>{face}</ToLiveStatus>
  ) : (
    <ToProfile {...press}>{face}</ToProfile>
  )
}

function ToLiveStatus({profile, radius, children}: PressProps & {children: ReactNode}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {metric} = useAnalytics()
  const control = useDialogControl({loadsLater: true})
  const status = useActorStatus(profile)
  const name = createSanitizedDisplayName(profile)
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`${name}’s picture`}
        accessibilityHint={t`Opens what they are live with`}
        onPress={() => {
          haptic('Light')
          metric('live:card:open', {subject: profile.did, from: 'post'})
          control.open()
        }}
        style={({pressed}) => ({borderRadius: radius, opacity: pressed ? 0.7 : 1})}
      >
        {children}
      </Pressable>
      <Suspense>
        <LiveStatusDialog
          control={control}
          profile={profile}
          status={status}
          embed={status.embed}
        />
      </Suspense>
    </>
  )
}

function ToProfile({disableNavigation, children, ...link}: PressProps & {children: ReactNode}) {
  return disableNavigation ? children : <ProfileLink {...link}>{children}</ProfileLink>
}

interface LinkProps extends Omit<PressProps, 'disableNavigation'> {
  children: ReactNode
}

function ProfileLink({profile, onBeforePress, radius, isLive, children}: LinkProps) {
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
      accessibilityValue={isLive ? {text: t`Live now`} : undefined}
      accessibilityHint={t`Opens the profile`}
      onPress={link.onPress}
      style={({pressed}) => ({borderRadius: radius, opacity: pressed ? 0.7 : 1})}
    >
      {children}
    </Pressable>
  )
}
