import {averageOf, personOf} from '../commerce/views'
import type {Diary} from './diary'
import type {Booking, QuoteRequest, Resource, Review, Service} from './rows'

export const reviewsOf = (diary: Diary, serviceId: string) =>
  diary.reviews.filter(({service_id, is_visible}) => service_id === serviceId && is_visible)

export function serviceView(diary: Diary, service: Service, reader: string) {
  const {handle, displayName, avatar} = personOf(diary.world, service.seller_did)
  const store = diary.world.market.storeOf(service.seller_did, service.project_id ?? undefined)
  const reviews = reviewsOf(diary, service.id)
  const booked = [...diary.bookings.values()].filter(({service_id}) => service_id === service.id)
  return {
    ...service,
    seller_handle: handle,
    seller_display_name: displayName,
    seller_avatar: avatar,
    seller_name: store?.storeName,
    booking_count: booked.length,
    average_rating: averageOf(reviews.map(({rating}) => rating)),
    review_count: reviews.length,
    is_mine: reader === service.seller_did,
  }
}

/** Who holds what kind of room, and who teaches, is everybody's to know; how to reach them isn't. */
export function resourceView({skills: _, ...resource}: Resource, isPublic = false) {
  const {email, phone, linked_did, ...open} = resource
  return isPublic ? open : resource
}

/** Who stood at the counter gave none. */
const hasCard = ({payment_mode, channel}: Booking) =>
  payment_mode !== 'on_arrival' && channel !== 'walk_in'

export function bookingView(diary: Diary, booking: Booking) {
  const {non_refundable_deposit, resource_ids, ...told} = booking
  const buyer = booking.customer_did && personOf(diary.world, booking.customer_did)
  return {
    ...told,
    capacity_used: booking.party_size,
    stripe_payment_method_id: hasCard(booking) ? `pm_${booking.id}` : null,
    buyer_handle: buyer ? buyer.handle : null,
    buyer_display_name: buyer ? buyer.displayName : null,
    buyer_avatar: buyer ? buyer.avatar : null,
    resources: resource_ids.flatMap(id => {
      const resource = diary.resources.get(id)
      return resource ? {id, name: resource.name, kind: resource.kind, color: resource.color} : []
    }),
  }
}

export function quoteView(diary: Diary, request: QuoteRequest) {
  const {title, currency} = diary.service(request.service_id)
  const seller = personOf(diary.world, request.seller_did)
  const customer = personOf(diary.world, request.customer_did)
  return {
    ...request,
    service_title: title,
    service_currency: currency,
    seller_handle: seller.handle,
    seller_display_name: seller.displayName,
    seller_avatar: seller.avatar,
    customer_handle: customer.handle,
    customer_display_name: customer.displayName,
    customer_avatar: customer.avatar,
  }
}

export function reviewView(diary: Diary, {helped, ...review}: Review) {
  const {handle, displayName, avatar} = personOf(diary.world, review.reviewer_did)
  return {
    ...review,
    helpful_count: helped.size,
    reviewer_handle: handle,
    reviewer_display_name: displayName,
    reviewer_avatar: avatar,
  }
}
