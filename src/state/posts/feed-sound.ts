import {createStore} from '@/base/store'

/** Whether videos in feeds sound. It holds for all of them until the app ends. */
export const feedSound = createStore(false)
