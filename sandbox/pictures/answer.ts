import type {Drawing, StoredFile} from '../world/repos'
import {drawPicture, resize} from './draw'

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
    : once(content, width))
  const type = width ? 'image/jpeg' : mimeType
  return new Response(bytes as BodyInit, {headers: {...HEADERS, 'content-type': type}})
}

const scaled = (bytes: Uint8Array, width?: number) => (width ? resize(bytes, width) : bytes)

function once(drawing: Drawing, width?: number): Promise<Uint8Array> {
  const key = `${drawing.name} ${width ?? ''}`
  const found = made.get(key)
  if (found) return found
  const picture = width ? once(drawing).then(bytes => resize(bytes, width)) : drawPicture(drawing)
  made.set(key, picture)
  if (made.size > KEPT) made.delete(made.keys().next().value ?? '')
  return picture
}
