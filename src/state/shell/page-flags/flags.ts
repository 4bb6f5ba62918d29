import {createStore} from '@/base/store'

const settingsRail = createStore(false)
export const useIsSettingsRailOpen = () => settingsRail.useValue()
export const useSetIsSettingsRailOpen = () => settingsRail.set
