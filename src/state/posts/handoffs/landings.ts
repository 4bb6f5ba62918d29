import {createStore} from '@/base/store'
import type {ViewHandle} from './photo-flight'

/** A view that offers itself as the place where a flight for this key may land. */
export interface LandingOffer {
  postUri: string
  ref: ViewHandle
}

const offered = createStore<LandingOffer | null>(null)

export function offerLanding(offer: LandingOffer) {
  offered.set(held =>
    held?.postUri === offer.postUri && held.ref === offer.ref ? held : {...offer},
  )
}

export function withdrawLanding(postUri: string) {
  offered.set(held => (held?.postUri === postUri ? null : held))
}

/**
 * The view that is offered for this key; null when none comes in time. For a flight that ends on such a
 * view; none does.
 */
export function awaitLanding(postUri: string, timeoutMs: number): Promise<ViewHandle | null> {
  const held = offered.get()
  if (held?.postUri === postUri) return Promise.resolve(held.ref)
  return new Promise(resolve => {
    const done = (ref: ViewHandle | null) => {
      stop()
      clearTimeout(timer)
      resolve(ref)
    }
    const stop = offered.subscribe(offer => offer?.postUri === postUri && done(offer.ref))
    const timer = setTimeout(() => done(null), timeoutMs)
  })
}
