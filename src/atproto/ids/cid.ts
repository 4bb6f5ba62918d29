/*
 * Computes a record's content address locally. A record loses its absent keys, is encoded by write
 * into one growing byte array and hashed, and the digest, behind a four-byte prefix, becomes
 * base-32 text. The encoding has to be deterministic, since a single different byte gives another
 * address. Links inside a record go the other way: parseCid turns their text back into bytes.
 */
import {isRecord} from '@/base/values'
import {sha256} from '@/platform/sha256'

/**
 * A digit's position is its five-bit value (a is 0, 2 is 26), and formatCid and parseCid both
 * depend on this order.
 */
const DIGITS = 'abcdefghijklmnopqrstuvwxyz234567'
/** Version 1, DAG-CBOR, SHA-256, 32 bytes. */
const RECORD_PREFIX = [0x01, 0x71, 0x12, 0x20]

/** The content address that the network gives a record: known before the record is written. */
export function recordCid(record: object): string {
  const bytes: number[] = []
  write(prepareForHashing(record), bytes)
  return formatCid([...RECORD_PREFIX, ...sha256(Uint8Array.from(bytes))])
}

/** A record as it is hashed: without the keys that are absent. What has none stays the same object. */
export function prepareForHashing<Value>(value: Value): Value {
  if (Array.isArray(value)) {
    const items = value.map(prepareForHashing)
    return items.every((item, at) => item === value[at]) ? value : (items as Value)
  }
  if (!isRecord(value)) return value
  const fields = Object.entries(value)
  // Only undefined counts as absent: null stays and is encoded, whereas write throws on undefined.
  const present = fields.filter(([, field]) => field !== undefined)
  const prepared = present.map(([key, field]) => [key, prepareForHashing(field)] as const)
  const isSame =
    prepared.length === fields.length && prepared.every(([key, field]) => field === value[key])
  return isSame ? value : (Object.fromEntries(prepared) as Value)
}

/**
 * Cuts the bytes into five-bit digits, highest bits first. 36 bytes are 288 bits: 57 full digits,
 * then the last 3 bits are filled up with zeros to a 58th, which makes 59 characters with the
 * leading b.
 */
export function formatCid(bytes: Iterable<number>): string {
  let text = 'b'
  let buffer = 0
  let bits = 0
  for (const byte of bytes) {
    // At most 4 bits are left over from the byte before, so 12 bits hold all that is pending.
    buffer = ((buffer << 8) | byte) & 0xfff
    for (bits += 8; bits >= 5; bits -= 5) text += DIGITS[(buffer >> (bits - 5)) & 31]
  }
  return bits > 0 ? text + DIGITS[(buffer << (5 - bits)) & 31] : text
}

function parseCid(text: string): number[] {
  const bytes: number[] = []
  let buffer = 0
  let bits = 0
  for (const character of text.slice(1)) {
    const digit = DIGITS.indexOf(character)
    if (digit < 0 || text[0] !== 'b') throw new Error(`Not a CID in base 32: ${text}`)
    buffer = ((buffer << 5) | digit) & 0xfff
    bits += 5
    if (bits >= 8) {
      bits -= 8
      bytes.push((buffer >> bits) & 0xff)
    }
  }
  return bytes
}

/** DAG-CBOR: one encoding for each value, keys sorted by length and then by their bytes. */
function write(value: unknown, out: number[]) {
  if (value === null) out.push(0xf6)
  else if (typeof value === 'boolean') out.push(value ? 0xf5 : 0xf4)
  else if (typeof value === 'number') writeInteger(value, out)
  else if (typeof value === 'string') writeBytes(3, utf8(value), out)
  else if (Array.isArray(value)) {
    writeHead(4, value.length, out)
    for (const item of value) write(item, out)
  } else if (typeof value === 'object') writeObject(value as Record<string, unknown>, out)
  else throw new Error(`A record can't hold a ${typeof value}`)
}

function writeObject(value: Record<string, unknown>, out: number[]) {
  // An object with a string $link is encoded as a link: tag 42 over a byte string that starts with
  // a zero byte. Its other keys are not written.
  if (typeof value.$link === 'string') {
    out.push(0xd8, 42)
    writeBytes(2, [0, ...parseCid(value.$link)], out)
    return
  }
  if (typeof value.$bytes === 'string') {
    writeBytes(
      2,
      Array.from(atob(value.$bytes), byte => byte.charCodeAt(0)),
      out,
    )
    return
  }
  const fields = Object.keys(value).map(key => ({key, bytes: utf8(key)}))
  // Length counts UTF-8 bytes, not characters: the keys é, z, aa and b are written as b, z, aa, é.
  fields.sort((a, b) => a.bytes.length - b.bytes.length || compare(a.bytes, b.bytes))
  writeHead(5, fields.length, out)
  for (const {key, bytes} of fields) {
    writeBytes(3, bytes, out)
    write(value[key], out)
  }
}

function compare(a: number[], b: number[]) {
  const at = a.findIndex((byte, i) => byte !== b[i])
  return at < 0 ? 0 : a[at] - b[at]
}

function writeInteger(value: number, out: number[]) {
  if (!Number.isSafeInteger(value)) throw new Error(`A record can't hold the number ${value}`)
  // CBOR stores a negative n as -1 - n: -500 becomes 499 under kind 1, the bytes 39 01 f3.
  if (value < 0) writeHead(1, -1 - value, out)
  else writeHead(0, value, out)
}

function writeBytes(kind: number, bytes: number[], out: number[]) {
  writeHead(kind, bytes.length, out)
  for (const byte of bytes) out.push(byte)
}

function writeHead(kind: number, size: number, out: number[]) {
  const type = kind << 5
  if (size < 24) {
    out.push(type | size)
    return
  }
  // The shortest width keeps the encoding unique: 300 takes 2 bytes, 5,000,000,000 takes 8.
  const width = size < 2 ** 8 ? 1 : size < 2 ** 16 ? 2 : size < 2 ** 32 ? 4 : 8
  out.push(type | (24 + Math.log2(width)))
  // Division instead of shifts, because bitwise operators would cut the size to 32 bits.
  for (let i = width - 1; i >= 0; i--) out.push(Math.floor(size / 256 ** i) % 256)
}

function utf8(text: string): number[] {
  const bytes: number[] = []
  for (const character of text) {
    let code = character.codePointAt(0)!
    // A surrogate without its partner has no UTF-8 form and becomes the replacement character.
    if (code >= 0xd800 && code <= 0xdfff) code = 0xfffd
    if (code < 0x80) bytes.push(code)
    else if (code < 0x800) bytes.push(0xc0 | (code >> 6), 0x80 | (code & 63))
    else if (code < 0x10000) {
      bytes.push(0xe0 | (code >> 12), 0x80 | ((code >> 6) & 63), 0x80 | (code & 63))
    } else {
      bytes.push(0xf0 | (code >> 18), 0x80 | ((code >> 12) & 63))
      bytes.push(0x80 | ((code >> 6) & 63), 0x80 | (code & 63))
    }
  }
  return bytes
}
