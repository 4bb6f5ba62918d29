import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** What the comments, share or post menu island is to open on. Without a kind, it is the comments. */
export interface PostIslandSummons {
  kind?: 'share' | 'post-menu'
  [more: string]: unknown
}

const pending = createStore<PostIslandSummons | null>(null, 'always')

export const openSpineComments = (summons: PostIslandSummons) => pending.set(summons)
export const openSpineShare = (summons: PostIslandSummons) =>
  pending.set({...summons, kind: 'share'})
export const openSpinePostMenu = (summons: PostIslandSummons) =>
  pending.set({...summons, kind: summons.kind ?? 'post-menu'})

export function closeSpineComments() {
  if (pending.get()) pending.set(null)
}

export const useSpineComments = () => pending.useValue()

registerAccountReset('post islands', closeSpineComments)
