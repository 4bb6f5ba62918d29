const channels = (colour: string) =>
  [1, 3, 5].map(at => Number.parseInt(colour.slice(at, at + 2), 16))

/** From one colour to another: 0 gives the first, 1 the second. */
export function mix(from: string, to: string, share: number) {
  const a = channels(from)
  const b = channels(to)
  const mixed = a.map((value, index) => Math.round(value + (b[index] - value) * share))
  return `#${mixed.map(value => value.toString(16).padStart(2, '0')).join('')}`
}

/** How bright it is: 0 to 1. */
export function light(colour: string) {
  const [red, green, blue] = channels(colour)
  return (red * 0.3 + green * 0.59 + blue * 0.11) / 255
}

export const lighter = (colour: string, share = 0.2) => mix(colour, '#ffffff', share)
export const darker = (colour: string, share = 0.2) => mix(colour, '#1a1026', share)

/** The colours that a scene can be asked for by name. */
export const NAMED: Record<string, string> = {
  blue: '#2f6fb3',
  sand: '#d9b78a',
  olive: '#7d8b4a',
  red: '#b8402f',
  green: '#3f8f6b',
  rose: '#d9778c',
  white: '#efe9dd',
  saffron: '#e0a13a',
  terracotta: '#b9603a',
  copper: '#c97a3c',
  orange: '#e0782a',
}

export type Hour = {
  /** From the top down. */
  sky: string[]
  sun: string
  /** What distance fades into, and what stands close takes on. */
  far: string
  near: string
}

export const HOURS: Record<string, Hour> = {
  dawn: {
    sky: ['#ffb88f', '#f3a79f', '#b793b8', '#8490c4'],
    sun: '#ffe9c9',
    far: '#9a8fb8',
    near: '#26416e',
  },
  noon: {
    sky: ['#7fc4e6', '#b9e0ec', '#eef3e6'],
    sun: '#fffdf0',
    far: '#a9c9d3',
    near: '#3d6f78',
  },
  dusk: {
    sky: ['#4a3f78', '#a2588c', '#ef8568', '#ffc27d'],
    sun: '#ffdfa6',
    far: '#a8637f',
    near: '#3a2350',
  },
  night: {
    sky: ['#0b1233', '#1c2a5c', '#42528f'],
    sun: '#f5edd3',
    far: '#34457f',
    near: '#0d1430',
  },
}
