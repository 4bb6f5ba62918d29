const BASE = 36
const FEWEST = 1
const MOST = 26

function digitOf(letter: string | undefined) {
  const digit = Number.parseInt(letter ?? '', BASE)
  if (Number.isNaN(digit)) throw new Error('The name is cut off')
  // Letters count from 0, the figures follow them.
  return digit < 10 ? digit + 26 : digit - 10
}

function nextBias(step: number, length: number, isFirst: boolean) {
  let rest = Math.floor(step / (isFirst ? 700 : 2))
  rest += Math.floor(rest / length)
  let bias = 0
  while (rest > ((BASE - FEWEST) * MOST) / 2) {
    rest = Math.floor(rest / (BASE - FEWEST))
    bias += BASE
  }
  return bias + Math.floor((BASE * rest) / (rest + 38))
}

/** One part of a host, from the code in which records hold it (RFC 3492). */
function decode(code: string): string {
  const cut = code.lastIndexOf('-')
  const letters = [...code.slice(0, Math.max(cut, 0))]
  let sign = 128
  let place = 0
  let bias = 72
  for (let at = cut + 1; at < code.length; place++) {
    const before = place
    for (let weight = 1, k = BASE; ; k += BASE) {
      const digit = digitOf(code[at++])
      place += digit * weight
      const least = Math.min(Math.max(k - bias, FEWEST), MOST)
      if (digit < least) break
      weight *= BASE - least
    }
    const length = letters.length + 1
    bias = nextBias(place - before, length, before === 0)
    sign += Math.floor(place / length)
    place %= length
    letters.splice(place, 0, String.fromCodePoint(sign))
  }
  return letters.join('')
}

/** An address of the user's own with its host in the letters in which it was typed. */
export const writtenHost = (address: string) =>
  address.replace(/(?<![^./])xn--([a-z0-9-]+)/gi, (whole, code: string) => {
    try {
      return decode(code.toLowerCase())
    } catch {
      return whole
    }
  })
