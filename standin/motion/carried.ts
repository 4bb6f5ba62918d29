import {nativeState} from '../engine/native-state'
import type {Any, Realm} from '../engine/realm'

/** A value on its way from one script engine to another. */
export class Carried {
  private readonly opened = new Map<Realm, Any>()

  constructor(
    readonly kind: string,
    private readonly make: (to: Realm) => Any,
    /** The other engine has it once: what is changed there stays changed. */
    private readonly isKept = false,
    readonly list: Carried[] = [],
  ) {}

  in(to: Realm) {
    if (!this.isKept) return this.make(to)
    if (!this.opened.has(to)) this.opened.set(to, this.make(to))
    return this.opened.get(to)
  }
}

/** A function that stays in the engine where it was written. */
export class Remote extends Carried {
  constructor(
    readonly home: Realm,
    readonly fun: Any,
    name: string,
  ) {
    super('remote', to => {
      if (to === home) return fun
      const guard = to.global.__remoteFunctionUnpacker(name || undefined)
      nativeState.set(guard, this)
      return guard
    })
  }
}

/** The gaps of a list stay gaps. */
const GAP = new Carried('plain', () => undefined)

export function carriedIn(value: Any, problem = 'The value is no Serializable'): Carried {
  if (value === undefined) return GAP
  const carried = value !== null && nativeState.get(value)
  if (!(carried instanceof Carried)) throw new Error(`[Worklets] ${problem}`)
  return carried
}
