import {createStore} from '@/base/store'

/** The address of the starter pack that somebody picked before having an account. */
interface ActiveStarterPack {
  uri: string
}

const active = createStore<ActiveStarterPack | undefined>(undefined)
const setActive = (pack?: ActiveStarterPack) => active.set(pack)

export const useActiveStarterPack = () => active.useValue()
export const useSetActiveStarterPack = () => setActive
