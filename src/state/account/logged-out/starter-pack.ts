import {createStore} from '@/base/store'

/** The address of the starter pack that somebody picked before having an account. */
interface ActiveStarterPack {
  uri: string
}

export const activeStarterPack = createStore<ActiveStarterPack | undefined>(undefined)
const setActive = (pack?: ActiveStarterPack) => activeStarterPack.set(pack)

export const useActiveStarterPack = () => activeStarterPack.useValue()
export const useSetActiveStarterPack = () => setActive
