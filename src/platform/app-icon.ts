import {getAppIconName, setAlternateAppIcon} from 'expo-alternate-app-icons'

/** The launcher's icon by its name; nothing for the app's own. */
export const getLauncherIcon = (): string | null => getAppIconName()

/**
 * Changes the launcher's icon, to the app's own without a name. The launcher shows it from the next start
 * on: only one change a run holds.
 */
export const setLauncherIcon = (name: string | null): Promise<string | null> =>
  setAlternateAppIcon(name)
