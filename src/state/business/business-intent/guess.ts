import {isSeller, sellerKind} from '@/lib/sentences/sellers'

/** The kinds of business that somebody can have in mind, in the order in which they are looked for. */
const KINDS = ['stay', 'food', 'services', 'shop'] as const
export type BusinessKind = (typeof KINDS)[number]

/** Whether a text reads like somebody who sells or hosts, and what. */
export const businessIntentOf = (text: string): {kind?: BusinessKind} | undefined =>
  isSeller(text) ? {kind: sellerKind(text, KINDS)} : undefined
