function luminance(hex: string) {
  const [r, g, b] = [1, 3, 5].map(at => {
    const part = Number.parseInt(hex.slice(at, at + 2), 16) / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * r + 0.7152 * g + 0.0722 * b
}

/** How much a text stands out from its ground, from 1 to 21. */
export function contrast(a: string, b: string) {
  const [dark, bright] = [luminance(a), luminance(b)].sort((x, y) => x - y)
  return (bright + 0.05) / (dark + 0.05)
}

/** A colour with two digits of opacity, as it looks on a ground. */
export function over(hex: string, ground: string) {
  const alpha = hex.length > 7 ? Number.parseInt(hex.slice(7), 16) / 255 : 1
  const mixed = [1, 3, 5].map(at => {
    const [top, below] = [hex, ground].map(color => Number.parseInt(color.slice(at, at + 2), 16))
    const part = Math.round(top * alpha + below * (1 - alpha))
    return part.toString(16).padStart(2, '0')
  })
  return `#${mixed.join('')}`
}
