/*
 * Keeps files in memory by path and downloads into them. `run` sends the request, `take` cuts the
 * reply into pieces, and `append` stores each and gives the file's new size for `onProgress`.
 * Pausing and cancelling both abort the request; `isPaused` tells them apart, and only with it
 * does `run` turn the error into false.
 */
import {fetchWithin} from '@/base/fetch-within'
import type {Transfer} from './large-files'
import {memoryFiles} from './memory-files'
import {preview} from './preview'

export const documentsFolder = (): string => 'memory:///documents/'

export const freeSpace = (): number => preview.freeSpace

export const sizeOf = (path: string): number | null => memoryFiles.get(path)?.length ?? null

export function removeFile(path: string): void {
  memoryFiles.delete(path)
}

export const namesIn = (folder: string): string[] =>
  [...memoryFiles.keys()]
    .filter(path => path.startsWith(folder))
    .map(path => path.slice(folder.length))

/** As much as a phone's network brings at once. */
const PIECE = 64_000

function append(path: string, more: Uint8Array) {
  const before = memoryFiles.get(path)
  // A typed array can't grow, so the old bytes and the new ones are copied into a larger one.
  const whole = new Uint8Array((before?.length ?? 0) + more.length)
  if (before) whole.set(before)
  whole.set(more, before?.length ?? 0)
  memoryFiles.set(path, whole)
  return whole.length
}

export function openTransfer(
  url: string,
  path: string,
  onProgress: (bytes: number) => void,
): Transfer {
  const control = new AbortController()
  let isPaused = false

  async function take(reply: Response, from: number) {
    if (!reply.ok || !reply.body) throw new Error(`HTTP ${reply.status}`)
    // Status 206 means that the server kept to the range: with `from` 1000 the first 1000 bytes
    // stay and the reply goes behind them. Another good status brings the whole file, so it starts
    // empty.
    const kept = reply.status === 206 ? memoryFiles.get(path)?.slice(0, from) : undefined
    memoryFiles.set(path, kept ?? new Uint8Array())
    const reader = reply.body.getReader()
    for (;;) {
      const {done, value} = await reader.read()
      if (isPaused || done) return !isPaused
      // A chunk of 150,000 bytes comes in as 64,000, 64,000 and 22,000, with a report after each.
      for (let at = 0; at < value.length; at += PIECE) {
        onProgress(append(path, value.subarray(at, at + PIECE)))
        if (preview.downloadMs) await new Promise(next => setTimeout(next, preview.downloadMs))
        if (isPaused) return false
      }
    }
  }

  return {
    async run(from) {
      const headers: HeadersInit = from ? {range: `bytes=${from}-`} : {}
      try {
        return await fetchWithin(url, reply => take(reply, from), {
          headers,
          within: Infinity,
          signal: control.signal,
          cache: 'no-store',
        })
      } catch (error) {
        if (isPaused) return false
        throw error
      }
    },
    pause() {
      // Set before the abort, so that the `catch` in `run` knows the error for a pause.
      isPaused = true
      control.abort()
    },
    cancel: () => control.abort(),
  }
}
