/** What the bytes 128 to 159 are in Windows-1252; the others are numbered as in Unicode. */
const WINDOWS = '€\u0081‚ƒ„…†‡ˆ‰Š‹Œ\u008dŽ\u008f\u0090‘’“”•–—˜™š›œ\u009džŸ'
const PIECE = 8192

const headOf = (bytes: Uint8Array) => String.fromCharCode(...bytes.subarray(0, 512))

/** Other files have signs that nobody types, and have them soon. */
export const isText = (bytes: Uint8Array) => !/^%PDF|[^\t\n\v\f\r\x20-\xff]/.test(headOf(bytes))

/** How spreadsheets proper begin: packed and older ones, and text with two bytes for each letter. */
export const isBook = (bytes: Uint8Array) => /^(PK|\xd0\xcf|\t|\xff\xfe)/.test(headOf(bytes))

/** What the header's names stand between. Further down, commas are in addresses, too. */
export function separatorOf(text: string): string | undefined {
  const lines = text
    .slice(0, PIECE)
    .replace(/"[^"]*"/g, '')
    .split(/[\r\n]+/)
  const counts = [';', '\t', '|', ','].map(sign => {
    const header = lines.find(line => /[;\t|,]/.test(line)) ?? ''
    return {sign, count: header.split(sign).length - 1}
  })
  return counts.sort((a, b) => b.count - a.count).find(({count}) => count)?.sign
}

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
