const DIGITS = '234567abcdefghijklmnopqrstuvwxyz'

/** Tells the keys of two devices apart that write in the same microsecond. */
const clock = encode(Math.floor(Math.random() * 1024), 2)
let last = 0

/** A record key from the time: later keys sort after earlier ones, and none comes twice. */
export function nextTid(): string {
  last = Math.max(Date.now() * 1000, last + 1)
  return encode(last, 11) + clock
}

/** The key that a wish of that time always gets: `id` is its UUID. */
export function tidOf(id: string, ms: number): string {
  const random = Number.parseInt(id.slice(0, 8), 16)
  return encode(ms * 1000 + (random % 1000), 11) + encode(Math.floor(random / 1000) % 1024, 2)
}

function encode(value: number, length: number) {
  let text = ''
  let rest = value
  for (let i = 0; i < length; i++) {
    text = DIGITS[rest % 32] + text
    rest = Math.floor(rest / 32)
  }
  return text
}
