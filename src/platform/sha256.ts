/** The first 32 bits of the fractions of the cube roots (`K`) and square roots (`H`) of the primes. */
const K = new Uint32Array(64)
/**
 * Only copied once it is filled, so that hashes don't disturb one another.
 */
const H = new Uint32Array(8)

for (let prime = 2, found = 0; found < 64; prime++) {
  let isPrime = true
  for (let factor = 2; factor * factor <= prime; factor++) {
    if (prime % factor === 0) isPrime = false
  }
  if (!isPrime) continue
  // The typed array drops what is left behind the point: for 2, the fraction 0.41421356… becomes
  // 0x6a09e667.
  if (found < 8) H[found] = (Math.sqrt(prime) % 1) * 2 ** 32
  K[found++] = (Math.cbrt(prime) % 1) * 2 ** 32
}

type Eight = [number, number, number, number, number, number, number, number]

/**
 * Rotates to the right. The result may be negative, as bit operations give signed words; the typed
 * arrays keep the same 32 bits unsigned.
 */
const turn = (word: number, by: number) => (word >>> by) | (word << (32 - by))

/** SHA-256 in plain script, piece by piece, for whatever must not or need not wait for the phone. */
export function createSha256() {
  const state = H.slice()
  const block = new Uint8Array(64)
  const words = new Uint32Array(64)
  let filled = 0
  let length = 0

  // Needs a full block. It works the block into `state` and marks it as empty, for `update` to
  // fill again.
  function mix() {
    for (let i = 0; i < 16; i++) {
      const at = i * 4
      words[i] =
        (block[at]! << 24) | (block[at + 1]! << 16) | (block[at + 2]! << 8) | block[at + 3]!
    }
    for (let i = 16; i < 64; i++) {
      const x = words[i - 15]!
      const y = words[i - 2]!
      const s0 = turn(x, 7) ^ turn(x, 18) ^ (x >>> 3)
      const s1 = turn(y, 17) ^ turn(y, 19) ^ (y >>> 10)
      words[i] = words[i - 16]! + s0 + words[i - 7]! + s1
    }
    let [a, b, c, d, e, f, g, h] = Array.from(state) as Eight
    for (let i = 0; i < 64; i++) {
      const s1 = turn(e, 6) ^ turn(e, 11) ^ turn(e, 25)
      // `| 0` cuts the sum back to 32 bits in every round, so it never outgrows what a number
      // holds exactly.
      const t1 = (h + s1 + ((e & f) ^ (~e & g)) + K[i]! + words[i]!) | 0
      const s0 = turn(a, 2) ^ turn(a, 13) ^ turn(a, 22)
      const t2 = (s0 + ((a & b) ^ (a & c) ^ (b & c))) | 0
      h = g
      g = f
      f = e
      e = (d + t1) | 0
      d = c
      c = b
      b = a
      a = (t1 + t2) | 0
    }
    const sums = [a, b, c, d, e, f, g, h]
    for (let i = 0; i < 8; i++) state[i] = state[i]! + sums[i]!
    filled = 0
  }

  function update(bytes: Uint8Array) {
    length += bytes.length
    for (let at = 0; at < bytes.length; ) {
      // Takes no more than the block has room for: with 60 bytes filled, the next 4.
      const part = bytes.subarray(at, at + 64 - filled)
      block.set(part, filled)
      filled += part.length
      at += part.length
      if (filled === 64) mix()
    }
  }

  // The padding goes into the same state, so this comes once, after the last `update`.
  function digest(): Uint8Array {
    // Taken before the padding, which `update` counts into `length` as well.
    const bits = length * 8
    update(Uint8Array.of(0x80))
    // The length needs the last 8 bytes. With 60 filled, 4 zeros complete and mix this block, and
    // the length goes into the next; with 56 it still fits.
    if (filled > 56) update(new Uint8Array(64 - filled))
    // Bytes of an earlier block may still lie here.
    block.fill(0, filled)
    const view = new DataView(block.buffer)
    view.setUint32(56, Math.floor(bits / 2 ** 32))
    view.setUint32(60, bits >>> 0)
    mix()
    const result = new Uint8Array(32)
    const out = new DataView(result.buffer)
    for (let i = 0; i < 8; i++) out.setUint32(i * 4, state[i]!)
    return result
  }

  return {update, digest}
}

export function sha256(bytes: Uint8Array): Uint8Array {
  const hash = createSha256()
  hash.update(bytes)
  return hash.digest()
}

export function toHex(bytes: Uint8Array): string {
  return Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('')
}
