import {readFile} from 'node:fs/promises'
import {dirname, join} from 'node:path'
import {fileURLToPath} from 'node:url'
import type {Drawing, StoredFile} from '../world/repos'

// Test runners for views give an address of a page for `new URL`.
const FOLDER = join(dirname(fileURLToPath(import.meta.url)), '../films')

/** Where the film of a drawn scene lies: "sea noon karim-12-0" moves in "sea-noon.mp4". */
export function filmFile({name}: Drawing): string {
  const scene = name.split(' ').slice(0, -1).join('-')
  return join(FOLDER, `${scene}.mp4`)
}

/** The film as its server has it; undefined when it got lost. */
export async function filmBytes({content}: StoredFile): Promise<Uint8Array | undefined> {
  return content instanceof Uint8Array
    ? content
    : readFile(filmFile(content)).catch(() => undefined)
}
