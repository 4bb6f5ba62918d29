/*
 * Reads files in the browser by their address. `readFile` fetches a Blob, and the others turn it
 * into a form part, text, Base64 or bytes; a failed request rejects in all of them but
 * `isFileThere`, which answers false.
 */
import type {LocalFile} from './files'

export async function filePart({path, mime, name}: LocalFile): Promise<Blob> {
  return new File([await readFile(path)], name, {type: mime})
}

function readFile(path: string): Promise<Blob> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.onload = () => resolve(request.response)
    request.onerror = () => reject(new Error('Failed to load blob'))
    request.open('GET', path)
    // Without this, `response` would be a text and no Blob.
    request.responseType = 'blob'
    request.send()
  })
}

/**
 * Goes by the scheme alone, and does not ask whether the object still exists.
 */
export const isOwnFile = (path: string): boolean => path.startsWith('blob:')

/** An object's address dies with the page that made it. */
export const isFileThere = (path: string): Promise<boolean> =>
  readFile(path).then(
    ({size}) => size > 0,
    () => false,
  )

export const readFileText = async (path: string): Promise<string> => (await readFile(path)).text()

export async function readFileBase64(path: string): Promise<string> {
  const file = await readFile(path)
  const reader = new FileReader()
  return new Promise((resolve, reject) => {
    // Leaves the bare Base64: `data:image/png;base64,AAAA` becomes `AAAA`.
    reader.onload = () => resolve(String(reader.result).replace(/^.*,/, ''))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}

export const readFileBytes = async (path: string): Promise<Uint8Array> =>
  new Uint8Array(await (await readFile(path)).arrayBuffer())
