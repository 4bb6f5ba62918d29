import {createStore} from '@/base/store'
import {getLauncherIcon, setLauncherIcon} from '@/platform/app-icon'

export const DEFAULT_ICON = 'default_light'

/** The app's own icon goes by no name, or by "DEFAULT". */
export const getAppIconName = (raw: string | null | undefined): string =>
  raw && raw !== 'DEFAULT' ? raw : DEFAULT_ICON

/** What was chosen since the app started: the launcher shows it from the next start on. */
export const chosenIcon = createStore<string | undefined>(undefined)

const currentIcon = () => chosenIcon.get() ?? getAppIconName(getLauncherIcon())

/** The icon that is in force, or will be. */
export function useIconId(): string {
  chosenIcon.useValue()
  return currentIcon()
}

/** Gives the id that is in force then. A second change in one run would leave two icons in the launcher. */
export async function setAppIcon(id: string): Promise<string> {
  const now = currentIcon()
  if (id === now || chosenIcon.get()) return now
  const set = getAppIconName(await setLauncherIcon(id === DEFAULT_ICON ? null : id))
  chosenIcon.set(set)
  return set
}
