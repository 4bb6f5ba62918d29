import {didOf} from '../../world/identities'
import {BOOKED_ORDER} from '../../world/market/sales'
import {pictureOf} from '../../world/market/seed'
import type {Diary} from './diary'
import {book} from './making'
import {
  type Booking,
  newResource,
  newService,
  type QuoteRequest,
  type Service,
  STORE,
  type Taken,
} from './rows'
import {OFFERS, type Offer, SAID} from './seed-services'
import {TRADESPEOPLE} from './seed-trades'
import {slotsOn} from './times'
import {dayIn, SHOPS_ZONE, shiftDay, timeIn} from './zones'

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE
const inDays = (days: number) => new Date(Date.now() + days * DAY).toISOString()
const today = () => dayIn(Date.now(), SHOPS_ZONE)

const WEEK = [0, 1, 2, 3, 4, 5, 6]
/** They work on Sundays, too. */
const EVERY_DAY = ['riad', 'rachid', 'houda']
const CARDS = ['soukaina', 'rachid', 'ilyas', 'riad']
/** A day on which nobody works. */
const CLOSED_IN_DAYS = 9

/** Fills an empty diary, with times that count from now. */
export function seedDiary(diary: Diary) {
  const offers = [...OFFERS, ...TRADESPEOPLE]
  for (const offer of offers) seedOffer(diary, offer)
  for (const by of new Set(offers.map(one => one.by))) seedHours(diary, by)
  for (const by of CARDS) diary.cardSellers.add(didOf(by))
  diary.staff.push({
    id: 'staff-houda',
    storeDid: didOf('karim'),
    staffDid: didOf('houda'),
    role: 'stylist',
    isActive: true,
    acceptedAt: inDays(-200),
    displayName: 'Houda',
    resourceId: 'houda-teaches',
  })
  seedReviews(diary)
  seedBookings(diary)
  seedQuotes(diary)
  seedMany(diary, diary.world.bookingCount)
}

function seedOffer(diary: Diary, offer: Offer) {
  const {by, pictures, post, resources = [], ...told} = offer
  const seller_did = didOf(by)
  const images = pictures.map((one, at) => pictureOf(diary.world, one, `${offer.id}-${at}`))
  diary.services.set(
    offer.id,
    newService({
      status: 'active',
      publish_to_website: true,
      created_at: inDays(-120),
      ...told,
      seller_did,
      images,
      post_uri: diary.world.postsByName.get(post ?? '') ?? null,
    }),
  )
  for (const [sort_order, {id, name, kind = 'staff', staff, color}] of resources.entries()) {
    const staff_did = staff ? didOf(staff) : null
    const skills = [offer.id]
    diary.resources.set(
      id,
      newResource({
        id,
        seller_did,
        name,
        kind,
        staff_did,
        linked_did: staff_did,
        sort_order,
        skills,
        color: color ?? null,
        timezone: SHOPS_ZONE,
      }),
    )
  }
}

/** Monday to Saturday with a pause at noon, and one day off. */
function seedHours(diary: Diary, by: string) {
  const place = {seller_did: didOf(by), resource_id: STORE}
  for (const weekday of WEEK.filter(day => day || EVERY_DAY.includes(by))) {
    for (const [start, end] of [
      ['09:00:00', '13:00:00'],
      ['14:00:00', '18:00:00'],
    ]) {
      diary.rules.push({
        ...place,
        id: `rule-${by}-${weekday}-${start}`,
        rule_type: 'weekly',
        weekday,
        override_date: null,
        start_time: start,
        end_time: end,
        valid_from: null,
        valid_until: null,
      })
    }
  }
  if (EVERY_DAY.includes(by)) return
  const day = shiftDay(today(), CLOSED_IN_DAYS)
  diary.exceptions.push({
    ...place,
    id: `closed-${by}`,
    reason: 'Family lunch',
    starts_at: new Date(timeIn(day, 0, SHOPS_ZONE)).toISOString(),
    ends_at: new Date(timeIn(shiftDay(day, 1), 0, SHOPS_ZONE) - 1000).toISOString(),
  })
}

type Seeded = Partial<Booking> & {by?: string; name?: string}

/** Writes down who comes; `at` is a day from now and a time of the day in minutes. */
function seedBooking(diary: Diary, service: Service, at: [number, number], seeded: Seeded) {
  const {by, name, ...more} = seeded
  const starts = timeIn(shiftDay(today(), at[0]), at[1], SHOPS_ZONE)
  const [resource] = diary.resourcesFor(service.id)
  const taken: Taken = {
    id: '',
    service_id: service.id,
    customer_did: by ? didOf(by) : null,
    customer_name: name ?? null,
    customer_email: null,
    customer_phone: null,
    starts_at: new Date(starts).toISOString(),
    ends_at: new Date(starts + service.duration_minutes * MINUTE).toISOString(),
    resource_ids: resource ? [resource.id] : [],
    party_size: more.party_size ?? 1,
    booking_unit: service.booking_unit,
    date_from: null,
    date_to: null,
    quote_request_id: null,
    quote_amount_cents: null,
  }
  const booking = book(diary, taken, {timezone: SHOPS_ZONE}, service.payment_mode !== 'on_arrival')
  diary.bookings.delete(booking.id)
  const made = {...booking, created_at: inDays(Math.min(at[0], 0) - 6), ...more}
  diary.bookings.set(made.id, made)
  return made
}

