import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'

/**
 * What the session sets off in parts of the app that stand above it. Each of them fills its slot when
 * it loads: `refreshGates.fill(refresh)`. An empty slot does nothing.
 */
function createSlot<Args extends unknown[], Result>(nothing: Result) {
  let filling: ((...args: Args) => Result) | undefined
  const call = (...args: Args) => (filling ? filling(...args) : nothing)
  return Object.assign(call, {
    /** Returns a function that empties the slot, for fillings that live as long as a view. */
    fill(next: (...args: Args) => Result) {
      filling = next
      return () => {
        if (filling === next) filling = undefined
      }
    },
  })
}

export type GateStrategy = 'prefer-fresh-gates' | 'prefer-low-latency'

/** An agent is not ready before these two have settled. */
export const refreshGates = createSlot<[GateStrategy], Promise<unknown>>(Promise.resolve())
export const prefetchAgeAssuranceData = createSlot<[{agent: Agent}], Promise<unknown>>(
  Promise.resolve(),
)

/** A birth date (ISO text) that was given with a sign-in. */
export const rememberBirthDate = createSlot<[{did: string; birthdate: string}], void>(undefined)

export const rememberMirvakIsAdult = createSlot<[QueryClient, string, boolean | undefined], void>(
  undefined,
)

export const closeAllActiveElements = createSlot<[], unknown>(undefined)
export const openSigninDialog = createSlot<[], unknown>(undefined)
