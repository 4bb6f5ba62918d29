/*
 * Stands in for a file cache with blobs that the page holds: a map leads from each path to an
 * object URL, a size and a time. Writing and downloading add an entry and answer with its URL,
 * which loads until the entry is removed. Folders are not stored, but follow from the slashes in
 * the paths.
 */
import type {CachedFile} from './cached-files'
import {DownloadError, refuseStrangePage} from './download-error'

/** The browser's files last as long as the page. */
const files = new Map<string, CachedFile>()

export const hasCache = (): boolean => true

export const findCached = async (path: string): Promise<CachedFile | undefined> => files.get(path)

export async function namesInCache(folder: string): Promise<string[] | undefined> {
  // The slash keeps `ab/x` out of folder `a`. An empty folder name stays empty and so lists the
  // top level.
  const start = folder && `${folder}/`
  const inside = [...files.keys()].filter(path => path.startsWith(start))
  // Of `a/b.txt`, `a/c/d` and `a/c/e`, folder `a` shows `b.txt` and `c`: the set merges what
  // shares a subfolder.
  const names = new Set(inside.map(path => path.slice(start.length).split('/')[0]!))
  return names.size ? [...names] : undefined
}

export async function removeCached(path: string): Promise<void> {
  for (const [one, {uri}] of files) {
    // Removing `a` takes `a` and `a/b`, but not `ab`. A map allows deleting while it is walked
    // through.
    if (one !== path && !one.startsWith(`${path}/`)) continue
    URL.revokeObjectURL(uri)
    files.delete(one)
  }
}

export async function writeToCache(
  path: string,
  content: string,
  encoding: 'utf8' | 'base64' = 'utf8',
): Promise<string> {
  // `atob` gives one character per byte. Put into the blob as text, those above 127 would become
  // two bytes each.
  const bytes = () => Uint8Array.from(atob(content), sign => sign.charCodeAt(0))
  const file = new Blob([encoding === 'base64' ? bytes() : content])
  const uri = URL.createObjectURL(file)
  files.set(path, {uri, size: file.size, modifiedAt: Date.now() / 1000})
  return uri
}

export function downloadToCache(
  url: string,
  path: string,
  onProgress?: (share: number) => void,
  signal?: AbortSignal,
): Promise<string> {
  return new Promise((resolve, reject) => {
    // A throw in here rejects the promise, so a signal that is already aborted sends no request.
    signal?.throwIfAborted()
    const request = new XMLHttpRequest()
    signal?.addEventListener('abort', () => request.abort())
    request.onabort = () => reject(signal?.reason)
    request.open('GET', url)
    request.responseType = 'blob'
    request.onprogress = ({loaded, total}) => {
      if (total > 0) onProgress?.(loaded / total)
    }
    request.onerror = () => reject(new DownloadError())
    request.onload = () => {
      const {status, response} = request
      if (status !== 200 && status !== 206) return reject(new DownloadError(status))
      try {
        // Checked before the entry is made: a refused page leaves the map as it was.
        refuseStrangePage(response.type, path)
      } catch (error) {
        return reject(error)
      }
      const uri = URL.createObjectURL(response)
      files.set(path, {uri, size: response.size, modifiedAt: Date.now() / 1000})
      resolve(uri)
    }
    request.send()
  })
}
