import {useLingui} from '@lingui/react/macro'
import type {GestureResponderEvent} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Button, ButtonIcon, type ButtonProps, ButtonText} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import * as Toast from '@/components/Toast'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useSession} from '@/state/session'
import {useFollowPress} from './useFollowPress'

export interface FollowButtonProps extends Partial<Omit<ButtonProps, 'onPress' | 'children'>> {
  profile: AnyProfileView
  moderationOpts: ModerationOpts
  /** Where a follow is counted. */
  logContext?: string
  /** The row's place in its list. */
  position?: number
  /** Whose list is shown. */
  contextProfileDid?: string
  /** After a follow or an unfollow is done. */
  onPress?: (event: GestureResponderEvent) => void
  onFollow?: () => void
  colorInverted?: boolean
  withIcon?: boolean
}

/** Follows an account, wherever it is shown, and takes that back. */
export function FollowButton({profile: held, ...rest}: FollowButtonProps) {
  const ownDid = useSession().currentAccount?.did
  const profile = useProfileShadow(held)
  const {did, viewer} = profile
  if (!ownDid || did === ownDid || !viewer) return null
  if (viewer.blockedBy || viewer.blocking || viewer.blockingByList) return null
  return <Inner profile={profile} {...rest} />
}

function Inner({
  profile,
  moderationOpts,
  logContext = 'ProfileCard',
  position,
  contextProfileDid,
  onPress,
  onFollow,
  colorInverted = false,
  withIcon = true,
  ...button
}: FollowButtonProps) {
  const {t} = useLingui()
  const {isFollowing, press} = useFollowPress(profile, logContext, position, contextProfileDid)
  const isRound = button.shape === 'round'
  const follow = profile.viewer?.followedBy ? t`Follow back` : t`Follow`
  const text = isFollowing ? t`Following` : follow

  const pressed = async (event: GestureResponderEvent) => {
    event.preventDefault()
    event.stopPropagation()
    if (!(await press())) return
    const name = isolated(
      createSanitizedDisplayName(
        profile,
        true,
        moderateProfile(profile, moderationOpts).ui('displayName'),
      ),
    )
    Toast.show(isFollowing ? t`You no longer follow ${name}` : t`You now follow ${name}`)
    onPress?.(event)
    if (!isFollowing) onFollow?.()
  }
  return (
    <Button
      testID="followBtn"
      label={text}
      size="small"
      variant="solid"
      color={isFollowing ? 'secondary' : colorInverted ? 'secondary_inverted' : 'primary'}
      {...button}
      onPress={event => void pressed(event)}
    >
      {(withIcon || isRound) && (
        <ButtonIcon
          icon={isFollowing ? Check : PersonPlus}
          position={isRound ? undefined : 'left'}
        />
      )}
      {!isRound && <ButtonText>{text}</ButtonText>}
    </Button>
  )
}
