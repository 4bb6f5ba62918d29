import {catchSecondTap} from '@/state/shell/layers'
import {useDedupe} from '@/state/shell/navigation/dedupe'
import {push} from '@/state/shell/navigation/ref'

/** Opens a screen over the one that the ask belongs to; a double tap opens it once. */
export function useOpenFromAsk(): typeof push {
  const dedupe = useDedupe()
  return (name, params) =>
    dedupe(() => {
      // What was tapped goes before the other screen is there.
      catchSecondTap()
      push(name, params)
    })
}
