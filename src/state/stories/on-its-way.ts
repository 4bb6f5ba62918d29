import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** A story that goes out after the camera has gone, as one's own face in the tray shows it. */
interface StoryOnItsWay {
  /** 0 to 1. */
  progress: number
  /** How many were not sent: they are tried again, or discarded, together. */
  failed: number
  retry: () => void
  discard: () => void
}

export const storyOnItsWay = createStore<StoryOnItsWay | null>(null)

registerAccountReset('story on its way', () => storyOnItsWay.set(null))
