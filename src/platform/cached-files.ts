import {Directory, File, Paths} from 'expo-file-system'
import {cacheDirectory, createDownloadResumable} from 'expo-file-system/legacy'
import {DownloadError, refuseStrangePage} from './download-error'

/** Files that the system may clear away at any time, by their path in the app's cache. */
export interface CachedFile {
  uri: string
  /** In bytes. */
  size: number
  /** In seconds, where the system tells it. */
  modifiedAt?: number
}

export const hasCache = (): boolean => !!cacheDirectory

export async function findCached(path: string): Promise<CachedFile | undefined> {
  const file = new File(Paths.cache, path)
  if (!file.exists) return
  const {uri, size, lastModified} = file
  return {uri, size, modifiedAt: lastModified === null ? undefined : lastModified / 1000}
}

/** What lies in a folder; nothing where there is none. */
export async function namesInCache(folder: string): Promise<string[] | undefined> {
  const directory = new Directory(Paths.cache, folder)
  return directory.exists ? directory.list().map(({name}) => name) : undefined
}

/** A file, or a folder with all that is in it. */
export async function removeCached(path: string): Promise<void> {
  const {exists, isDirectory} = Paths.info(new File(Paths.cache, path).uri)
  if (!exists) return
  if (isDirectory) new Directory(Paths.cache, path).delete()
  else new File(Paths.cache, path).delete()
}

/** The content is text, or bytes that are written as Base64. */
export async function writeToCache(
  path: string,
  content: string,
  encoding: 'utf8' | 'base64' = 'utf8',
): Promise<string> {
  const file = new File(Paths.cache, path)
  file.parentDirectory.create({intermediates: true, idempotent: true})
  await file.write(content, {encoding})
  return file.uri
}

/** The file stands there whole, or not at all. */
export async function downloadToCache(
  url: string,
  path: string,
  onProgress?: (share: number) => void,
  signal?: AbortSignal,
): Promise<string> {
  signal?.throwIfAborted()
  const file = new File(Paths.cache, path)
  file.parentDirectory.create({intermediates: true, idempotent: true})
  const half = new File(`${file.uri}.part`)
  try {
    const download = createDownloadResumable(url, half.uri, {}, progress => {
      const {totalBytesWritten, totalBytesExpectedToWrite: total} = progress
      if (total > 0) onProgress?.(totalBytesWritten / total)
    })
    signal?.addEventListener('abort', () => void download.cancelAsync().catch(() => {}))
    const {uri, status, mimeType, headers} = (await download.downloadAsync()) ?? {}
    if (!uri || (status !== 200 && status !== 206)) throw new DownloadError(status)
    refuseStrangePage(mimeType ?? new Headers(headers).get('content-type'), path)
    await half.move(file, {overwrite: true})
    return file.uri
  } catch (error) {
    if (half.exists) half.delete()
    signal?.throwIfAborted()
    throw error instanceof DownloadError ? error : new DownloadError()
  }
}
