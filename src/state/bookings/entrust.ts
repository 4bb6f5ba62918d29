import {whileSamePerson} from '@/base/account-scope'
import {ifThere} from '@/lib/api/mirvak/missing'
import {createOwnSerial} from '@/lib/async/own-serial'
import {retry} from '@/lib/async/retry'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import {
  addResourceSkill,
  createResource,
  listResourceSkills,
  listResources,
  listResourcesForService,
  type Resource,
  removeResourceSkill,
} from '@/lib/bookings/api/resources/resources'
import type {Service} from '@/lib/bookings/api/services/record'
import {getOwnService, listServices} from '@/lib/bookings/api/services/services'
import {isRefusal} from '@/lib/bookings/made'
import {shopZoneOf} from '@/lib/bookings/place-zone'
import {getProjects, type Project} from '@/lib/business/api/projects'
import {isKitchen} from '@/lib/business/kind'
import {isOfProject} from '@/lib/business/shop-project'
import {isCancelledError} from '@/lib/errors/kinds'
import {getTeam} from '@/lib/team/api/team'
import {isOwner} from '@/lib/team/members'
import {logger} from '@/logger'
import {randomUUID} from '@/platform/random'
import {settleWithin} from '@/platform/settle'
import {readTimeZone} from '@/platform/time-zone'
import {queryClient} from '@/state/queries/client'
import {currentAccount} from '@/state/session/current-account'
import {askStoreProfile} from '@/state/shop/queries/store'
import {refresh} from '@/state/trade/queries/hooks'
import {FREE_TIMES, WHO_DOES_WHAT} from './queries/services/keys'

const isOwn = ({sellerDid}: Service) => sellerDid === currentAccount.get()?.did

/** Whether somebody has to do it. A table, a room or a machine can be had by the hour, too. */
export function needsSomebody(service: Service, projects: readonly Project[]) {
  const {bookingUnit, requiredResourceKinds: kinds} = readServiceArchetype(service)
  if (bookingUnit !== 'slot' || (kinds.length && !kinds.includes('staff'))) return false
  const isOf = ({id}: Project) => isOfProject(id, projects, service.projectId)
  return !projects.some(one => isKitchen(one) && isOf(one))
}

/** One that is gone by now lacks nobody. */
const lacksSomebody = async (service: Service, projects: readonly Project[]) =>
  needsSomebody(service, projects) &&
  (await ifThere(listResourcesForService(service.id)))?.length === 0

/** As whom its seller is booked, in each business as another one. Who has only sold things so far is nobody yet. */
async function ownerOf(service: Service, staff: Resource[], requestKey?: string) {
  const {sellerDid, projectId} = service
  const active = staff.filter(({isActive}) => isActive !== false)
  const own = active.filter(({staffDid}) => staffDid === sellerDid)
  const known = own.find(one => one.projectId === projectId) ?? own[0]
  if (known || !isOwn(service)) return known
  const name = (await getTeam()).find(isOwner)?.displayName
  const timezone = shopZoneOf(active, await askStoreProfile(sellerDid)) ?? readTimeZone()
  const who = {staffDid: sellerDid, linkedDid: sellerDid, timezone}
  return createResource({kind: 'staff', name, ...who, requestKey})
}

/** Gives as whom they do the last of them. One that is refused fails once all others are theirs. */
async function giveToOwner(
  services: readonly Service[],
  staff: readonly Resource[],
  requestKey?: string,
) {
  const known = [...staff]
  let last: string | undefined
  let refusal: unknown
  for (const service of services) {
    const owner = await ownerOf(service, known, requestKey)
    if (!owner) return
    if (!known.includes(owner)) known.push(owner)
    await addResourceSkill(owner.id, service.id).catch(error => {
      if (!isRefusal(error)) throw error
      refusal = error
    })
    last = owner.id
  }
  if (refusal) throw refusal
  return last
}

/** What else its seller has on sale that nobody does, as far as the second one: nobody has to know of more. */
async function othersWithoutAnybody({id, sellerDid}: Service, projects: Project[]) {
  const {services} = await listServices({sellerDid, status: 'active', limit: 50})
  const found: Service[] = []
  for (const one of services) {
    if (one.id !== id && (await lacksSomebody(one, projects))) found.push(one)
    if (found.length > 1) break
  }
  return found
}

interface Begun {
  /** Names the seller once, however often it is tried. */
  requestKey: string
  /** What is given together with it: at the next try the seller may be named. */
  others?: Service[]
}

async function giveToSomebody(serviceId: string, begun: Begun) {
  const service = await getOwnService(serviceId)
  const {sellerDid, status} = service
  if (status !== 'active') return
  const [projects, able] = await Promise.all([
    isOwn(service) ? getProjects() : [],
    listResourcesForService(serviceId),
  ])
  if (readServiceArchetype(service).bookingUnit === 'night') {
    const people = able.filter(({kind}) => kind === 'staff')
    await Promise.all(people.map(({id}) => removeResourceSkill(id, serviceId)))
  }
  if (able.length || !needsSomebody(service, projects)) return
  // Whoever has left was named once.
  const staff = await listResources({kind: 'staff', sellerDid, includeInactive: true})
  begun.others ??= staff.length ? [] : await othersWithoutAnybody(service, projects)
  if (begun.others.length > 1) return
  // The service comes last: once it has somebody, nothing is left to do.
  return await giveToOwner([...begun.others, service], staff, begun.requestKey)
}

const inTurn = createOwnSerial()

/** Whoever puts something on sale waits for it so long. After that it goes on by itself. */
const PATIENCE_MS = 4000

/**
 * What nobody does takes nobody's time, and two are booked for one hour: whatever comes on sale by the hour and has
 * nobody is its seller's to do. Guests who sleep take none of it, or one room would close the others. What is had by the
 * day, a guide or a car, is left as it is. Gives as whom the seller does it now.
 *
 * A company can do without a team, too: where nobody was ever named and several things are on sale, each is done by
 * itself, and none closes the hours of another. One alone doesn't tell yet, and goes to the seller together with the next.
 */
export function entrust(serviceId: string) {
  const isSame = whileSamePerson()
  const begun = {requestKey: randomUUID()}
  const mayPass = (error: unknown) => isSame() && !isRefusal(error) && !isCancelledError(error)
  let isLate = false
  // Nothing asks for it again once it is on sale.
  const giving = inTurn('', () => retry(2, mayPass, () => giveToSomebody(serviceId, begun)))
    .catch(error => {
      // It is sold all the same.
      logger.warn('A service was not entrusted', {safeMessage: String(error)})
    })
    .finally(() => isLate && refresh(queryClient, [...WHO_DOES_WHAT, FREE_TIMES]))
  return settleWithin(PATIENCE_MS, giving, undefined).finally(() => {
    isLate = true
  })
}

/** Its seller says that they do it all themselves. */
export const takeOn = (services: readonly Service[]) =>
  inTurn('', async () => giveToOwner(services, await listResources({kind: 'staff'})))

/** What the seller does of a shop in which nobody else was named; nothing where somebody was. */
export async function doneByOwner(): Promise<string[] | null> {
  const staff = await listResources({kind: 'staff'})
  if (staff.some(({staffDid, sellerDid}) => staffDid !== sellerDid)) return null
  return (await Promise.all(staff.map(({id}) => listResourceSkills(id)))).flat()
}
