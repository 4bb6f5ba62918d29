import {randomUUID} from 'node:crypto'
import type {Intent} from '../../outside/card-processor'

/** Records are kept as they travel. */
export type Service = {
  id: string
  seller_did: string
  post_uri: string | null
  post_cid: string | null
  has_video: boolean
  project_id: string | null
  title: string
  description: string | null
  images: string[]
  /** Nothing where the seller names a price for each job. */
  price: number | null
  compare_at_price: number | null
  currency: string
  category_id: string | null
  duration_minutes: number
  buffer_before_minutes: number
  buffer_after_minutes: number
  capacity: number
  requires_resource_assignment: boolean
  allows_resource_preference: boolean
  resource_selection: string
  service_mode: string
  location_note: string | null
  payment_mode: string
  deposit_type: string | null
  deposit_value: number | null
  cancellation_window_hours: number
  non_refundable_deposit: boolean
  no_show_fee_cents: number
  status: string
  publish_to_website: boolean
  slug: string | null
  meta_title: string | null
  meta_description: string | null
  view_count: number
  created_at: string
  updated_at: string
  booking_unit: 'slot' | 'day' | 'night'
  confirmation_mode: 'auto' | 'manual'
  required_resource_kinds: string[]
  service_area_km: number | null
  travel_buffer_minutes: number
  quotes_enabled: boolean
  accepts_quotes: boolean
  intake_fields: string[]
  vertical: string | null
  details: Record<string, unknown> | null
  seller_city: string | null
  check_in_time: string | null
  check_out_time: string | null
  /** It only leads to this one, which somebody recommends. */
  linked_service_id?: string
}

export type Resource = {
  id: string
  seller_did: string
  project_id: string | null
  kind: string
  name: string
  avatar_url: string | null
  bio: string | null
  email: string | null
  phone: string | null
  timezone: string
  color: string | null
  is_active: boolean
  sort_order: number
  linked_did: string | null
  staff_did: string | null
  created_at: string
  updated_at: string
  skills: string[]
}

/** Of a resource, or of the store. */
export type Rule = {
  id: string
  seller_did: string
  resource_id: string
  rule_type: string
  weekday: number | null
  override_date: string | null
  start_time: string
  end_time: string
  valid_from: string | null
  valid_until: string | null
}

export type Exception = {
  id: string
  seller_did: string
  resource_id: string
  starts_at: string
  ends_at: string
  reason: string | null
}

/** A time that is taken: by a hold or by a booking. */
export type Taken = {
  id: string
  service_id: string
  customer_did: string | null
  customer_name: string | null
  customer_email: string | null
  customer_phone: string | null
  starts_at: string
  ends_at: string
  resource_ids: string[]
  party_size: number
  booking_unit: Service['booking_unit']
  date_from: string | null
  date_to: string | null
  quote_request_id: string | null
  quote_amount_cents: number | null
}

export type Hold = Taken & {
  expires_at: string
  paid: boolean
  /** Its payment, as soon as somebody asked for it. */
  intent?: Intent
  /** What became of it. */
  booking_id?: string
}

export type Booking = Taken & {
  order_id: string | null
  seller_did: string
  service_title: string
  status: string
  timezone: string
  customer_note: string | null
  seller_note: string | null
  note: string | null
  address: object | null
  details: Record<string, unknown> | null
  cancellation_deadline_at: string
  reschedule_root_id: string | null
  confirmed_at: string | null
  in_progress_at: string | null
  completed_at: string | null
  cancelled_at: string | null
  no_show_at: string | null
  cancelled_reason: string | null
  created_at: string
  updated_at: string
  payment_mode: string
  non_refundable_deposit: boolean
  no_show_fee_cents: number
  deposit_cents: number
  total_cents: number
  currency: string
  deposit_captured_cents: number
  balance_captured_cents: number
  balance_captured_at: string | null
  no_show_charged_cents: number
  no_show_charged_at: string | null
  refunded_cents: number
  refunded_at: string | null
  channel: string
}

