import type {OfferLine} from './draft'

/** One more thing to offer, which its owner has yet to name. */
export function newOfferLine(offers: readonly OfferLine[]): OfferLine {
  let number = offers.length + 1
  while (offers.some(({key}) => key === `own-${number}`)) number++
  return {key: `own-${number}`, title: '', take: 0, minutes: 60, on: true}
}
