/*
 * Returns a function that pushes the reader's route for a slug; an empty slug gives neither haptic
 * nor navigation.
 */
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Opens a text in the reader. */
export function useOpenDocument() {
  const navigation = useNavigationDeduped()
  const haptic = useHaptics()
  return (slug: string) => {
    if (!slug) return
    haptic('Light')
    navigation.push('LibraryDocument', {slug})
  }
}
