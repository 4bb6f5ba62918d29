import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

/** Fonts that go together on a store's page, as its styles name them. */
export interface FontPair {
  key: 'clean' | 'editorial' | 'soft' | 'classic'
  name: MessageDescriptor
  bodyFont: string
  headingFont: string
}

const INTER = "'Inter', system-ui, sans-serif"
const JAKARTA = "'Plus Jakarta Sans', system-ui, sans-serif"
const CORMORANT = "'Cormorant Garamond', Georgia, serif"

/** The first stands for every key that is none of these. */
export const FONT_PAIRS: readonly FontPair[] = [
  {
    key: 'clean',
    name: msg({message: 'Clean', context: 'Style of letters'}),
    bodyFont: INTER,
    headingFont: INTER,
  },
  {
    key: 'editorial',
    name: msg`Editorial`,
    bodyFont: INTER,
    headingFont: "'Playfair Display', Georgia, serif",
  },
  {
    key: 'soft',
    name: msg({message: 'Soft', context: 'Style of letters'}),
    bodyFont: JAKARTA,
    headingFont: JAKARTA,
  },
  {
    key: 'classic',
    name: msg({message: 'Classic', context: 'Style of letters'}),
    bodyFont: CORMORANT,
    headingFont: CORMORANT,
  },
]

export const fontPair = (key: string) => FONT_PAIRS.find(pair => pair.key === key) ?? FONT_PAIRS[0]
