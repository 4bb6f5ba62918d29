/*
 * Hashes a file's bytes in the page: those in `memoryFiles` if the path is known there, else what
 * is fetched from it.
 */
import {fetchWithin} from '@/base/fetch-within'
import {memoryFiles} from './memory-files'
import {sha256, toHex} from './sha256'

export async function digestFile(path: string): Promise<string> {
  const kept = memoryFiles.get(path)
  if (kept) return toHex(sha256(kept))
  const bytes = await fetchWithin(path, file => {
    // An error status can bring a body, too, which would be hashed in the file's place.
    if (!file.ok) throw new Error(`No file at ${path}`)
    return file.arrayBuffer()
  })
  return toHex(sha256(new Uint8Array(bytes)))
}
