import {useState} from 'react'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {FollowButton} from '@/components/people/FollowButton'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfileQuery} from '@/state/people/queries/profile/query'

interface Props {
  did: string
  enabled?: boolean
}

export const ThreadItemAnchorFollowButton = ({did, enabled = true}: Props) =>
  enabled && <ThreadItemAnchorFollowButtonInner did={did} />

/** Waits for the whole profile: a post's view of its author may not know whether the reader follows them. */
function ThreadItemAnchorFollowButtonInner({did}: {did: string}) {
  const {data: profile} = useProfileQuery({did})
  return profile ? <OfAuthor profile={profile} /> : null
}

/** For authors whom the reader does not follow yet. Once pressed it stays, so that it can be taken back. */
function OfAuthor({profile}: {profile: ProfileViewDetailed}) {
  const moderationOpts = useModerationOpts()
  const [wasFollowing] = useState(Boolean(useProfileShadow(profile).viewer?.following))
  if (wasFollowing || !moderationOpts) return null
  return (
    <FollowButton
      profile={profile}
      moderationOpts={moderationOpts}
      logContext="PostThreadItem"
      withIcon={false}
    />
  )
}
