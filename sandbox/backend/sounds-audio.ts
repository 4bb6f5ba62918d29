/*
 * Copies the audio of a stored film into an MP4 in memory, and measures a film's length in
 * milliseconds.
 */
import {filmBytes} from '../outside/film-files'
import {Mediabunny} from '../outside/mediabunny'
import type {StoredFile} from '../world/repos'

const {ALL_FORMATS, BufferSource, BufferTarget, Conversion, Input, Mp4OutputFormat, Output} =
  Mediabunny

const made = new WeakMap<StoredFile, Promise<Uint8Array | undefined>>()

/** What one hears in a film; undefined when the film got lost or is silent. */
export function soundOf(film: StoredFile) {
  // The promise itself is kept, so requests at the same time share one conversion. A failure is
  // kept too, as undefined, and isn't tried again for the same film object.
  const found = made.get(film) ?? takeOut(film).catch(() => undefined)
  made.set(film, found)
  return found
}

async function takeOut(film: StoredFile) {
  const bytes = await filmBytes(film)
  if (!bytes) return
  const input = new Input({formats: ALL_FORMATS, source: new BufferSource(bytes)})
  if (!(await input.getPrimaryAudioTrack())) return
  const target = new BufferTarget()
  const output = new Output({format: new Mp4OutputFormat(), target})
  const conversion = await Conversion.init({input, output, video: {discard: true}})
  await conversion.execute()
  return new Uint8Array(target.buffer ?? new ArrayBuffer())
}

export async function lengthOf(film: StoredFile) {
  const bytes = await filmBytes(film)
  if (!bytes) return
  const input = new Input({formats: ALL_FORMATS, source: new BufferSource(bytes)})
  // Mediabunny counts in seconds: 12.3456 becomes 12346.
  return Math.round(1000 * (await input.computeDuration()))
}
