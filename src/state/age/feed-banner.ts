/*
 * Decides whether the feed's age banner shows, from the age state and a saved notice, and saves
 * that notice as completed when the banner is closed.
 */
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {useAgeAssurance} from '@/state/age/age-assurance'
import {Nux} from '@/state/first-run-notices/notices'
import {useNux, useSaveNux} from '@/state/first-run-notices/use-nux'

const id = Nux.AgeAssuranceDismissibleFeedBanner

/** Whether the feed's banner shows, and how it is sent away for good. */
export function useInternalState(): {visible: boolean; close: () => void} {
  const {state, Access} = useAgeAssurance()
  const {nux} = useNux(id)
  const {mutate: save, variables} = useSaveNux()
  // `variables` is set once `save` is called, so the banner hides without waiting for the saved
  // notice.
  const visible =
    !MIRVAK_AGE_POLICY &&
    state.access !== Access.Full &&
    !state.lastInitiatedAt &&
    state.error !== 'config' &&
    !variables &&
    !nux?.completed
  return {visible, close: () => save({id, completed: true, data: undefined})}
}
