import {fetchWithin} from '@/base/fetch-within'
import {sha256, toHex} from './sha256'

export async function digestFile(path: string): Promise<string> {
  const bytes = await fetchWithin(path, file => {
    if (!file.ok) throw new Error(`No file at ${path}`)
    return file.arrayBuffer()
  })
  return toHex(sha256(new Uint8Array(bytes)))
}
