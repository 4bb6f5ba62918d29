import type {Context} from 'hono'
import type {Point} from '@/lib/places/geocode'
import {jsonBody, type Signed} from '../../http/backend'
import type {Fields} from '../../http/fields'
import type {World} from '../../world/world'
import {withdrawMealOffers} from './meal-offers'
import {roadOf} from './road'

export const positionIn = (fields: Fields): Point | undefined =>
  fields.has('lat') && fields.has('lng')
    ? {lat: fields.number('lat'), lng: fields.number('lng')}
    : undefined

export async function setOnline(world: World, c: Context<Signed>) {
  const body = await jsonBody(c)
  const road = roadOf(world)
  const provider = road.workerOf(c.get('did'))
  const online = body.flag('online')
  if (online) provider.at = {lat: body.number('lat'), lng: body.number('lng')}
  provider.online = online
  if (online) return {withdrawn: 0}
  return {withdrawn: road.withdrawOffers(provider.did) + withdrawMealOffers(world, provider.did)}
}