export type QuoteRequest = {
  id: string
  service_id: string
  seller_did: string
  customer_did: string
  customer_name: string | null
  customer_email: string | null
  customer_phone: string | null
  description: string
  photos: string[]
  address: object | null
  preferred_at: string | null
  preferred_date: string | null
  proposed_at: string | null
  timezone: string
  party_size: number | null
  details: Record<string, unknown> | null
  status: string
  quote: {
    amount_cents: number
    currency: string
    note: string | null
    valid_until: string | null
    quoted_at: string
  } | null
  booking_id: string | null
  decline_reason: string | null
  created_at: string
  updated_at: string
}

export type Membership = {
  id: string
  storeDid: string
  staffDid: string
  role: string
  isActive: boolean
  acceptedAt: string | null
  displayName: string
  resourceId: string | null
  /** They said no. */
  declinedAt?: string
  /** With which they were invited to the team. */
  preset?: string
}

export type Review = {
  id: string
  service_id: string
  booking_id: string
  reviewer_did: string
  seller_did: string
  rating: number
  title: string | null
  body: string | null
  images: string[]
  is_verified_purchase: boolean
  is_visible: boolean
  seller_reply: string | null
  seller_replied_at: string | null
  created_at: string
  updated_at: string
  /** Whom it helped. */
  helped: Set<string>
}

/** In place of a resource: the store itself. */
export const STORE = 'store'

const OPEN = ['pending_confirmation', 'confirmed', 'in_progress']
export const isOpen = ({status}: Pick<Booking, 'status'>) => OPEN.includes(status)

export const newId = (kind: string) => `${kind}-${randomUUID()}`
export const now = () => new Date().toISOString()

/** What stands in a field that nobody filled, or that was emptied. */
export const NEW_SERVICE = {
  post_uri: null,
  post_cid: null,
  has_video: false,
  project_id: null,
  description: null,
  images: [],
  price: null,
  compare_at_price: null,
  currency: 'MAD',
  category_id: null,
  duration_minutes: 60,
  buffer_before_minutes: 0,
  buffer_after_minutes: 0,
  capacity: 1,
  requires_resource_assignment: false,
  allows_resource_preference: false,
  resource_selection: 'any_available',
  service_mode: 'in_person',
  location_note: null,
  payment_mode: 'on_arrival',
  deposit_type: null,
  deposit_value: null,
  cancellation_window_hours: 24,
  non_refundable_deposit: false,
  no_show_fee_cents: 0,
  status: 'draft',
  publish_to_website: false,
  slug: null,
  meta_title: null,
  meta_description: null,
  view_count: 0,
  booking_unit: 'slot',
  confirmation_mode: 'auto',
  required_resource_kinds: [],
  service_area_km: null,
  travel_buffer_minutes: 0,
  quotes_enabled: false,
  accepts_quotes: false,
  intake_fields: [],
  vertical: null,
  details: null,
  seller_city: null,
  check_in_time: null,
  check_out_time: null,
} as const

export const newService = (
  given: Partial<Service> & Pick<Service, 'id' | 'seller_did' | 'title'>,
): Service => ({
  ...(structuredClone(NEW_SERVICE) as unknown as Service),
  created_at: now(),
  updated_at: now(),
  ...given,
})

export const NEW_RESOURCE = {
  project_id: null,
  kind: 'staff',
  avatar_url: null,
  bio: null,
  email: null,
  phone: null,
  timezone: 'UTC',
  color: null,
  is_active: true,
  sort_order: 0,
  linked_did: null,
  staff_did: null,
}

export const newResource = (
  given: Partial<Resource> & Pick<Resource, 'id' | 'seller_did' | 'name'>,
): Resource => ({...NEW_RESOURCE, created_at: now(), updated_at: now(), skills: [], ...given})
