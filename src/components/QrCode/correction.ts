/** Error correction of QR codes: Reed-Solomon over the field of 256 elements. */

const EXP = new Uint8Array(512)
const LOG = new Uint8Array(256)
for (let i = 0, x = 1; i < 255; i++) {
  EXP[i] = EXP[i + 255] = x
  LOG[x] = i
  x = x << 1 < 256 ? x << 1 : (x << 1) ^ 0x11d
}

const multiply = (a: number, b: number) => (a && b ? EXP[LOG[a] + LOG[b]] : 0)

/** The product of (x - 2^i) for i below the degree, without its leading 1. */
function generator(degree: number): number[] {
  let poly = [1]
  for (let i = 0; i < degree; i++) {
    const next = [...poly, 0]
    for (let j = 0; j < poly.length; j++) next[j + 1] ^= multiply(poly[j], EXP[i])
    poly = next
  }
  return poly.slice(1)
}

/** The bytes from which a reader can mend what it could not read. */
export function correctionOf(data: readonly number[], count: number): number[] {
  const divisor = generator(count)
  const rest: number[] = Array(count).fill(0)
  for (const byte of data) {
    const factor = byte ^ rest.shift()!
    rest.push(0)
    for (let i = 0; i < count; i++) rest[i] ^= multiply(divisor[i], factor)
  }
  return rest
}
