import {createStore} from '@/base/store'

/** The feeds of events that are on now. Whoever knows of events tells it here. */
export const liveEventFeedUris = createStore<ReadonlySet<string>>(new Set())

export const useActiveLiveEventFeedUris = () => liveEventFeedUris.useValue()
