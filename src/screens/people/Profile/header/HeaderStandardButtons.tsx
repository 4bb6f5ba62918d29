/*
 * Picks the row of actions for a profile: editing and views for one's own; messaging, subscribing
 * and following for another's; the menu last in both. A block cuts the row for another's account
 * down to the unblock button or to nothing. A follow runs through a wrapper that first tells the
 * subscribe button and then the caller, while onUnfollow travels untouched in the props.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {SubscribeProfileButton} from '@/components/people/activity-subscription/SubscribeProfileButton'
import {atoms as a} from '@/components/theme'
import {canSubscribeTo} from '@/lib/people/activity-subscription'
import {useToldProfile} from '@/state/cache/profile-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {useFollowing} from '@/state/people/useFollowing'
import {useSession} from '@/state/session'
import {openProfileIsland} from '@/state/shell/islands/requests'
import {EditProfileButton} from '../edit/EditProfileButton'
import {MessageProfileButton} from './MessageProfileButton'
import {ProfileMenu} from './ProfileMenu'
import {UnblockButton} from './UnblockButton'

interface Props {
  profile: ProfileViewDetailed
  moderation: ModerationDecision
  onFollow?: () => void
  onUnfollow?: () => void
  /** Where there is little room: the one that matters most, and the menu. */
  minimal?: boolean
}

/** What can be done with an account, beside its picture. */
export function HeaderStandardButtons(props: Props) {
  const {profile} = props
  // With nobody signed in the left side is undefined and equals no did, so the profile counts as
  // another's.
  const isOwn = useSession().currentAccount?.did === profile.did
  return (
    <>
      {isOwn ? <OwnButtons {...props} /> : <OthersButtons {...props} />}
      <ProfileMenu profile={profile} />
    </>
  )
}

function OwnButtons({profile, minimal = false}: Props) {
  const {t} = useLingui()
  return (
    <>
      <EditProfileButton profile={profile} />
      {!minimal && (
        <Button
          testID="profileViewsBtn"
          label={t`Who looked at your profile`}
          size="small"
          color="secondary"
          shape="round"
          onPress={() => openProfileIsland({did: profile.did, show: 'views'})}
        >
          <ButtonIcon icon={Eye} />
        </Button>
      )}
    </>
  )
}

function OthersButtons({minimal = false, onFollow, ...rest}: Props) {
  const {profile} = rest
  // The subscribe and the follow button both get this value, so they agree on whether the account
  // is followed.
  const told = useToldProfile(profile)
  const moderationOpts = useModerationOpts()
  const [justFollowed, setJustFollowed] = useState(false)
  const {blocking, blockingByList, blockedBy} = profile.viewer ?? {}
  // Only a direct block can be undone here. With a list behind it, even beside a direct one, this
  // line is passed over and the next renders nothing. Both returns stand after the hooks, whose
  // order must not change.
  if (blocking && !blockingByList) return <UnblockButton profile={profile} />
  if (blocking || blockingByList || blockedBy) return null
  // Takes the place of the caller's onFollow in the follow button, so that the subscribe button
  // hears of it too. The caller may have passed none.
  const followed = () => {
    setJustFollowed(true)
    onFollow?.()
  }
  return (
    <>
      {!minimal && <MessageProfileButton profile={profile} />}
      {!minimal && moderationOpts && canSubscribeTo(told) && (
        <SubscribeProfileButton
          profile={told}
          moderationOpts={moderationOpts}
          justFollowed={justFollowed}
        />
      )}
      <FollowButton {...rest} profile={told} onFollow={followed} />
    </>
  )
}

function FollowButton(props: Props) {
  const {t} = useLingui()
  const {profile} = props
  const {follow, unfollow} = useFollowing(props)
  const {following, followedBy} = profile.viewer ?? {}
  // Following wins over being followed: with both set it reads Following, with followedBy alone
  // Follow back, and without a viewer Follow.
  const text = following ? t`Following` : followedBy ? t`Follow back` : t`Follow`
  return (
    <Button
      testID={following ? 'unfollowBtn' : 'followBtn'}
      label={text}
      size="small"
      color={following ? 'secondary' : 'primary'}
      onPress={following ? unfollow : follow}
      // In some languages it says much, on phones that are narrow.
      style={a.px_md}
    >
      <ButtonText>{text}</ButtonText>
    </Button>
  )
}
