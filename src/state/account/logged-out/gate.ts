/** A guest who signs in later than this has other things in mind than the screen that was held. */
export const HOLD_FRESH_MS = 600_000

interface Gate {
  hasSession: boolean
  requireAuth: boolean
  allowGuest: boolean
  isNative: boolean
}

/** On the phone a guest sees only what admits guests, elsewhere all but what needs an account. */
export function gateFor({hasSession, requireAuth, allowGuest, isNative}: Gate): 'open' | 'sign-in' {
  if (hasSession) return 'open'
  return requireAuth || (isNative && !allowGuest) ? 'sign-in' : 'open'
}

interface HeldRoute {
  name: string
  params?: object
  at: number
}

let held: HeldRoute | undefined

/** Keeps the screen that a guest wanted, until there is an account. A newer one takes its place. */
export function holdRoute(name: string, params?: object, at = Date.now()) {
  held = {name, params, at}
}

export function dropHeldRoute() {
  held = undefined
}

/** Hands the screen back once, if it is still wanted. */
export function takeHeldRoute(now = Date.now()): HeldRoute | undefined {
  const taken = held
  held = undefined
  return taken && now - taken.at <= HOLD_FRESH_MS ? taken : undefined
}

/** Where a guest who doesn't sign in goes back to: the nearest screen among the first `count` that is open. */
export function guestReturn(
  routes: readonly {key: string}[],
  count: number,
  keep: (key: string) => boolean,
): number | undefined {
  const at = routes.slice(0, Math.max(0, count)).findLastIndex(({key}) => keep(key))
  return at < 0 ? undefined : at
}
