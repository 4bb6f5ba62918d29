import {Logger} from '@/logger'
import {openKeptFiles} from '@/platform/kept-files'
import {isMediaPath} from './paths'

/**
 * The pictures and films of drafts, which stay on the phone that saved them. A draft's record names
 * each by a path, and the index tells without a look at the disk which of them are here.
 */
const files = openKeptFiles('zudi-draft-media')
const logger = Logger.create(Logger.Context.Drafts)

const index = new Map<string, true>()
let isLoaded = false
let loading: Promise<void> | undefined
let isEnsured = false

const nameOf = (path: string) => encodeURIComponent(path)

function pathOf(name: string): string | undefined {
  try {
    return decodeURIComponent(name)
  } catch {
    // No name of this store.
  }
}

async function load() {
  try {
    for (const name of await files.names()) {
      const path = pathOf(name)
      if (isMediaPath(path)) index.set(path, true)
    }
    isLoaded = true
  } catch (error) {
    logger.warn('Failed to populate media cache', {error})
  }
}

export function ensureMediaCachePopulated(): Promise<void> {
  loading ??= load()
  return loading
}

/** Until the index is there, nothing exists. */
export function mediaExists(localRefPath: string): boolean {
  if (index.has(localRefPath)) return true
  if (!isLoaded) void ensureMediaCachePopulated()
  return false
}

/** For tests, which begin with an empty phone. */
export function clearMediaCache() {
  index.clear()
  isLoaded = false
  loading = undefined
}

export async function saveMediaToLocal(localRefPath: string, sourcePath: string): Promise<void> {
  const source = sourcePath.startsWith('/') ? `file://${sourcePath}` : sourcePath
  const name = nameOf(localRefPath)
  try {
    if (!isMediaPath(localRefPath)) throw new Error('Not a name of draft media')
    if (!isEnsured) files.ensure()
    isEnsured = true
    await files.copyIn(source, name)
    index.set(localRefPath, true)
  } catch (error) {
    logger.error('Failed to save media to drafts storage', {
      error,
      localRefPath,
      sourcePath: source,
      destPath: files.addressOf(name),
    })
    throw error
  }
}

export async function loadMediaFromLocal(localRefPath: string): Promise<string> {
  const address = isMediaPath(localRefPath) ? await files.find(nameOf(localRefPath)) : undefined
  if (!address) throw new Error(`Media file not found: ${localRefPath}`)
  return address
}

/** For builds whose media addresses have to be given back. So is `revokeAllMediaUrls`. */
export const revokeMediaUrl = (_url: string) => {}
export const revokeAllMediaUrls = () => {}

export async function deleteMediaFromLocal(localRefPath: string): Promise<void> {
  if (!isMediaPath(localRefPath)) return
  await files.remove(nameOf(localRefPath))
  index.delete(localRefPath)
}
