import {createStore} from '@/base/store'

/** A video fills the screen with the phone's own page. The phone counts the app as left then. */
export const isVideoFullscreen = createStore(false)
