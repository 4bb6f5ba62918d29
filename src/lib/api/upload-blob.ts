import type {Agent} from '@/atproto/agent'
import {readFileBytes} from '@/platform/files'

/** Files of this phone, and what a page holds itself. Whatever lies on the web stays there. */
const LOCAL = /^(file:|data:|blob:|\/)/

/** The phone hands over bytes as they are. A `Blob` would go through a text twice as long, letter by letter. */
function bytesOf(input: unknown): Promise<Uint8Array> | Blob {
  if (typeof input === 'string' && LOCAL.test(input)) return readFileBytes(input)
  if (input instanceof Blob) return input
  throw new TypeError(`Invalid uploadBlob input: ${typeof input}`)
}

/** Sends a file to the account's data server, and gives the reference that records take. */
export const uploadBlob = async (
  agent: Agent,
  input: string | Blob,
  encoding: string,
  signal?: AbortSignal,
) => agent.uploadBlob(await bytesOf(input), {encoding, signal})
