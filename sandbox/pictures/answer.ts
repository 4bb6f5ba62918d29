import type {Drawing, StoredFile} from '../world/repos'
import {animate, drawPicture, resize} from './draw'

const HEADERS = {
  'cache-control': 'public, max-age=31536000, immutable',
  'access-control-allow-origin': '*',
}
const KEPT = 600

/** Drawn and scaled pictures; the oldest make room. */
const made = new Map<string, Promise<Uint8Array>>()

/** A file as it was uploaded, or a picture; `width` scales it down. */
export async function pictureAnswer({content, mimeType}: StoredFile, width?: number) {
  const bytes = await (content instanceof Uint8Array
    ? scaled(content, width)
    : drawn(content, width))
  const type = width ? 'image/jpeg' : mimeType
  return new Response(bytes as BodyInit, {headers: {...HEADERS, 'content-type': type}})
}

const scaled = (bytes: Uint8Array, width?: number) => (width ? resize(bytes, width) : bytes)

const drawn = (drawing: Drawing, width?: number) =>
  once(`${drawing.name} ${width ?? ''}`, () => drawPicture(drawing, width))

export async function gifAnswer(drawing: Drawing, width: number) {
  const bytes = await once(`${drawing.name} gif`, () => animate(drawing, width))
  return new Response(bytes as BodyInit, {headers: {...HEADERS, 'content-type': 'image/gif'}})
}

function once(key: string, make: () => Promise<Uint8Array>): Promise<Uint8Array> {
  const found = made.get(key)
  if (found) return found
  const picture = make()
  made.set(key, picture)
  if (made.size > KEPT) made.delete(made.keys().next().value ?? '')
  return picture
}
