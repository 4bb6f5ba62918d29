/*
 * Turns the id of a look into its translated name through a fixed table, and hands an unlisted id
 * back untouched.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

/**
 * One message for two entries, so the card back and the frame can't drift apart in wording.
 */
const MIRVAK = msg`Mirvak`

const NAMES: Record<string, MessageDescriptor | undefined> = {
  'back.classic': msg`Classic`,
  'back.royal': msg`Royal`,
  'back.zellige': msg`Zellige`,
  'back.dune': msg`Dunes`,
  'back.night': msg`Night sky`,
  'back.mirvak': MIRVAK,
  'felt.green': msg`Green`,
  'felt.royal': msg`Blue`,
  'felt.crimson': msg`Crimson`,
  'felt.sand': msg`Sand`,
  'felt.midnight': msg`Midnight`,
  'frame.none': msg`No frame`,
  'frame.silver': msg`Silver`,
  'frame.gold': msg`Gold`,
  'frame.flame': msg`Flame`,
  'frame.mirvak': MIRVAK,
}

/** What a look is called. One that this version doesn't know keeps its id. */
export function itemName(id: string, translate: (text: MessageDescriptor) => string): string {
  // The own-property test keeps an id such as 'toString' from finding what every object inherits.
  const name = Object.hasOwn(NAMES, id) ? NAMES[id] : undefined
  return name ? translate(name) : id
}
