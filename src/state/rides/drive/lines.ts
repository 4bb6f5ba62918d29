import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

/** What drivers and couriers are told. */
export const NOT_SWITCHED = msg`That could not be changed. Please try again.`
export const OFFERED = msg`Your offer is with the rider, who chooses now.`
export const DELIVERY_OFFERED = msg`Your offer is on its way. You will see here if the meal is yours to bring.`
export const DELIVERY_GONE = msg`Somebody else is already bringing this meal.`
export const MEAL_YOURS = msg`The meal is yours to bring.`
export const MEAL_LOST = msg`The meal that you offered to bring is no longer waiting.`
export const MEAL_CANCELLED = msg`The meal that you were about to fetch was cancelled.`
export const NOT_OFFERED = msg`Your offer did not go through. Please try again.`
export const NOT_MOVED = msg`That step did not go through. Please try again.`

/** What became of a request that this driver has answered. */
export const LOST: {[reason in string]?: MessageDescriptor} = {
  rider_cancelled: msg`A rider who had your offer no longer needs a ride.`,
  taken: msg`A rider who had your offer took another driver.`,
  expired: msg`A rider who had your offer did not choose anybody in time.`,
  lapsed: msg`One of your offers has expired.`,
}
