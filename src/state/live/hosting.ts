import {createStore} from '@/base/store'

interface Hosting {
  end(): Promise<void>
  /** Its room is a screen that is open, perhaps under others. */
  hasScreen?: boolean
  /** Once it has one. */
  streamId?: string
}

/** The live that is sent from this phone just now: there is one at a time. */
export const hosting = createStore<Hosting | null>(null)
