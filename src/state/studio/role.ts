import {useIsSeller} from '@/state/money/queries/seller'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {type Maturity, useSellerMaturity} from './maturity'

type StudioStage = `${'creator' | 'seller'}-${Maturity}`

const MANY_POSTS = 50
const MANY_FOLLOWERS = 1000

const isKind = (kind: string, stage: string | null | undefined) =>
  ['setup', 'active', 'power'].some(maturity => stage === `${kind}-${maturity}`)
export const isSellerRole = (stage?: string | null) => isKind('seller', stage)
export const isCreatorRole = (stage?: string | null) => isKind('creator', stage)
/** For a studio with rooms by rank; the app's own road is `useSellerMaturity`. So is `useStudioRole`. */
export const isActiveStudioRole = (stage?: string | null) =>
  isSellerRole(stage) || isCreatorRole(stage)

/** What the account does here, and how much of it. */
export function useStudioRole(): StudioStage {
  const sells = useIsSeller()
  const {stage} = useSellerMaturity({enabled: sells})
  const {data: profile} = useProfileQuery({did: useSession().currentAccount?.did})
  if (sells) return `seller-${stage}`
  const {followersCount = 0, postsCount = 0} = profile ?? {}
  if (followersCount >= MANY_FOLLOWERS) return 'creator-power'
  return postsCount >= MANY_POSTS ? 'creator-active' : 'creator-setup'
}
