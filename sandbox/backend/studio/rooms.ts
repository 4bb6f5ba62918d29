import {type Context, Hono} from 'hono'

import {jsonBody, ok, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {newId, newResource, newService, type Service} from '../bookings/rows'
import {given, missing, refused} from '../commerce/requests'
import {clockTime, type Project, type Studio} from './studio'
import {CHECK_IN, CHECK_OUT, CURRENCY} from './templates'

const MOST_TYPES = 20
const MOST_ROOMS = 50
const INPUT = {
  title: 'text',
  guests: 'number',
  rooms: 'number',
  take: 'number',
  currency: 'text',
  photos: 'texts',
} as const

const conflict = (code: string, message: string) => new BackendError(409, message, code)

/** What guests sleep in, as its owner counts it, and the rules by which all of it is booked. */
export function rooms(studio: Studio) {
  const {diary} = studio
  const app = new Hono<Signed>()
  const projectOf = (c: Context<Signed>, right: 'read' | 'change') =>
    studio.project(c.get('did'), c.req.param('id') ?? '', right)
  const typeOf = (c: Context<Signed>, project: Project) => {
    const found = studio.rooms(project).find(({id}) => id === c.req.param('serviceId'))
    if (!found) throw missing('Room')
    return found
  }
  const doorsOf = ({id}: Service) => diary.resourcesFor(id).filter(({kind}) => kind === 'room')

  const view = (service: Service) => ({
    serviceId: service.id,
    title: service.title,
    guests: service.capacity,
    rooms: Math.max(1, doorsOf(service).length),
    take: studio.takeOf(service),
    price: service.price ?? 0,
    currency: service.currency,
    photos: service.images,
  })
  const list = (c: Context<Signed>, project: Project) =>
    ok(
      c,
      studio
        .rooms(project)
        .toSorted((a, b) => (a.created_at < b.created_at ? -1 : 1))
        .map(view),
    )

  /** As many doors as there are to be. Whoever has booked one keeps it. */
  function count(project: Project, service: Service, wanted: number) {
    const doors = doorsOf(service)
    const free = doors.filter(({id}) => !studio.isBooked(id))
    if (wanted < doors.length - free.length) {
      throw conflict('ROOMS_BOOKED', 'More of these rooms are booked than you keep')
    }
    const spare = Math.max(0, doors.length - wanted)
    for (const one of free.slice(free.length - spare)) one.is_active = false
    // One in the middle can have gone, when the last ones were booked.
    const names = new Set(doors.map(({name}) => name))
    let missing = wanted - doors.length
    for (let number = doors.length + 1; missing > 0; number++) {
      const name = wanted > 1 ? `${service.title} ${number}` : service.title
      if (names.has(name)) continue
      missing--
      const door = newResource({id: newId('room'), seller_did: project.owner, name})
      Object.assign(door, {kind: 'room', project_id: project.id, skills: [service.id]})
      door.sort_order = number
      diary.resources.set(door.id, door)
    }
  }

  async function write(c: Context<Signed>, project: Project, before?: Service) {
    const {title, guests, rooms, take, currency, photos} = given(await jsonBody(c), INPUT)
    const isWhole = (value: number | undefined, most: number) =>
      value === undefined || (Number.isInteger(value) && value >= 1 && value <= most)
    if ((title !== undefined || !before) && !title?.trim()) throw refused('Give the room a name')
    if (!isWhole(guests, 20)) throw refused('1 to 20 guests fit into a room')
    if (!isWhole(rooms, MOST_ROOMS)) throw refused(`You can have 1 to ${MOST_ROOMS} of them`)
    if (take !== undefined && take < 0) throw refused('The price must not be below 0')
    const service = before ?? freshRoom(studio, project)
    if (rooms !== undefined || !before)
      count(project, {...service, title: title ?? service.title}, rooms ?? 1)
    Object.assign(service, {
      title: title?.trim() ?? service.title,
      capacity: guests ?? service.capacity,
      currency: currency?.toUpperCase() ?? service.currency,
      images: photos ?? service.images,
    })
    if (take !== undefined) studio.setTake(service, take)
    diary.services.set(service.id, service)
    studio.tellGuests(project)
  }

  app.get('/room-types', c => list(c, projectOf(c, 'read')))
  app.post('/room-types', async c => {
    const project = projectOf(c, 'change')
    if (studio.rooms(project).length >= MOST_TYPES) {
      throw conflict('ROOM_TYPE_LIMIT', `You can have ${MOST_TYPES} kinds of room at most`)
    }
    await write(c, project)
    return list(c, project)
  })
  app.put('/room-types/:serviceId', async c => {
    const project = projectOf(c, 'change')
    await write(c, project, typeOf(c, project))
    return list(c, project)
  })
  app.delete('/room-types/:serviceId', c => {
    const project = projectOf(c, 'change')
    const service = typeOf(c, project)
    const isTaken = diary
      .taken()
      .some(one => one.service_id === service.id && Date.parse(one.ends_at) > Date.now())
    if (isTaken) throw conflict('ROOM_TYPE_BOOKED', 'Somebody has booked this room')
    service.status = 'archived'
    for (const door of doorsOf(service)) door.is_active = false
    return list(c, project)
  })

  app.get('/booking-policy', c => ok(c, studio.policyOf(projectOf(c, 'read'))))
  app.put('/booking-policy', async c => {
    const project = projectOf(c, 'change')
    const body = await jsonBody(c)
    const before = studio.policyOf(project)
    const mode = body.textOr('confirmationMode', before.confirmationMode)
    if (mode !== 'auto' && mode !== 'manual') throw refused('"confirmationMode" is auto or manual')
    const time = (name: 'checkInTime' | 'checkOutTime') =>
      clockTime(body.textOr(name, before[name] ?? null))
    const policy = {
      confirmationMode: mode as 'auto' | 'manual',
      checkInTime: time('checkInTime'),
      checkOutTime: time('checkOutTime'),
    }
    project.policy = policy
    for (const service of studio.services(project)) {
      service.confirmation_mode = policy.confirmationMode
      if (service.booking_unit !== 'night') continue
      service.check_in_time = policy.checkInTime ?? CHECK_IN
      service.check_out_time = policy.checkOutTime ?? CHECK_OUT
    }
    return ok(c, studio.policyOf(project))
  })

  return app
}

function freshRoom(studio: Studio, project: Project): Service {
  const store = studio.openStore(project.owner, project)
  const {confirmationMode, checkInTime, checkOutTime} = studio.policyOf(project)
  return newService({
    id: newId('service'),
    seller_did: project.owner,
    project_id: project.id,
    title: '',
    booking_unit: 'night',
    duration_minutes: 1440,
    capacity: 2,
    category_id: 'stay',
    status: 'active',
    publish_to_website: true,
    vertical: 'stay',
    price: 0,
    currency: store.defaultCurrency ?? CURRENCY,
    confirmation_mode: confirmationMode,
    check_in_time: checkInTime ?? CHECK_IN,
    check_out_time: checkOutTime ?? CHECK_OUT,
  })
}
