import type {FocusedKey} from '@/state/studio/queries/focused/titles'
import type {FocusedConfig} from '../config'
import {AUDIENCE} from './audience'
import {LIVE} from './live'
import {SHOP} from './shop'

/** Every view that can fill the workspace, by its key. */
export const FOCUSED_VIEW_CONFIGS: Readonly<Record<FocusedKey, FocusedConfig>> = {
  ...SHOP,
  ...LIVE,
  ...AUDIENCE,
}
