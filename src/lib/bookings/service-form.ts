import {type ArchetypeInput, readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {BookingUnit} from '@/lib/bookings/api/record'
import type {
  PaymentMode,
  Service,
  ServiceInput,
  ServiceMode,
  ServiceStatus,
} from '@/lib/bookings/api/services/record'
import {readNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'
import {listingTitle, readPrice} from '@/lib/shop/listings/rules'
import {deriveListPrice, deriveSellerTake} from '@/lib/trade/list-price'

/** What a seller writes of a service. Figures are kept as they were typed. */
export interface ServiceForm {
  title: string
  description: string
  images: string[]
  durationMinutes: string
  /** The duration is typed, and not one of those that are offered. */
  isCustomDuration: boolean
  /** What the seller wants to get. */
  price: string
  currency: string
  serviceMode: ServiceMode
  /** Where people come, if that is more than the shop tells yet. The shop gets it as the service comes on sale. */
  street: string
  serviceAreaKm: number | null
  capacity: string
  bookingUnit: BookingUnit
  quotesEnabled: boolean
  isAutoConfirmed: boolean
  cancellationWindowHours: string
  bufferBeforeMinutes: string
  bufferAfterMinutes: string
  paymentMode: PaymentMode
  depositType: string
  depositValue: string
  /** What it costs not to come. */
  noShowFee: string
  resourceSelection: string
  publishToWebsite: boolean
  metaTitle: string
  metaDescription: string
}

/** What it says of where people come; empty where nobody does. */
export const streetOf = ({serviceMode, street}: ServiceForm) =>
  serviceMode === 'in_person' ? street.trim() : ''

export const DURATIONS = [15, 30, 45, 60, 90, 120, 180, 240]
export const AREAS = [5, 10, 25, 50]
const FREE_HOURS = 24

export function formOfService(service: Service): ServiceForm {
  const archetype = readServiceArchetype(service)
  const take = service.price ? deriveSellerTake(service.price, service.currency) : 0
  const duration = service.durationMinutes ?? 60
  return {
    title: service.title,
    description: service.description ?? '',
    images: service.images,
    durationMinutes: String(duration),
    isCustomDuration: !DURATIONS.includes(duration),
    price: take > 0 ? writeNumber(take) : '',
    currency: service.currency ?? 'USD',
    serviceMode: archetype.serviceMode,
    street: '',
    serviceAreaKm: archetype.serviceAreaKm,
    capacity: String(archetype.capacity),
    bookingUnit: archetype.bookingUnit,
    quotesEnabled: archetype.quotesEnabled,
    isAutoConfirmed: archetype.confirmationMode === 'auto',
    cancellationWindowHours: String(service.cancellationWindowHours ?? FREE_HOURS),
    bufferBeforeMinutes: String(service.bufferBeforeMinutes ?? 0),
    bufferAfterMinutes: String(service.bufferAfterMinutes ?? 0),
    paymentMode: service.paymentMode ?? 'full',
    depositType: service.depositType ?? 'percent',
    depositValue: writeNumber(service.depositValue ?? 20),
    noShowFee: service.noShowFeeCents ? writeNumber(service.noShowFeeCents / 100) : '',
    resourceSelection: service.resourceSelection,
    publishToWebsite: Boolean(service.publishToWebsite),
    metaTitle: service.metaTitle ?? '',
    metaDescription: service.metaDescription ?? '',
  }
}

/** A whole number above 0 that somebody typed, or 0. */
export const typedCount = (text: string) => Math.max(0, Math.trunc(readNumber(text) ?? 0))

/** Free cancellation always ends some hours before the start. */
export const typedWindow = (text: string) => typedCount(text) || FREE_HOURS

/** The seller names a price for each job. */
export const hasNoPrice = ({quotesEnabled, price}: Pick<ServiceForm, 'quotesEnabled' | 'price'>) =>
  quotesEnabled && !price.trim()

/** Nobody pays for it, not even on the day: a table that is kept. */
export const isFree = (service: Service) =>
  service.price === 0 &&
  service.paymentMode === 'on_arrival' &&
  !readServiceArchetype(service).quotesEnabled

/** A typed 0 is a price. Without one, only what was free before still is. */
export const isFormFree = (
  {paymentMode, quotesEnabled, price, currency}: ServiceFormPrice,
  service: Service,
) =>
  paymentMode === 'on_arrival' &&
  !quotesEnabled &&
  (price.trim() ? readNumber(price, currency) === 0 : isFree(service))

type ServiceFormPrice = Pick<ServiceForm, 'paymentMode' | 'quotesEnabled' | 'price' | 'currency'>

/** What buyers pay. A price that was left alone keeps its cents. */
export function listPriceOf(form: ServiceForm, service: Service): number {
  if (service.price && form.price === formOfService(service).price) return service.price
  const take = readPrice(form.price, form.currency)
  return take > 0 ? deriveListPrice(take, form.currency) : 0
}

export type ServiceProblem = 'title' | 'duration' | 'price' | 'deposit' | 'noShowFee'

export const FIELDS_OF: Record<ServiceProblem, (keyof ServiceForm)[]> = {
  title: ['title'],
  duration: ['durationMinutes', 'bookingUnit'],
  price: ['price', 'quotesEnabled', 'paymentMode'],
  deposit: ['depositValue', 'depositType', 'paymentMode', 'price'],
  noShowFee: ['noShowFee', 'paymentMode'],
}

/** What keeps it from being saved. */
export function serviceProblems(form: ServiceForm, service: Service): ServiceProblem[] {
  const problems: ServiceProblem[] = []
  const price = listPriceOf(form, service)
  if (!form.title.trim()) problems.push('title')
  if (!typedCount(form.durationMinutes)) problems.push('duration')
  if (!price && !hasNoPrice(form) && !isFormFree(form, service)) problems.push('price')
  if (form.paymentMode === 'deposit') {
    const deposit = readNumber(form.depositValue, form.currency) ?? 0
    const isShare = form.depositType === 'percent'
    // Where each job has its own price, an amount has no other end.
    const most = isShare ? 100 : price || Number.POSITIVE_INFINITY
    if (deposit < (isShare ? 1 : 0.01) || deposit > most) {
      problems.push('deposit')
    }
  }
  if (form.paymentMode === 'card_hold' && !noShowFeeCentsOf(form)) problems.push('noShowFee')
  return problems
}

const noShowFeeCentsOf = ({noShowFee, currency}: ServiceForm) =>
  Math.round(readPrice(noShowFee, currency) * 100)

const capacityOf = ({capacity}: ServiceForm) => typedCount(capacity) || 1

/** How it is booked, which has a request of its own. */
export const archetypeInput = (form: ServiceForm): ArchetypeInput => ({
  confirmationMode: form.isAutoConfirmed ? 'auto' : 'manual',
  capacity: capacityOf(form),
  serviceMode: form.serviceMode,
  serviceAreaKm: form.serviceMode === 'at_customer' ? form.serviceAreaKm : null,
  bookingUnit: form.bookingUnit,
  quotesEnabled: form.quotesEnabled,
})

export function serviceInput(
  form: ServiceForm,
  service: Service,
  status: ServiceStatus,
): ServiceInput {
  const {images, paymentMode, cancellationWindowHours: hours} = form
  const hasDeposit = paymentMode === 'deposit'
  // A service that can't be cancelled for free stays so until somebody says otherwise.
  const isWindowTouched = hours !== formOfService(service).cancellationWindowHours
  return {
    title: listingTitle(form.title),
    description: form.description.trim() || null,
    ...((images.length > 0 || service.images.length > 0) && {images}),
    price: listPriceOf(form, service),
    currency: form.currency,
    durationMinutes: typedCount(form.durationMinutes),
    capacity: capacityOf(form),
    ...(isWindowTouched && {cancellationWindowHours: typedWindow(hours)}),
    bufferBeforeMinutes: typedCount(form.bufferBeforeMinutes),
    bufferAfterMinutes: typedCount(form.bufferAfterMinutes),
    paymentMode,
    depositType: hasDeposit ? form.depositType : null,
    depositValue: hasDeposit ? (readNumber(form.depositValue, form.currency) ?? null) : null,
    ...(paymentMode === 'card_hold'
      ? {noShowFeeCents: noShowFeeCentsOf(form)}
      : // Without a card as security nobody could take back what it cost not to come.
        service.paymentMode === 'card_hold' && {noShowFeeCents: 0}),
    resourceSelection: form.resourceSelection,
    publishToWebsite: form.publishToWebsite,
    metaTitle: form.metaTitle.trim() || null,
    metaDescription: form.metaDescription.trim() || null,
    // One that was archived on another phone since stays so.
    ...(status !== service.status && {status}),
  }
}

/** A service names a price or is free, or people can ask for one. A draft that does neither would be a page without a way on. */
export const canBePublished = (service: Service): boolean =>
  (service.price ?? 0) > 0 || isFree(service) || readServiceArchetype(service).quotesEnabled
