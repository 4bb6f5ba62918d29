import {readFile} from 'node:fs/promises'
import {fileURLToPath} from 'node:url'
import type {Drawing, StoredFile} from '../world/repos'

const FOLDER = new URL('../films/', import.meta.url)

/** Where the film of a drawn scene lies: "sea noon karim-12-0" moves in "sea-noon.mp4". */
export function filmFile({name}: Drawing): string {
  const scene = name.split(' ').slice(0, -1).join('-')
  return fileURLToPath(new URL(`${scene}.mp4`, FOLDER))
}

/** The film as its server has it; undefined when it got lost. */
export async function filmBytes({content}: StoredFile): Promise<Uint8Array | undefined> {
  return content instanceof Uint8Array
    ? content
    : readFile(filmFile(content)).catch(() => undefined)
}
