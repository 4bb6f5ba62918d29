import {createFlag} from './flag'

const settingsRail = createFlag('SettingsRailOpen')
export const SettingsRailProvider = settingsRail.Provider
export const useIsSettingsRailOpen = settingsRail.useValue
export const useSetIsSettingsRailOpen = settingsRail.useSet
