import {safeDeleteAsync} from '@/lib/media/safe-delete'
import {findCached, namesInCache} from '@/platform/cached-files'
import {account, device} from '@/storage'

/** Where the phone's pickers and camera leave their copies, and where pictures and films are made smaller. */
const FOLDERS = ['ImagePicker', 'Camera', 'DocumentPicker', 'ImageManipulator', 'Audio']
/** Films that were made smaller lie beside the folders, as does much else. */
const FILM = /\.(mp4|mov|webm|mpeg|m4v|3gp|mkv)$/i

const YOUNG_SECONDS = 24 * 3600

async function lentFiles() {
  const inside = async (folder: string) =>
    ((await namesInCache(folder)) ?? []).map(name => ({name, path: `${folder}/${name}`}))
  const films = ((await namesInCache('')) ?? []).filter(name => FILM.test(name))
  const lent = await Promise.all(FOLDERS.map(inside))
  return [...lent.flat(), ...films.map(name => ({name, path: name}))]
}

/**
 * Clears away what was picked or taken and is needed no more. The system does so only when the phone is
 * full: until then each film that was ever posted would lie there, twice. What still waits to be sent is
 * named by what the app keeps of it.
 */
export async function clearLentFiles(now = Date.now()): Promise<void> {
  const files = await lentFiles()
  const free = new Set(device.unnamed(account.unnamed(files.map(({name}) => name))))
  for (const {name, path} of files) {
    if (!free.has(name)) continue
    const {modifiedAt} = (await findCached(path)) ?? {}
    if (modifiedAt && now / 1000 - modifiedAt > YOUNG_SECONDS) {
      await safeDeleteAsync(path)
    }
  }
}
