import {createHash} from 'node:crypto'
import {formatCid} from '@/atproto/ids/cid'

const SORTED = '234567abcdefghijklmnopqrstuvwxyz'
const RAW_FILE = [0x01, 0x55, 0x12, 0x20]

/** The record key of a moment in the past. */
export function tidAt(ms: number) {
  let rest = Math.floor(ms) * 1000
  let text = '22'
  for (let index = 0; index < 11; index++) {
    text = SORTED[rest % 32] + text
    rest = Math.floor(rest / 32)
  }
  return text
}

export function fileCid(content: Uint8Array | string) {
  return formatCid([...RAW_FILE, ...createHash('sha256').update(content).digest()])
}

/** The same id in the form of a UUID for the same text. */
export function uuidOf(text: string) {
  const hex = createHash('sha256').update(text).digest('hex')
  return [
    hex.slice(0, 8),
    hex.slice(8, 12),
    `4${hex.slice(13, 16)}`,
    `a${hex.slice(17, 20)}`,
    hex.slice(20, 32),
  ].join('-')
}
