import type {Context} from 'hono'
import {kmApart} from '@/lib/places/label'
import {townNamed} from '@/lib/sentences/towns'
import {inLanguageOf} from '../../http/backend'
import type {Fields} from '../../http/fields'
import {TOWNS} from '../../world/towns'
import {refused} from '../commerce/requests'
import type {Service} from './rows'

const TOO_FAR = [
  'The seller doesn’t come that far.',
  'Le vendeur ne se déplace pas aussi loin.',
  'البائع لا يتنقل إلى هذا المكان البعيد.',
] as const

/** Who comes to people does so up to some distance from their town. An address without a point passes. */
export function checkReach(c: Context, service: Service, body: Fields) {
  const {service_mode, service_area_km: most, seller_city} = service
  const town = TOWNS.find(({name}) => name === townNamed(seller_city ?? ''))
  if (service_mode !== 'at_customer' || !most || !town || !body.has('address')) return
  const {lat, lng} = body.record('address')
  if (typeof lat !== 'number' || typeof lng !== 'number') return
  if (kmApart(town, {lat, lng}) > most) throw refused(inLanguageOf(c, TOO_FAR), 'TOO_FAR')
}
