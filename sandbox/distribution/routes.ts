import {Hono} from 'hono'
import type {World} from '../world/world'

/** The backend of the distribution, with a session and a register of its own. */
export function distribution(_world: World) {
  return new Hono()
}
