import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {backendNow} from '@/lib/api/mirvak/clock'
import {formatDuration} from '@/lib/bookings/durations'
import {labelOf, ORDER_LABELS, SELLER_LABELS} from '@/lib/shop/market/order-status'
import type {AnyOrderStatus} from '@/lib/trade/api/types'
import type {FoodItem} from './api/records'
import {isForLater} from './status'

export const MEAL_LABELS = {
  ...ORDER_LABELS,
  pending: msg`Not paid yet`,
  paid: ORDER_LABELS.received,
}

/**
 * How a meal stands, as its buyer says it: one that is paid waits for the kitchen, as one in cash does. Nothing for a
 * status that this app doesn't know yet.
 */
export const knownMealLabel = (status: AnyOrderStatus, scheduledFor?: string | null) =>
  isForLater(status, scheduledFor, backendNow())
    ? SELLER_LABELS.confirmed
    : labelOf(MEAL_LABELS, status)

/** The same, where a word that this app doesn't know yet is shown as it is. */
export const mealLabel = (
  status: AnyOrderStatus,
  scheduledFor?: string | null,
): MessageDescriptor => knownMealLabel(status, scheduledFor) ?? {id: status}

/** How long the kitchen needs for a dish, where it says so. */
export function prepWords({prep_time_minutes: minutes}: FoodItem, i18n: I18n) {
  if (!minutes) return
  const time = formatDuration(minutes, i18n)
  return i18n._(msg`It takes about ${time} to make.`)
}
