import {createOwnSerial} from '@/lib/async/own-serial'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import {
  addResourceSkill,
  createResource,
  listResources,
  listResourcesForService,
  removeResourceSkill,
} from '@/lib/bookings/api/resources/resources'
import type {Service} from '@/lib/bookings/api/services/record'
import {getOwnService, listServices} from '@/lib/bookings/api/services/services'
import {placeZoneOf} from '@/lib/bookings/place-zone'
import {getProjects} from '@/lib/business/api/projects'
import {isKitchen} from '@/lib/business/kind'
import {isOfProject} from '@/lib/business/shop-project'
import {getTeam} from '@/lib/team/api/team'
import {isOwner} from '@/lib/team/members'
import {logger} from '@/logger'
import {readTimeZone} from '@/platform/time-zone'
import {currentAccount} from '@/state/session/current-account'

const isOwn = ({sellerDid}: Service) => sellerDid === currentAccount.get()?.did

/** Whether somebody has to do it, and nobody does. A table, a room or a machine can be had by the hour, too. */
async function lacksSomebody(service: Service) {
  const {bookingUnit, requiredResourceKinds: kinds} = readServiceArchetype(service)
  if (bookingUnit !== 'slot' || (kinds.length && !kinds.includes('staff'))) return false
  if ((await listResourcesForService(service.id)).length) return false
  const projects = isOwn(service) ? await getProjects() : []
  return !projects.some(one => isKitchen(one) && isOfProject(one.id, projects, service.projectId))
}

/** As whom its seller is booked, in each business as another one. Who has only sold things so far is nobody yet. */
async function ownerOf(service: Service) {
  const {sellerDid, projectId} = service
  const staff = await listResources({kind: 'staff', sellerDid})
  const own = staff.filter(({staffDid}) => staffDid === sellerDid)
  const known = own.find(one => one.projectId === projectId) ?? own[0]
  if (known || !isOwn(service)) return known
  const name = (await getTeam()).find(isOwner)?.displayName
  const timezone = placeZoneOf({}, staff) ?? readTimeZone()
  const who = {staffDid: sellerDid, linkedDid: sellerDid, timezone}
  return createResource({kind: 'staff', name, ...who})
}

async function giveToOwner(service: Service) {
  const owner = await ownerOf(service)
  if (owner) await addResourceSkill(owner.id, service.id)
  return owner?.id
}

const inTurn = createOwnSerial()

/**
 * What nobody does takes nobody's time, and two are booked for one hour: whatever is on sale by the hour and has nobody
 * is its seller's to do. Guests who sleep take none of it, or one room would close the others. What is had by the day,
 * a guide or a car, is left as it is. Gives as whom the seller does it now.
 */
export const entrust = (serviceId: string) =>
  inTurn('', async () => {
    const service = await getOwnService(serviceId)
    const {sellerDid, status} = service
    if (status !== 'active') return
    if (readServiceArchetype(service).bookingUnit === 'night') {
      const able = await listResourcesForService(serviceId)
      const own = able.filter(({staffDid}) => staffDid === sellerDid)
      await Promise.all(own.map(({id}) => removeResourceSkill(id, serviceId)))
    }
    if (!(await lacksSomebody(service))) return
    const id = await giveToOwner(service)
    // As long as there was one alone, it could do without.
    const {services} = await listServices({sellerDid, status: 'active', limit: 50})
    for (const one of services) if (await lacksSomebody(one)) await giveToOwner(one)
    return id
  }).catch(error => {
    // It is sold all the same.
    logger.warn('A service was not entrusted', {safeMessage: String(error)})
  })
