import {IS_ANDROID} from '@/env'
import {
  documentsFolder,
  freeSpace,
  namesIn,
  removeFile as remove,
  sizeOf,
} from '@/platform/large-files'
import {type Network, readNetwork} from '@/platform/network'
import {PlatformInfo} from '@/platform/platform-info'
import type {ModelSpec} from './manifest'

const FOLDER = 'models/'

/** Above this nobody's mobile data is used unasked. */
export const CELLULAR_ASK_BYTES = 104_857_600

/** What the phone gives, or what stands for it when the phone fails. */
function attempt<T, F>(read: () => T, fallback: F): T | F {
  try {
    return read()
  } catch {
    return fallback
  }
}

export const absolutePath = (relative: string) => attempt(documentsFolder, '') + relative
export const modelsDir = () => absolutePath(FOLDER)

export const relativePathFor = ({id, version}: Pick<ModelSpec, 'id' | 'version'>) =>
  `${FOLDER}${id}-v${version}.gguf`

/**
 * The folder of the app's documents moves with an update: only what lies below it is kept. For a folder
 * that is kept whole; the app's own road is `relativePathFor`.
 */
export function toRelative(path: string) {
  const at = path.lastIndexOf(`/${FOLDER}`)
  return at < 0 ? path : path.slice(at + 1)
}

export const isFreeNetwork = ({type, isConnected, isExpensive}: Network) =>
  type === 'wifi' || type === 'ethernet' || (!!isConnected && isExpensive === false)

export const onWifi = () => readNetwork().then(isFreeNetwork, () => false)

/** For a page that waits for a network; the app's own road is `fetching.ts`. */
export const online = () =>
  readNetwork().then(
    ({isConnected}) => !!isConnected,
    () => true,
  )

export const freeBytes = () => attempt(freeSpace, Number.MAX_SAFE_INTEGER)

export const fileBytes = (path: string) => attempt(() => sizeOf(path), null)

export const removeFile = (path: string) => attempt(() => remove(path), undefined)

/** It can be had again. */
export const excludeFromBackup = (path: string) =>
  attempt(() => PlatformInfo.setExcludedFromBackup?.(path), undefined)

export const listModelFiles = () =>
  attempt(() => namesIn(modelsDir()), []).map(name => FOLDER + name)

/** Where a download goes on: on Android that is what the disk holds, whatever was noted. */
export function resumePoint(spec: ModelSpec, resumeData?: string): string | undefined {
  if (!IS_ANDROID) return resumeData || undefined
  const bytes = fileBytes(absolutePath(relativePathFor(spec))) ?? 0
  return bytes > 0 && bytes < spec.bytes ? String(bytes) : undefined
}
