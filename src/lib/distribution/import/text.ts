/** What the bytes 128 to 159 are in Windows-1252; the others are numbered as in Unicode. */
const WINDOWS = '€\u0081‚ƒ„…†‡ˆ‰Š‹Œ\u008dŽ\u008f\u0090‘’“”•–—˜™š›œ\u009džŸ'
const PIECE = 8192

/** Spreadsheets proper have a zero soon; a table of text has none. */
export const isText = (bytes: Uint8Array) => !bytes.subarray(0, 512).includes(0)

/** UTF-8 where it is valid, else what older spreadsheets write. */
export function decodeText(bytes: Uint8Array): string {
  try {
    return new TextDecoder('utf-8', {fatal: true}).decode(bytes)
  } catch {
    return decodeWindows(bytes)
  }
}

function decodeWindows(bytes: Uint8Array): string {
  const codes = Uint16Array.from(bytes, byte =>
    byte >= 128 && byte < 160 ? WINDOWS.charCodeAt(byte - 128) : byte,
  )
  let text = ''
  for (let at = 0; at < codes.length; at += PIECE) {
    text += String.fromCharCode(...codes.subarray(at, at + PIECE))
  }
  return text
}
