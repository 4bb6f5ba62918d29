import {createStore} from '@/base/store'

interface Hosting {
  end(): Promise<void>
}

/** The live that is sent from this phone just now: there is one at a time. */
export const hosting = createStore<Hosting | null>(null)
