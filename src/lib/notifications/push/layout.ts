import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'

/** What decides about pushes: the edition. "older" is a build for neither of the two. */
export type Layout = 'games' | 'v1' | 'older'

export const LAYOUT: Layout = IS_GAMES_APP ? 'games' : IS_MIRVAK_V1 ? 'v1' : 'older'
