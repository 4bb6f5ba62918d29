import {hide, preventAutoHideAsync} from 'expo-splash-screen'

/** The system's splash stays until there is something to see. */
export const keepSplash = () => void preventAutoHideAsync().catch(() => undefined)
export const hideSplash = hide
