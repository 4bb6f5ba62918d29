import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {
  buyerPrice,
  type ComposerListing,
  decimalOf,
  type Need,
  quoteOnly,
  thingKindOf,
} from './listing'

type Words<Value extends string> = (i18n: I18n, value: Value) => string

/** Asks for what is missing. */
export function needSentence(i18n: I18n, need: Need): string | undefined {
  switch (need) {
    case 'title':
      return i18n._(msg`Give it a title.`)
    case 'media':
      return i18n._(msg`Add a photo or a video.`)
    case 'price':
      return i18n._(msg`Say what you want to get for it.`)
    case 'file':
      return i18n._(msg`Add the file that buyers get.`)
    case 'pick':
      return i18n._(msg`Choose what the post links to.`)
    case 'words':
      return i18n._(msg`Write a few words about it.`)
  }
}

/** The three kinds of new things that a post can sell. */
export const thingWord: Words<'product' | 'file' | 'service'> = (i18n, kind) =>
  ({
    product: i18n._(msg({message: 'Product', context: 'Kind of thing on sale'})),
    file: i18n._(msg({message: 'File', context: 'Kind of thing on sale'})),
    service: i18n._(msg({message: 'Service', context: 'Kind of thing on sale'})),
  })[kind]

/** The listing in a line. */
export function sellSummary(i18n: I18n, listing: ComposerListing): string {
  const {kind, link} = listing
  if (kind === 'link') {
    const [first, ...others] = link.service ? [link.service] : link.products
    if (!first) return i18n._(msg`Link to something on sale`)
    return others.length ? `${first.title} +${others.length}` : first.title
  }
  const word = thingWord(i18n, thingKindOf(listing))
  const price = buyerPrice(listing) ?? (quoteOnly(listing) && i18n._(msg`Price on request`))
  return price ? `${word} · ${price}` : word
}

export const conditionWord: Words<ComposerListing['product']['condition']> = (i18n, condition) =>
  ({
    new: i18n._(msg({message: 'New', context: 'Condition of a thing on sale'})),
    used: i18n._(msg({message: 'Used', context: 'Condition of a thing on sale'})),
    refurbished: i18n._(msg({message: 'Refurbished', context: 'Condition of a thing on sale'})),
  })[condition]

export const deliveryWord: Words<ComposerListing['product']['delivery']> = (i18n, delivery) =>
  ({
    shipping: i18n._(msg`Delivery`),
    pickup: i18n._(msg`Pickup`),
    cod: i18n._(msg`Cash on delivery`),
  })[delivery]

export const placeWord: Words<ComposerListing['service']['place']> = (i18n, place) =>
  ({
    in_person: i18n._(msg`At your place`),
    at_customer: i18n._(msg`At the customer’s`),
    remote: i18n._(msg`Online`),
    phone: i18n._(msg`By phone`),
  })[place]

export const bookedByWord: Words<ComposerListing['service']['bookedBy']> = (i18n, unit) =>
  ({
    slot: i18n._(msg`By appointment`),
    day: i18n._(msg`By the day`),
    night: i18n._(msg`By the night`),
  })[unit]

export function minutesText(i18n: I18n, minutes: number) {
  const shown = i18n.number(minutes)
  return i18n._(msg`${shown} min`)
}

/** The details in a line, for as long as their fields are folded away. */
export function detailsLine(i18n: I18n, {kind, product, service}: ComposerListing): string {
  if (kind === 'service') {
    const {bookedBy, durationMinutes, place} = service
    const how =
      bookedBy === 'slot' ? minutesText(i18n, durationMinutes) : bookedByWord(i18n, bookedBy)
    return `${how} · ${placeWord(i18n, place)}`
  }
  const {isFile, stock, condition, delivery, weightKg} = product
  if (isFile) return i18n._(msg`Reduced price`)
  const left = i18n.number(stock)
  const parts = [
    i18n._(msg`${left} in stock`),
    conditionWord(i18n, condition),
    deliveryWord(i18n, delivery),
  ]
  const weight = decimalOf(weightKg)
  if (weight > 0) {
    const kilos = i18n.number(weight, {maximumFractionDigits: 3})
    parts.push(i18n._(msg`${kilos} kg`))
  }
  return parts.join(' · ')
}
