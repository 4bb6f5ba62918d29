import type {Theme} from '@/components/theme'
import {ACCENT, surfaceColors} from './tokens'

interface ShellConfig {
  /** Of the bar at the card's edge. */
  accentColor: string | null
  showBorder: boolean
  /** It stands on the secondary surface, not on a card's own fill. */
  useSurfaceBg: boolean
}

const PLAIN: ShellConfig = {accentColor: null, showBorder: true, useSurfaceBg: false}
const marked = (accentColor: string): ShellConfig => ({...PLAIN, accentColor})
const BARE: ShellConfig = {...PLAIN, showBorder: false}

const of = (config: ShellConfig, kinds: string) =>
  kinds.split(' ').map((kind): [string, ShellConfig] => [kind, config])

const SHELLS = new Map([
  ...of(
    marked(ACCENT.amber.base),
    'action-item order-fulfillment low-stock-alert cart-abandonment return-request scheduled-stream battle-upcoming',
  ),
  ...of(marked(ACCENT.red.base), 'dispute-alert'),
  ...of(marked(ACCENT.purple.base), 'ai-insight capability-suggestion'),
  ...of(marked(ACCENT.teal.base), 'cohort-insight'),
  ...of(
    BARE,
    'metric-summary revenue-summary store-health profile-views social-recap wallet-status story-recap live-shopping-recap broadcast-channel gift-income payout-status content-commerce-attribution',
  ),
  ...of({...BARE, useSurfaceBg: true}, 'follower-milestone order-pipeline'),
])

/** The frame of a kind of card. */
export const getCardShellConfig = (kind: string): ShellConfig => SHELLS.get(kind) ?? PLAIN

/**
 * How a card's emblem is drawn; a tone that nobody knows has none. For cards with a large emblem behind
 * their words; the cockpit's have none.
 */
export function emblemStyle(tone: string, theme: Pick<Theme, 'name'>) {
  switch (tone) {
    case 'calm':
      return {opacity: 0.12, color: surfaceColors(theme).textPrimary}
    case 'attention':
      return {opacity: 0.3, color: ACCENT.amber.base}
    case 'critical':
      return {opacity: 0.35, color: ACCENT.red.base}
    case 'live':
      return {opacity: 0.3, color: ACCENT.teal.base}
  }
}
