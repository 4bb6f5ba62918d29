import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {Button, ButtonText} from '@/components/Button/Button'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useRequireAuth, useSession} from '@/state/session'
import {useFollowPress} from './useFollowPress'

interface Props {
  profile: AnyProfileView
  logContext: string
}

/** For people whom the reader does not follow yet. Once pressed it stays, so that it can be taken back. */
export function FollowButton({profile: held, logContext}: Props) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const requireAuth = useRequireAuth()
  const profile = useProfileShadow(held)
  const {isFollowing, press} = useFollowPress(profile, logContext)
  const [wasFollowing] = useState(isFollowing)
  const {did, viewer} = profile
  if (did === currentAccount?.did || wasFollowing || viewer?.blocking || viewer?.blockedBy) {
    return null
  }
  const name = createSanitizedDisplayName(profile)
  return (
    <Button
      testID="followBtn"
      label={isFollowing ? t`Unfollow ${name}` : t`Follow ${name}`}
      size="small"
      color={isFollowing ? 'secondary' : 'primary_subtle'}
      hitSlop={{top: 6, bottom: 6}}
      onPress={() => requireAuth(press)}
    >
      <ButtonText>{isFollowing ? t`Following` : t`Follow`}</ButtonText>
    </Button>
  )
}
