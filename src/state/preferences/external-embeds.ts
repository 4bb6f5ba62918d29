import {get} from '@/state/persisted'
import {createPreference, usePreference, useSetPreference} from './preference'

export const externalEmbeds = createPreference('externalEmbeds')

export const useExternalEmbedsPrefs = () => usePreference(externalEmbeds)

/** Sets the choice for one source and keeps those of the others. */
export function useSetExternalEmbedPref() {
  const set = useSetPreference(externalEmbeds)
  return (source: string, choice: string | undefined) =>
    set({...get('externalEmbeds'), [source]: choice})
}
