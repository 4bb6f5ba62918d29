import {Hono} from 'hono'
import {ok, queryOf, type Signed} from '../../http/backend'
import type {World} from '../../world/world'
import {missing} from '../commerce/requests'
import {personOf} from '../commerce/views'
import {type Diary, diaryOf} from './diary'
import {weekOf} from './times'
import {serviceView} from './views'

const GUEST = ''

const publicServices = (diary: Diary, sellerDid: string) =>
  diary.offered().filter(({seller_did, status}) => seller_did === sellerDid && status === 'active')

/** What everybody sees of those who can be booked; nobody signs in for it. */
export function storefront(world: World) {
  const diary = diaryOf(world)
  const app = new Hono<Signed>()

  app.get('/services', c => {
    const query = queryOf(c)
    const found = publicServices(diary, query.text('seller'))
      .filter(one => !query.flag('publish') || one.publish_to_website)
      .slice(0, query.limit(100))
    return ok(
      c,
      found.map(one => serviceView(diary, one, GUEST)),
    )
  })

  app.get('/staff-services', c => {
    const staffDid = queryOf(c).text('staffDid')
    const own = [...diary.resources.values()].filter(
      ({staff_did, is_active}) => is_active && staff_did === staffDid,
    )
    const stores = own.map(({id, seller_did, name, avatar_url, color, skills}) => {
      const {handle, displayName} = personOf(world, seller_did)
      return {
        store_did: seller_did,
        store_handle: handle,
        resource_id: id,
        resource_name: name,
        store_name: world.market.storeOf(seller_did)?.storeName ?? displayName,
        resource_avatar_url: avatar_url,
        resource_color: color,
        services: publicServices(diary, seller_did)
          .filter(service => skills.includes(service.id))
          .map(service => serviceView(diary, service, GUEST)),
      }
    })
    return ok(c, {stores})
  })

  app.get('/bookable-summary', c => {
    const found = publicServices(diary, queryOf(c).text('did'))
    const hasAvailability = found.some(service => weekOf(diary, service).open_weekdays.length)
    return ok(c, {hasService: found.length > 0, hasAvailability})
  })

  return app
}

/** The days on which a service is open at all. */
export function openDays(world: World) {
  const diary = diaryOf(world)
  return new Hono<Signed>().get('/services/:id/weekly-availability', c => {
    const service = diary.service(c.req.param('id'))
    if (service.status !== 'active') throw missing('Service')
    const resourceId = queryOf(c).textOr('resource_id', undefined)
    if (resourceId && !diary.bookableFor(service.id).some(({id}) => id === resourceId)) {
      throw missing('Resource')
    }
    return ok(c, weekOf(diary, service, resourceId))
  })
}
