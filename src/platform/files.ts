import {type Directory, File, Paths} from 'expo-file-system'
import {addressOf} from './file-address'

/** A file on this phone. */
export interface LocalFile {
  path: string
  mime: string
  name: string
}

/** `XMLHttpRequest` takes the record and reads from the disk, `fetch` asks it for its bytes. */
class FilePart {
  constructor(
    readonly uri: string,
    readonly name: string,
    readonly type: string,
  ) {}

  bytes() {
    return new File(this.uri).bytes()
  }
}

/** The file as a form takes it, whichever way the form is sent. */
export async function filePart({path, mime, name}: LocalFile): Promise<Blob> {
  return new FilePart(addressOf(path), name, mime) as unknown as Blob
}

/** One folder up, however it is written. */
const UPWARDS = /(\/|%2f)(\.|%2e){2}(\/|%2f|$)/i

/** Whether a file lies in a folder of the app's own, where pickers and the camera leave theirs, too. */
export function isOwnFile(path: string): boolean {
  const address = addressOf(path)
  const isInside = ({uri}: Directory) => address.startsWith(uri)
  return !UPWARDS.test(address) && [Paths.cache, Paths.document].some(isInside)
}

/** The phone clears files away that it was lent: pictures of the camera, recordings. */
export async function isFileThere(path: string): Promise<boolean> {
  return new File(addressOf(path)).exists
}

export const readFileText = async (path: string): Promise<string> =>
  new File(addressOf(path)).text()

export const readFileBase64 = async (path: string): Promise<string> =>
  new File(addressOf(path)).base64()

export const readFileBytes = (path: string): Promise<Uint8Array> =>
  new File(addressOf(path)).bytes()
