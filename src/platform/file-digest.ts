import {File} from 'expo-file-system'
import {createSha256, toHex} from './sha256'

const PIECE = 1024 * 1024

/** SHA-256 of a file, read piece by piece: model files are larger than the memory has room for. */
export async function digestFile(path: string): Promise<string> {
  const handle = new File(path.includes('://') ? path : `file://${path}`).open()
  try {
    const hash = createSha256()
    let piece = await handle.readBytes(PIECE)
    while (piece.length > 0) {
      hash.update(piece)
      piece = await handle.readBytes(PIECE)
    }
    return toHex(hash.digest())
  } finally {
    handle.close()
  }
}
