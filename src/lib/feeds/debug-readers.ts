import {setting} from '@/env/settings'

/** Accounts that see the discover feed's debug data as in an internal build: DIDs set apart by commas. */
export const DISCOVER_DEBUG_DIDS: Record<string, boolean> = Object.fromEntries(
  setting('DISCOVER_DEBUG_DIDS')
    .split(',')
    .filter(Boolean)
    .map(did => [did.trim(), true]),
)