function seedReviews(diary: Diary) {
  for (const [index, [serviceId, by, rating, body, reply]] of SAID.entries()) {
    const service = diary.service(serviceId)
    const days = -20 - index * 4
    const over = {status: 'completed', completed_at: inDays(days)}
    const {id} = seedBooking(diary, service, [days, 600], {by, id: `visit-${index}`, ...over})
    diary.reviews.push({
      id: `service-review-${index}`,
      service_id: serviceId,
      booking_id: id,
      reviewer_did: didOf(by),
      seller_did: service.seller_did,
      rating,
      title: null,
      body,
      images: [],
      is_verified_purchase: true,
      is_visible: true,
      seller_reply: reply ?? null,
      seller_replied_at: reply ? inDays(days + 2) : null,
      created_at: inDays(days + 1),
      updated_at: inDays(days + 1),
      helped: new Set(['amina', 'leila', 'mehdi'].slice(0, index % 4).map(didOf)),
    })
  }
}

/** The first day from then on at which it is open, so that nobody is expected on a Sunday. */
function openDay(diary: Diary, service: Service, from: number): number {
  for (let days = from; days < from + 7; days++) {
    if (slotsOn(diary, service, shiftDay(today(), days), SHOPS_ZONE).length) return days
  }
  return from
}

function seedBookings(diary: Diary) {
  const add = (id: string, serviceId: string, from: number, minutes: number, more: Seeded) => {
    const service = diary.service(serviceId)
    const days = from > 0 ? openDay(diary, service, from) : from
    seedBooking(diary, service, [days, minutes], {id, ...more})
  }
  add('booking-wheel', 'wheel', 2, 14 * 60, {
    by: 'houda',
    name: 'Houda Raji',
    note: 'I have never touched clay.',
    customer_phone: '+212600000121',
    order_id: BOOKED_ORDER,
  })
  add('booking-wheel-deposit', 'wheel', 6, 10 * 60, {
    by: 'lea',
    name: 'Léa Martin',
    customer_phone: '+33639980104',
    status: 'confirmed',
    payment_mode: 'deposit',
    deposit_cents: 10_000,
    deposit_captured_cents: 10_000,
  })
  add('booking-sardines', 'sardine-evening', 2, 14 * 60, {
    by: 'houda',
    name: 'Houda Raji',
    party_size: 2,
  })
  add('booking-pastry', 'pastry-class', 5, 14 * 60, {
    by: 'amina',
    name: 'Amina Haddad',
    party_size: 2,
  })
  add('booking-surf', 'surf-lesson', -12, 10 * 60, {
    by: 'amina',
    name: 'Amina Haddad',
    status: 'completed',
    completed_at: inDays(-12),
  })
  add('booking-surf-nadia', 'surf-lesson', 1, 10 * 60, {by: 'nadia', name: 'Nadia', party_size: 3})
  add('booking-surf-tea', 'surf-lesson', 1, 14 * 60, {name: 'Monsieur Alami', channel: 'walk_in'})
}

function seedQuotes(diary: Diary) {
  const about = {
    service_id: 'murals',
    seller_did: didOf('sami'),
    customer_did: didOf('amina'),
    customer_name: 'Amina Haddad',
    customer_email: null,
    customer_phone: '+212600000101',
    photos: [],
    preferred_date: null,
    proposed_at: null,
    timezone: SHOPS_ZONE,
    party_size: null,
    details: null,
    booking_id: null,
    decline_reason: null,
    address: {text: 'Avenue Laalou 3, Rabat', lat: 34.03, lng: -6.84},
  }
  const requests: QuoteRequest[] = [
    {
      ...about,
      id: 'quote-gate',
      status: 'quoted',
      preferred_at: inDays(16),
      description: 'The gate of my workshop: green, two metres, and very tired of being green.',
      quote: {
        amount_cents: 125_000,
        currency: 'MAD',
        valid_until: inDays(5),
        quoted_at: inDays(-1),
        note: 'Two days, four colours. The gate keeps a little green.',
      },
      created_at: inDays(-3),
      updated_at: inDays(-1),
    },
    {
      ...about,
      id: 'quote-wall',
      status: 'requested',
      preferred_at: null,
      quote: null,
      description: 'The wall behind the kiln, three metres by two. It gets warm.',
      created_at: inDays(-0.4),
      updated_at: inDays(-0.4),
    },
  ]
  for (const request of requests) diary.quotes.set(request.id, request)
}

/** For long lists: Karim is busy for weeks. */
function seedMany(diary: Diary, count: number) {
  const service = diary.service('surf-lesson')
  const names = ['Salma', 'Omar', 'ليلى', 'Hugo', 'Inès', 'يوسف', 'Grace', 'Paolo']
  for (let index = 0; index < count; index++) {
    const at: [number, number] = [Math.floor(index / 8) - 10, 540 + (index % 8) * 60]
    const status = at[0] < 0 ? 'completed' : 'confirmed'
    const name = `${names[index % names.length]} ${index + 1}`
    seedBooking(diary, service, at, {id: `booking-${index + 1}`, name, status})
  }
}
