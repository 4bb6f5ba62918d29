import {focusManager, notifyManager, onlineManager, QueryClient} from '@tanstack/react-query'
import {registerAccountReset} from '@/base/account-scope'
import {createInOneGo} from '@/base/in-one-go'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {changes, endsForWhoLeft} from './left-behind'
import {isPersisted, persistQueries} from './persistence'
import './steady-answers'

// One answer can be that of many queries.
notifyManager.setScheduler(createInOneGo())

/** The servers' answers, for the whole app. */
export const queryClient = new QueryClient({
  mutationCache: changes,
  defaultOptions: {
    queries: {
      retry: false,
      refetchOnWindowFocus: false,
      // What was changed on the phone lies over the very objects of an answer: a newer answer must not
      // keep the old ones.
      structuralSharing: false,
    },
  },
})

const write = queryClient.setQueryData.bind(queryClient)
Object.assign(queryClient, {
  setQueryData: (...args: Parameters<typeof write>) =>
    endsForWhoLeft() && !isPersisted({queryKey: args[0]}) ? undefined : write(...args),
})

persistQueries(queryClient)

focusManager.setEventListener(setFocused => {
  setFocused(getCurrentState() === 'active')
  return onAppStateChange(state => setFocused(state === 'active')).remove
})
// Requests are always tried: one that fails at once says more than one that waits in silence.
onlineManager.setEventListener(() => () => {})

registerAccountReset('queries', () => {
  const cache = queryClient.getQueryCache()
  for (const query of cache.getAll()) {
    if (isPersisted(query)) continue
    if (!query.getObserversCount()) {
      cache.remove(query)
      continue
    }
    query.reset()
    // What a list had told of it, and began it, is of the same account.
    query.setState({data: undefined, dataUpdatedAt: 0, status: 'pending'})
  }
})

/** Asks again for what is on screen and was emptied: `reset` alone leaves it as it is. */
export function refillQueries() {
  return queryClient.refetchQueries({
    type: 'active',
    predicate: ({state}) => state.status === 'pending' && state.fetchStatus === 'idle',
  })
}
