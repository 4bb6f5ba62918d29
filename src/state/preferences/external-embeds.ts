import {get} from '@/state/persisted'
import {createPreference} from './preference'

const externalEmbeds = createPreference('externalEmbeds')

export const useExternalEmbedsPrefs = externalEmbeds.useValue

/** Sets the choice for one source and keeps those of the others. */
const choose = (source: string, choice: string | undefined) =>
  externalEmbeds.set({...get('externalEmbeds'), [source]: choice})

export const useSetExternalEmbedPref = () => choose
