import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {listingTitle} from '@/lib/shop/listings/rules'
import {UNCOUNTED} from '@/lib/shop/stock'
import {deriveListPrice} from '@/lib/trade/list-price'
import {type ComposerListing, decimalOf, linksOf, quoteOnly, takeOf} from './listing'

interface Words {
  title: string
  description: string
  /** Their addresses on the own backend. */
  images: string[]
}

/** A listing as the backend takes it. */
export type Thing = ReturnType<typeof thingOf>

export function thingOf(listing: ComposerListing, words: Words) {
  const {kind, projectId} = listing
  if (kind === 'link') {
    const {product, service} = linksOf(listing)
    // A thing of its own never becomes a link, nor the other way round: it would keep what the other was.
    if (service) return {kind: 'service link' as const, fields: service}
    if (product) return {kind: 'product link' as const, fields: product}
    throw new Error(i18n._(msg`Choose what the post links to.`))
  }
  // Nothing goes on sale without a picture, and the post would be out by the time it is refused.
  if (!words.images.length) {
    throw new Error(i18n._(msg`The pictures could not be uploaded. Please try again.`))
  }
  const fields = {
    title: listingTitle(words.title),
    description: words.description.trim(),
    images: words.images,
    price: deriveListPrice(takeOf(listing), listing.currency),
    currency: listing.currency,
    ...(projectId && {projectId}),
  }
  const {isFile, file} = listing.product
  return kind === 'product'
    ? {
        kind,
        fields: {...fields, ...productFields(listing)},
        /** What its buyers get. */
        file: isFile ? file : undefined,
      }
    : {
        kind,
        // A service that names no price answers with one.
        fields: {...fields, ...serviceFields(listing), ...(quoteOnly(listing) && {price: null})},
        shape: bookingShape(listing),
      }
}

function productFields(listing: ComposerListing) {
  const {isFile, stock, condition, delivery, wasTake, weightKg} = listing.product
  const before = decimalOf(wasTake)
  const weight = decimalOf(weightKg)
  // An earlier price that was lower is no reduction.
  const compareAtPrice = before > takeOf(listing) ? deriveListPrice(before, listing.currency) : null
  if (isFile) {
    return {
      stock: UNCOUNTED,
      condition: 'digital' as const,
      deliveryMethod: 'digital' as const,
      compareAtPrice,
      weightKg: null,
    }
  }
  return {
    stock,
    condition,
    deliveryMethod: delivery,
    compareAtPrice,
    weightKg: weight > 0 ? weight : null,
  }
}

const serviceFields = ({service}: ComposerListing) => ({
  durationMinutes: service.durationMinutes,
  capacity: service.capacity,
  cancellationWindowHours: service.cancellationHours,
})

/** How a service is booked: the backend takes this by a request of its own. */
const bookingShape = ({service}: ComposerListing) => ({
  bookingUnit: service.bookedBy,
  confirmationMode: service.autoConfirm ? ('auto' as const) : ('manual' as const),
  serviceMode: service.place,
  capacity: service.capacity,
  quotesEnabled: service.quotes,
})
