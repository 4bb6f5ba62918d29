import {sha256, toHex} from './sha256'

export async function digestFile(path: string): Promise<string> {
  const response = await fetch(path)
  if (!response.ok) throw new Error(`No file at ${path}`)
  return toHex(sha256(new Uint8Array(await response.arrayBuffer())))
}
