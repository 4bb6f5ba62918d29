/**
 * Computes SHA-256 digests synchronously. The tables are derived from primes once, when the module
 * loads; each call then pads the message, works through it in 64-byte blocks and adds the outcome
 * of each block to eight running words.
 */
const ROUNDS = 64
/**
 * ROUNDS has to be declared above this call, because fractions reads it.
 */
const [INITIAL, CONSTANTS] = fractions()

/** The first 32 fractional bits of the square and the cube roots of the first primes. */
function fractions(): [Int32Array, Int32Array] {
  const squares = new Int32Array(8)
  const cubes = new Int32Array(ROUNDS)
  const bits = (root: number) => ((root - Math.floor(root)) * 2 ** 32) | 0
  let count = 0
  for (let number = 2; count < ROUNDS; number++) {
    let prime = true
    for (let factor = 2; factor * factor <= number; factor++) {
      if (number % factor === 0) prime = false
    }
    if (!prime) continue
    if (count < 8) squares[count] = bits(Math.sqrt(number))
    cubes[count++] = bits(Math.cbrt(number))
  }
  return [squares, cubes]
}

function rotate(word: number, by: number) {
  return (word >>> by) | (word << (32 - by))
}

/** In plain code: the phone's script engine has no digest that answers at once. */
export function sha256(message: Uint8Array): Uint8Array {
  // Room for the message, the 0x80 marker and an 8-byte length: 55 bytes still fit one block, 56
  // take two.
  const padded = new Uint8Array(Math.ceil((message.length + 9) / 64) * 64)
  padded.set(message)
  padded[message.length] = 0x80
  const view = new DataView(padded.buffer)
  // The length counts bits and spans two 32-bit words; the upper one is bytes * 8 / 2 ** 32, hence
  // 2 ** 29.
  view.setUint32(padded.length - 8, Math.floor(message.length / 2 ** 29))
  view.setUint32(padded.length - 4, message.length * 8)

  // A copy, since the loop adds to it and the next call needs INITIAL unchanged.
  const hash = Int32Array.from(INITIAL)
  const w = new Int32Array(ROUNDS)
  for (let start = 0; start < padded.length; start += 64) {
    // DataView reads big-endian by default, as SHA-256 needs, whatever the device's own order.
    for (let i = 0; i < 16; i++) w[i] = view.getInt32(start + i * 4)
    for (let i = 16; i < ROUNDS; i++) {
      const near = w[i - 15]
      const far = w[i - 2]
      const s0 = rotate(near, 7) ^ rotate(near, 18) ^ (near >>> 3)
      const s1 = rotate(far, 17) ^ rotate(far, 19) ^ (far >>> 10)
      w[i] = w[i - 16] + s0 + w[i - 7] + s1
    }
    let [a, b, c, d, e, f, g, h] = hash
    for (let i = 0; i < ROUNDS; i++) {
      const s1 = rotate(e, 6) ^ rotate(e, 11) ^ rotate(e, 25)
      const t1 = (h + s1 + ((e & f) ^ (~e & g)) + CONSTANTS[i] + w[i]) | 0
      const s0 = rotate(a, 2) ^ rotate(a, 13) ^ rotate(a, 22)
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
    // Storing into an Int32Array wraps the sum to 32 bits.
    for (const [i, word] of [a, b, c, d, e, f, g, h].entries()) hash[i] += word
  }
  const digest = new DataView(new ArrayBuffer(32))
  for (let i = 0; i < 8; i++) digest.setInt32(i * 4, hash[i])
  return new Uint8Array(digest.buffer)
}
