import {useDedupe} from '@/state/shell/navigation/dedupe'
import {push} from '@/state/shell/navigation/ref'

/** Opens a screen over the one that the ask belongs to; a double tap opens it once. */
export function useOpenFromAsk(): typeof push {
  const dedupe = useDedupe()
  return (name, params) => dedupe(() => push(name, params))
}
