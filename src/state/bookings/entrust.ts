import type {BookingUnit} from '@/lib/bookings/api/record'
import {
  addResourceSkill,
  listResources,
  removeResourceSkill,
} from '@/lib/bookings/api/resources/resources'
import {logger} from '@/logger'

/**
 * What nobody does takes nobody's time: who works alone could be booked twice for one hour. Guests who sleep take none
 * of it, or one room would close the others. What is had by the day, a guide or a car, is left as it is.
 */
export async function entrustToOwner(serviceId: string, unit: BookingUnit) {
  if (unit === 'day') return
  try {
    const [alone, ...others] = await listResources({kind: 'staff'})
    if (!alone || alone.staffDid !== alone.sellerDid || others.length) return
    await (unit === 'slot' ? addResourceSkill : removeResourceSkill)(alone.id, serviceId)
  } catch (error) {
    // It is sold all the same.
    logger.warn('A service was not entrusted', {safeMessage: String(error)})
  }
}
