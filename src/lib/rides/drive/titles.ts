import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

/** Of somebody who has nothing to do yet, and can be asked at any moment. */
export const ONLINE = msg`You are online`

/** What a driver has to do for a ride in this status. */
export function drivenTitle(status: string): MessageDescriptor {
  switch (status) {
    case 'accepted':
      return msg`The rider has chosen you`
    case 'arriving':
      return msg`Fetch your rider`
    case 'waiting':
      return msg`Your rider is coming`
    default:
      return msg`You are driving`
  }
}

/** What a courier has to do for a meal in this status. */
export const broughtTitle = (status: string): MessageDescriptor =>
  status === 'picked_up' ? msg`Bring the meal` : msg`Fetch the meal`
