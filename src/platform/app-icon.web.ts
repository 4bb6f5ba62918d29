import {browserStorage} from './browser-storage'

const KEY = 'launcher_icon'

export const getLauncherIcon = (): string | null => browserStorage.getItem(KEY)

export async function setLauncherIcon(name: string | null): Promise<string | null> {
  if (name) browserStorage.setItem(KEY, name)
  else browserStorage.removeItem(KEY)
  return name
}
