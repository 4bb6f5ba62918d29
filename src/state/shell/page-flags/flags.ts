import {createFlag} from './flag'

const messages = createFlag('MessagesPageActive')
export const MessagesPageActiveProvider = messages.Provider
export const useIsMessagesActive = messages.useValue
export const useSetIsMessagesActive = messages.useSet

const studio = createFlag('StudioPageActive')
export const StudioPageActiveProvider = studio.Provider
export const useIsStudioActive = studio.useValue
export const useSetIsStudioActive = studio.useSet

const settingsRail = createFlag('SettingsRailOpen')
export const SettingsRailProvider = settingsRail.Provider
export const useIsSettingsRailOpen = settingsRail.useValue
export const useSetIsSettingsRailOpen = settingsRail.useSet
