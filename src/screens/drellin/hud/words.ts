import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Callout} from '../driver/events'

const TIERS = [msg`Glowing`, msg`Bright`, msg`Burning`, msg`Among the stars`]

/** What is called out. */
export function calloutWords({kind, value}: Callout, number: string): MessageDescriptor {
  switch (kind) {
    case 'edge':
      return msg`Edge`
    case 'jackpot':
      return msg`Jackpot ×${number}`
    case 'bank':
      return msg`Banked +${number}`
    case 'ride':
      return msg`Riding ×${number}`
    case 'revive':
      return msg`Back in the light`
    case 'tier':
      return TIERS[Math.min(TIERS.length, value) - 1]
  }
}
