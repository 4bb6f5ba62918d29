import {type Mutation, MutationCache} from '@tanstack/react-query'
import {registerAccountReset} from '@/base/account-scope'

/** Changes that were on their way when their owner left the phone. */
const leftBehind = new WeakSet<object>()
let isEnding = false

/**
 * Whether such a change ends just now. It does so for its owner, and writes nothing into the answers of whoever is
 * there by then. What a callback does after a wait of its own asks `whileSignedIn`.
 */
export const endsForWhoLeft = () => isEnding

const forWhoLeft = <Args extends unknown[], T>(end?: (...args: Args) => T) =>
  end &&
  ((...args: Args) => {
    isEnding = true
    try {
      return end(...args)
    } finally {
      isEnding = false
    }
  })

/** Right before its callbacks run: a view that is still drawn gives a change new ones until then. */
function markCallbacks(change: Mutation<unknown, unknown, unknown>) {
  if (!leftBehind.has(change)) return
  const {onSuccess, onError, onSettled} = change.options
  change.setOptions({
    ...change.options,
    onSuccess: forWhoLeft(onSuccess),
    onError: forWhoLeft(onError),
    onSettled: forWhoLeft(onSettled),
  })
}

/** All changes that the app sends. */
export const changes = new MutationCache({
  onSuccess: (_data, _sent, _begun, change) => markCallbacks(change),
  onError: (_error, _sent, _begun, change) => markCallbacks(change),
})

registerAccountReset('changes under way', () => {
  for (const change of changes.getAll()) leftBehind.add(change)
})
