import {IS_DEV} from './common'
import {flag, setting} from './settings'

/** The games edition carries more than one game: it opens on its tabs, with chips and a shop. */
export const OTHER_GAMES = flag('OTHER_GAMES')
/** The camp that one walks through is the first tab. */
export const WORLD_AVAILABLE = flag('WORLD_AVAILABLE')
export const DRELLIN_AVAILABLE = flag('DRELLIN_AVAILABLE', true)
/** A purse without a backend, for work on the pages. */
export const PURSE_MOCK = IS_DEV && flag('PURSE_MOCK')
/** Help two phones to find each other where the backend names nobody for it. */
export const STUN_URLS = setting('STUN_URLS')
  .split(/[\s,]+/)
  .filter(Boolean)
