import {File, type FileHandle} from 'expo-file-system'

/** What else stands beside pictures and sound can be large, and then tells no place at its beginning. */
const MOST_READ = 1024 * 1024

const BOXES = ['moov', 'trak', 'mdia', 'minf', 'udta', 'meta']
const PLACES = ['\u00a9xyz', 'loci']
/** Pictures, sound, and their tables. */
const MUTE = 'ftyp free skip wide mdat moof stbl mvhd tkhd mdhd edts'.split(' ')

/** As phones write a place among other words: "+33.5731-007.5898/". */
const WRITTEN = /[+-]\d{1,3}\.\d+[+-]\d{1,3}\.\d+(?:[+-]\d+(?:\.\d+)?)?\//g

const textOf = (bytes: Uint8Array) => {
  let text = ''
  for (let at = 0; at < bytes.length; at += 4096) {
    text += String.fromCharCode(...bytes.subarray(at, at + 4096))
  }
  return text
}

async function readAt(handle: FileHandle, at: number, length: number) {
  handle.offset = at
  return handle.readBytes(length)
}

async function writeAt(handle: FileHandle, at: number, bytes: Uint8Array) {
  handle.offset = at
  await handle.writeBytes(bytes)
}

async function blankWords(handle: FileHandle, from: number, to: number) {
  const start = Math.max(from, to - MOST_READ)
  const text = textOf(await readAt(handle, start, to - start))
  for (const place of text.matchAll(WRITTEN)) {
    await writeAt(handle, start + place.index, new Uint8Array(place[0].length))
  }
}

/** A film is boxes in boxes, each with its length and name before it. */
async function blankBoxes(handle: FileHandle, from: number, to: number) {
  let at = from
  while (at + 8 <= to) {
    const head = await readAt(handle, at, 16)
    const view = new DataView(head.buffer, head.byteOffset, head.length)
    const name = textOf(head.subarray(4, 8))
    const isLong = view.getUint32(0) === 1 && head.length === 16
    const told = isLong ? view.getUint32(8) * 2 ** 32 + view.getUint32(12) : view.getUint32(0)
    const begin = at + (isLong ? 16 : 8)
    const end = told ? at + told : to
    if (end < begin || end > to) break
    if (PLACES.includes(name)) {
      // A box of nothing, as long as it was.
      await writeAt(handle, at + 4, new TextEncoder().encode('free'))
      await writeAt(handle, begin, new Uint8Array(end - begin))
    } else if (BOXES.includes(name)) {
      await blankBoxes(handle, begin + (name === 'meta' ? 4 : 0), end)
    } else if (!MUTE.includes(name)) await blankWords(handle, begin, end)
    at = end
  }
  // Some phones add words behind the last box.
  if (at < to) await blankWords(handle, at, to)
}

/**
 * Takes out of a film, in its own file, where it was taken. Making a film smaller does not: the place goes over
 * into the new one.
 */
export async function forgetPlace(path: string): Promise<void> {
  const file = new File(path)
  const handle = file.open()
  try {
    await blankBoxes(handle, 0, file.size ?? 0)
  } finally {
    handle.close()
  }
}
