import {FollowButton} from '@/components/people/FollowButton'
import {useProfileQuery} from '@/state/queries/profile/query'

interface Props {
  did: string
  enabled?: boolean
}

export const ThreadItemAnchorFollowButton = ({did, enabled = true}: Props) =>
  enabled && <ThreadItemAnchorFollowButtonInner did={did} />

/** Waits for the whole profile: a post's view of its author may not know whether the reader follows them. */
function ThreadItemAnchorFollowButtonInner({did}: {did: string}) {
  const {data: profile} = useProfileQuery({did})
  return profile ? <FollowButton profile={profile} logContext="PostThreadItem" /> : null
}
