import {Hono} from 'hono'
import type {World} from '../world/world'

/** The web pages of stores, as their visitors see them. */
export function shopPages(_world: World) {
  return new Hono()
}
