import type {World} from './world'

/** State of one family, made when it is first needed: several sandboxes can run in one process. */
export function perWorld<State>(make: (world: World) => State) {
  const states = new WeakMap<World, State>()
  return (world: World): State => {
    const state = states.get(world) ?? make(world)
    states.set(world, state)
    return state
  }
}
