import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {writePrice} from '@/lib/currency/currency'

type Translate = (message: MessageDescriptor) => string

interface Item {
  /** "service", or anything else for a product. */
  kind: string
  title: string
  price?: number | null
  currency?: string | null
}

const priceText = ({price, currency}: Item) =>
  price && price > 0 && currency ? writePrice(price, currency) : ''

const LONGEST = 140
/** A cut at a blank before it would leave too little. */
const SHORTEST = 60
/** Up to the first mark that ends a sentence, and not a point within a number or an address. */
const SENTENCE = /^.*?[^.!?؟۔][.!?؟۔](?=\s|$)/

/** The first sentence of a long description, or as many of its words as fit. */
export function shortDescription(description?: string | null): string {
  const text = (description ?? '').replace(/\s+/g, ' ').trim()
  if (text.length <= LONGEST) return text
  const sentence = SENTENCE.exec(text)?.[0]
  if (sentence && sentence.length <= LONGEST + 1) return sentence.trim()
  const cut = text.slice(0, LONGEST).replace(/[\uD800-\uDBFF]$/, '')
  const blank = cut.lastIndexOf(' ')
  return `${cut.slice(0, blank > SHORTEST ? blank : undefined).trim()}…`
}

/** The post that announces a new listing. */
export function buildListingPostText({
  _,
  item,
  link,
}: {
  _: Translate
  item: Item & {description?: string | null}
  link: string
}): string {
  const call = item.kind === 'service' ? msg`Book it here: ${link}` : msg`Buy it here: ${link}`
  return [item.title.trim(), priceText(item), shortDescription(item.description), _(call)]
    .filter(Boolean)
    .join('\n')
}

/** One sentence that offers a listing. */
export function buildSellablePostDraft({
  _,
  item,
  storeLink,
  shopName,
}: {
  _: Translate
  item: Item
  storeLink: string
  shopName?: string | null
}): string {
  const title = item.title.trim()
  const shop = shopName?.trim()
  const price = priceText(item)
  if (item.kind === 'service') {
    if (shop && price) return _(msg`Book ${title} at ${shop} for ${price}: ${storeLink}`)
    if (shop) return _(msg`Book ${title} at ${shop}: ${storeLink}`)
    if (price) return _(msg`Book ${title} for ${price}: ${storeLink}`)
    return _(msg`Book ${title}: ${storeLink}`)
  }
  if (shop && price) return _(msg`${title} from ${shop}, for ${price}: ${storeLink}`)
  if (shop) return _(msg`${title} from ${shop}: ${storeLink}`)
  if (price) return _(msg`${title}, for ${price}: ${storeLink}`)
  return _(msg`${title} is for sale here: ${storeLink}`)
}
