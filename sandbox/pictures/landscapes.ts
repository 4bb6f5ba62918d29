import type {Canvas, Point} from './canvas'
import {darker, HOURS, type Hour, lighter, mix} from './colour'
import {
  clouds,
  conifer,
  fishingBoat,
  hills,
  palm,
  peaks,
  ridge,
  sailboat,
  sea,
  sky,
  stars,
  sun,
} from './land'

type Scene = (canvas: Canvas, hour: Hour) => void

const BOATS = ['#2f6fb3', '#c24a35', '#2f8a7a', '#e0a13a', '#7a3f66']
const isNight = (hour: Hour) => hour === HOURS.night

const harbour: Scene = (canvas, hour) => {
  const {width, height, random} = canvas
  const sunAt = random.between(0.3, 0.75)
  sky(canvas, hour, 0.5)
  clouds(canvas, hour, 3)
  sun(canvas, hour, sunAt, random.between(0.26, 0.38))
  hills(canvas, hour, 0.5, 2)
  town(canvas, hour, 0.56, 0.1, 16)
  sea(canvas, hour, 0.56, sunAt)
  const count = 3 + Math.floor(random.next() * 3)
  for (let index = 0; index < count; index++) {
    const depth = (index + 1) / count
    const size = Math.min(width, height) * (0.045 + 0.085 * depth)
    const x = width * (((index * 0.43 + random.between(0.1, 0.25)) % 0.86) + 0.08)
    const colour = mix(random.pick(BOATS), hour.near, isNight(hour) ? 0.6 : 0.22)
    fishingBoat(canvas, x, height * (0.61 + 0.28 * depth), size, colour)
  }
}

/** The evening that the camera of a browser's phone films. */
const coast: Scene = canvas => {
  const {width, height} = canvas
  const unit = height / 1920
  const ridge = (y: number, tall: number, long: number, shift: number, colour: string) => {
    const points = Array.from({length: 30}, (_, step): Point => {
      const x = step * 40
      const wave = Math.sin((x + shift) / long) + 0.4 * Math.sin((x + shift) / (long * 0.37))
      return [x * unit, (y - tall * wave) * unit]
    })
    canvas.ground(points, colour)
  }
  const dusk = canvas.gradient(['#20335F', '#7D5C8F', '#F0956B', '#FFD59A'])
  canvas.rect(0, 0, width, 1200 * unit, dusk)
  canvas.circle(700 * unit, 1000 * unit, 120 * unit, '#FFF1CF')
  ridge(1080, 50, 210, 0, '#6B5486')
  ridge(1160, 24, 330, 900, '#473F6B')
  for (const [row, colour] of ['#31507E', '#284571', '#1F3A63', '#172E52'].entries()) {
    ridge(1220 + row * 170, 10 + row * 5, 90 + row * 30, 0, colour)
  }
  canvas.group(`transform="scale(${unit})"`, () => {
    canvas.path('M300 1080 L430 1300 H300 Z', '#FBF7F0')
    canvas.path('M200 1315 H450 L400 1365 H240 Z', '#B5452F')
  })
}

const openSea: Scene = (canvas, hour) => {
  const {width, height, random} = canvas
  const sunAt = random.between(0.25, 0.75)
  sky(canvas, hour, 0.45)
  clouds(canvas, hour, 4)
  sun(canvas, hour, sunAt, random.between(0.2, 0.36))
  sea(canvas, hour, 0.48, sunAt)
  const sail = mix('#ffffff', hour.sun, 0.6)
  const size = Math.min(width, height)
  sailboat(
    canvas,
    width * random.between(0.15, 0.85),
    height * 0.53,
    size * 0.07,
    darker(hour.near, 0.2),
    sail,
  )
  if (random.next() < 0.5)
    sailboat(canvas, width * random.between(0.2, 0.8), height * 0.5, size * 0.03, hour.near, sail)
  const foam = mix('#ffffff', hour.sun, 0.35)
  for (const [level, opacity] of [
    [0.86, 0.5],
    [0.92, 0.75],
  ]) {
    canvas.ground(ridge(canvas, level, 0.012, 8), foam, `opacity="${opacity}"`)
  }
  const sand = mix('#e6c79a', hour.near, isNight(hour) ? 0.65 : 0.18)
  canvas.ground(ridge(canvas, 0.945, 0.012, 6), canvas.gradient([lighter(sand, 0.15), sand]))
}

const dunes: Scene = (canvas, hour) => {
  const {width, height, random} = canvas
  sky(canvas, hour, 0.6)
  sun(canvas, hour, random.between(0.25, 0.78), random.between(0.2, 0.34), 0.1)
  const sand = mix('#dd9a5c', hour.near, isNight(hour) ? 0.62 : 0.12)
  for (let index = 0; index < 4; index++) {
    const share = index / 3
    const colour = mix(mix(sand, hour.far, 0.55), sand, share)
    const level = 0.5 + share * 0.3
    const crest = ridge(canvas, level, 0.07 - share * 0.02, 3 + index)
    const shape = canvas.ground(crest, canvas.gradient([lighter(colour, 0.3), colour]))
    const peaks = crest.filter(([, y], at) => at > 0 && y < (crest[at + 1]?.[1] ?? 0))
    canvas.inside(shape, () => {
      for (const peak of peaks) leeSide(canvas, peak, darker(colour, 0.42))
    })
    if (index === 1)
      caravan(
        canvas,
        crest[2][0] - width * 0.1,
        Math.min(crest[1][1], crest[2][1]) + height * 0.012,
        darker(colour, 0.62),
      )
  }
}

/** The side that the sun does not reach: sharp at the crest, lost in the slope. */
function leeSide(canvas: Canvas, [x, y]: Point, colour: string) {
  const {width, height} = canvas
  const shade = canvas.gradient([`${colour}8c`, `${colour}00`], 0)
  const edge = `C${x + width * 0.05} ${y + height * 0.09} ${x - width * 0.1} ${y + height * 0.15} ${x - width * 0.03} ${y + height * 0.5}`
  canvas.path(
    `M${x} ${y - height * 0.06} L${x} ${y} ${edge} H${x + width * 0.34} V${y - height * 0.06} Z`,
    shade,
  )
}

function caravan(canvas: Canvas, x: number, y: number, colour: string) {
  const size = Math.min(canvas.width, canvas.height) * 0.022
  for (let index = 0; index < 4; index++) {
    const at = x + index * size * 2.6
    const foot = y + index * size * 0.1
    canvas.path(
      `M${at - size} ${foot - size} q${size * 0.5} ${-size * 0.2} ${size * 0.7} ${-size * 0.8} q${size * 0.5} ${size * 0.5} ${size * 0.9} ${size * 0.75} l${size * 0.3} ${-size * 0.8} l${size * 0.35} ${-size * 0.1} l${size * 0.05} ${size * 0.25} l${-size * 0.35} ${size * 1.2} l${-size * 2} 0 Z`,
      colour,
    )
    canvas.stroke(
      `M${at - size * 0.75} ${foot - size * 0.6} V${foot + size * 0.3} M${at + size * 0.65} ${foot - size * 0.6} V${foot + size * 0.3}`,
      colour,
      size * 0.16,
    )
  }
}

const mountains: Scene = (canvas, hour) => {
  const {width, height, random} = canvas
  sky(canvas, hour, 0.6)
  sun(canvas, hour, random.between(0.2, 0.8), 0.24)
  clouds(canvas, hour, 2)
  peaks(canvas, hour, 0.62, 0.34, 0.15, true)
  canvas.rect(
    0,
    height * 0.45,
    width,
    height * 0.2,
    canvas.gradient([`${hour.sun}00`, `${hour.sun}66`]),
  )
  peaks(canvas, hour, 0.74, 0.24, 0.5)
  const meadow = mix('#6f9a5b', hour.near, isNight(hour) ? 0.7 : 0.35)
  hills(canvas, hour, 0.64, 3, meadow)
  for (let index = 0; index < 9; index++) {
    const depth = random.next()
    conifer(
      canvas,
      random.next() * width,
      height * (0.86 + depth * 0.16),
      height * (0.08 + depth * 0.1),
      darker(meadow, 0.35),
    )
  }
}

const rolling: Scene = (canvas, hour) => {
  const {width, height, random} = canvas
  sky(canvas, hour)
  sun(canvas, hour, random.between(0.2, 0.8), random.between(0.2, 0.36))
  clouds(canvas, hour)
  const green = mix('#9aa84f', hour.near, isNight(hour) ? 0.7 : 0.1)
  hills(canvas, hour, 0.48, 4, green)
  for (let index = 0; index < 13; index++) {
    const depth = random.next()
    const x = random.next() * width
    const y = height * (0.66 + depth * 0.28)
    const size = height * (0.018 + depth * 0.05)
    canvas.ellipse(
      x + size * 0.5,
      y + size * 0.95,
      size * 1.3,
      size * 0.25,
      '#10182c',
      'opacity=".22"',
    )
    canvas.rect(x - size * 0.12, y, size * 0.24, size, darker(green, 0.6))
    canvas.ellipse(x, y - size * 0.3, size * 1.15, size * 0.9, darker(green, 0.34))
    canvas.ellipse(x - size * 0.25, y - size * 0.55, size * 0.75, size * 0.55, darker(green, 0.16))
  }
}

const WALLS = ['#f1e3cf', '#e9c9a6', '#dfa98a', '#f6eee2', '#8fb4cf', '#d98c6f']

/** Flat-roofed houses in a row; the lower `from`, the closer. */
function town(canvas: Canvas, hour: Hour, foot: number, tall: number, count: number) {
  const {width, height, random} = canvas
  const night = isNight(hour)
  const ground = mix('#c99f80', hour.near, night ? 0.75 : 0.35)
  canvas.rect(0, height * (foot - tall * 0.4), width, height * tall * 0.42, ground)
  for (let index = 0; index < count; index++) {
    const wide = (width / count) * random.between(1, 1.5)
    const x = (index / count) * width - wide * 0.15
    const high = height * tall * random.between(0.45, 1)
    const wall = mix(
      random.pick(WALLS),
      hour.near,
      night ? 0.72 : 0.2 + (0.2 - Math.min(0.2, tall)),
    )
    const top = foot * height - high
    canvas.rect(x, top, wide, high + 2, canvas.gradient([lighter(wall, 0.1), darker(wall, 0.1)]))
    canvas.rect(x + wide * 0.82, top, wide * 0.18, high + 2, darker(wall, 0.24), 'opacity=".5"')
    canvas.rect(x - wide * 0.03, top - high * 0.03, wide * 1.06, high * 0.045, lighter(wall, 0.2))
    const size = Math.min(wide * 0.13, high * 0.16)
    for (let column = 0; column < 3; column++) {
      if (random.next() < 0.3) continue
      const wx = x + wide * (0.17 + column * 0.24)
      const wy = top + high * random.between(0.16, 0.46)
      const lit = night || (hour === HOURS.dusk && random.next() < 0.5)
      const pane = lit ? '#ffd27a' : darker(wall, 0.55)
      canvas.path(
        `M${wx} ${wy + size * 1.5} v${-size} a${size / 2} ${size / 2} 0 0 1 ${size} 0 v${size} Z`,
        pane,
      )
    }
  }
}

const roofs: Scene = (canvas, hour) => {
  const {width, height, random} = canvas
  sky(canvas, hour, 0.5)
  sun(canvas, hour, random.between(0.15, 0.85), random.between(0.16, 0.3))
  hills(canvas, hour, 0.4, 2)
  town(canvas, hour, 0.62, 0.2, 12)
  minaret(canvas, hour, random.between(0.2, 0.8) * width, height * 0.62, height * 0.4)
  town(canvas, hour, 0.8, 0.24, 8)
  laundry(canvas, random.between(0.05, 0.35) * width, height * 0.6, width * 0.3)
  town(canvas, hour, 1.02, 0.27, 5)
  palm(
    canvas,
    random.between(0.1, 0.9) * width,
    height * 0.98,
    height * 0.34,
    mix('#2f5d46', hour.near, 0.45),
  )
}

function minaret(canvas: Canvas, hour: Hour, x: number, foot: number, tall: number) {
  const wall = mix('#d9a06f', hour.near, isNight(hour) ? 0.65 : 0.24)
  const half = tall * 0.09
  canvas.rect(
    x - half,
    foot - tall * 0.82,
    half * 2,
    tall * 0.82,
    canvas.gradient([lighter(wall), darker(wall, 0.2)], 0),
  )
  for (let row = 0; row < 3; row++) {
    const y = foot - tall * (0.72 - row * 0.2)
    canvas.path(
      `M${x - half * 0.5} ${y + half} v${-half * 0.8} a${half / 2} ${half / 2} 0 0 1 ${half} 0 v${half * 0.8} Z`,
      darker(wall, 0.45),
    )
  }
  canvas.rect(x - half * 1.15, foot - tall * 0.84, half * 2.3, tall * 0.03, '#3f8f7b')
  canvas.rect(x - half * 0.5, foot - tall * 0.95, half, tall * 0.12, wall)
  canvas.circle(x, foot - tall * 0.96, half * 0.5, '#3f8f7b')
}

function laundry(canvas: Canvas, x: number, y: number, wide: number) {
  canvas.stroke(`M${x} ${y} q${wide / 2} ${wide * 0.09} ${wide} 0`, '#5b4a55', wide * 0.006)
  const colours = ['#e8e2d6', '#c24a35', '#2f6fb3', '#e0a13a', '#efe9dd']
  colours.forEach((colour, index) => {
    const at = x + wide * (0.1 + index * 0.16)
    const sag = wide * 0.042 * Math.sin(Math.PI * (0.14 + index * 0.16))
    canvas.path(
      `M${at} ${y + sag} h${wide * 0.11} l${wide * 0.006} ${wide * 0.13} q${-wide * 0.06} ${wide * 0.02} ${-wide * 0.122} 0 Z`,
      colour,
    )
  })
}

const city: Scene = (canvas, hour) => {
  const {width, height, random} = canvas
  const night = isNight(hour)
  sky(canvas, hour, 0.5)
  sun(canvas, hour, random.between(0.2, 0.8), 0.24)
  clouds(canvas, hour, 2)
  for (const [foot, tall, count, share] of [
    [0.8, 0.36, 13, 0.35],
    [0.92, 0.42, 9, 0.62],
  ]) {
    for (let index = 0; index < count; index++) {
      const wide = (width / count) * random.between(0.8, 1.1)
      const high = height * tall * random.between(0.4, 1)
      const x = (index / count) * width
      const top = height * foot - high
      const wall = mix(mix(hour.far, hour.near, share), random.pick(WALLS), night ? 0.06 : 0.3)
      canvas.rect(
        x,
        top,
        wide,
        height - top,
        canvas.gradient([lighter(wall, 0.14), darker(wall, 0.14)]),
      )
      const pane = wide / 9
      for (let row = 0; row < Math.min(14, high / (pane * 2.4)); row++) {
        for (let column = 0; column < 4; column++) {
          const lit = random.next() < (night ? 0.55 : hour === HOURS.dusk ? 0.35 : 0)
          const colour = lit ? '#ffd98a' : darker(wall, 0.35)
          canvas.rect(
            x + pane * (1 + column * 2),
            top + pane * (1.4 + row * 2.3),
            pane,
            pane * 1.3,
            colour,
            `opacity="${lit ? 0.95 : 0.5}"`,
          )
        }
      }
    }
  }
  const street = mix('#6f6a78', hour.near, night ? 0.8 : 0.4)
  canvas.rect(0, height * 0.92, width, height * 0.08, street)
  for (let index = 0; index < 4; index++) {
    palm(
      canvas,
      width * (0.12 + index * 0.26),
      height * 0.95,
      height * random.between(0.2, 0.27),
      mix('#2f5d46', hour.near, 0.5),
    )
  }
}

const snow: Scene = (canvas, hour) => {
  const {width, height, random} = canvas
  sky(canvas, hour, 0.6)
  sun(canvas, hour, random.between(0.2, 0.8), 0.26)
  peaks(canvas, hour, 0.62, 0.24, 0.2, true)
  const white = mix('#f5f7ff', hour.near, isNight(hour) ? 0.5 : 0.08)
  for (let index = 0; index < 3; index++) {
    const colour = mix(hour.far, white, 0.55 + index * 0.2)
    canvas.ground(
      ridge(canvas, 0.58 + index * 0.13, 0.03, 5),
      canvas.gradient([lighter(colour, 0.3), darker(colour, 0.08)]),
    )
    const trees = 6 + index * 2
    for (let tree = 0; tree < trees; tree++) {
      const x = ((tree + random.next()) / trees) * width
      conifer(
        canvas,
        x,
        height * (0.66 + index * 0.14),
        height * (0.08 + index * 0.05),
        mix('#2d5a5a', hour.near, 0.4),
        white,
      )
    }
    if (index === 1)
      cabin(canvas, width * random.between(0.25, 0.7), height * 0.8, height * 0.13, white)
  }
  for (let index = 0; index < 90; index++) {
    const size = (random.between(1, 4) * width) / 1000
    canvas.circle(random.next() * width, random.next() * height, size, '#fff', 'opacity=".75"')
  }
}

function cabin(canvas: Canvas, x: number, foot: number, size: number, white: string) {
  canvas.circle(x, foot - size * 0.3, size * 1.6, canvas.glow('#ffcf80', 0.5))
  canvas.rect(x - size * 0.6, foot - size * 0.6, size * 1.2, size * 0.6, '#7a4a3a')
  canvas.path(
    `M${x - size * 0.78} ${foot - size * 0.55} L${x} ${foot - size * 1.15} L${x + size * 0.78} ${foot - size * 0.55} Z`,
    white,
  )
  canvas.rect(x - size * 0.36, foot - size * 0.42, size * 0.24, size * 0.24, '#ffd98a')
  canvas.rect(x + size * 0.1, foot - size * 0.42, size * 0.26, size * 0.42, '#4a2b2a')
}

const starryNight: Scene = canvas => {
  const hour = HOURS.night
  const {width, height, random} = canvas
  sky(canvas, hour, 0.85)
  stars(canvas, 0.8)
  const x = width * random.between(0.3, 0.7)
  const y = height * 0.34
  const size = Math.min(width, height) * 0.12
  canvas.circle(x, y, size * 3.2, canvas.glow('#ffd9a8', 0.35))
  canvas.group(`transform="rotate(-18 ${x} ${y})"`, () => {
    canvas.ellipse(
      x,
      y,
      size * 1.95,
      size * 0.42,
      'none',
      `stroke="#d9b78a" stroke-width="${size * 0.14}" opacity=".75"`,
    )
    canvas.circle(x, y, size, canvas.gradient(['#ffe1b5', '#e0a06a', '#8f5a5c']))
    canvas.path(
      `M${x - size * 1.95} ${y} A${size * 1.95} ${size * 0.42} 0 0 0 ${x + size * 1.95} ${y}`,
      'none',
      `stroke="#f0d3a6" stroke-width="${size * 0.14}"`,
    )
  })
  canvas.ground(ridge(canvas, 0.84, 0.02, 6), '#0a1028')
  for (let index = 0; index < 15; index++) {
    conifer(
      canvas,
      (index / 14) * width,
      height * 0.93,
      height * random.between(0.1, 0.24),
      '#0a1028',
    )
  }
}

const desertCamp: Scene = canvas => {
  const {width, height, random} = canvas
  const hour = HOURS.night
  sky(canvas, hour, 0.7)
  stars(canvas, 0.65)
  const sand = '#5a3f5e'
  canvas.ground(ridge(canvas, 0.66, 0.05, 4), mix(sand, hour.far, 0.5))
  canvas.ground(
    ridge(canvas, 0.78, 0.02, 4),
    canvas.gradient([lighter(sand, 0.1), darker(sand, 0.3)]),
  )
  const x = width * random.between(0.35, 0.6)
  const foot = height * 0.86
  const size = Math.min(width, height) * 0.2
  canvas.path(
    `M${x - size * 1.5} ${foot} L${x - size * 0.7} ${foot - size} L${x + size * 0.1} ${foot} Z`,
    '#8c4a4a',
  )
  canvas.path(
    `M${x - size * 0.7} ${foot - size} L${x + size * 0.1} ${foot} L${x - size * 0.45} ${foot} Z`,
    '#5f2f3f',
  )
  const fire = x + size * 0.9
  canvas.circle(fire, foot - size * 0.1, size * 2, canvas.glow('#ff9d4a', 0.7))
  canvas.path(
    `M${fire - size * 0.16} ${foot} q${-size * 0.06} ${-size * 0.3} ${size * 0.14} ${-size * 0.5} q${size * 0.02} ${size * 0.2} ${size * 0.14} ${size * 0.22} q${size * 0.1} ${size * 0.16} ${-size * 0.02} ${size * 0.28} Z`,
    '#ffc45a',
  )
  canvas.stroke(
    `M${fire - size * 0.24} ${foot + size * 0.04} L${fire + size * 0.26} ${foot - size * 0.03} M${fire - size * 0.24} ${foot - size * 0.03} L${fire + size * 0.26} ${foot + size * 0.04}`,
    '#3a2030',
    size * 0.07,
  )
}

export const LANDSCAPES: Record<string, Scene> = {
  harbour,
  coast,
  sea: openSea,
  dunes,
  mountains,
  hills: rolling,
  roofs,
  city,
  snow,
  night: starryNight,
  'night desert': desertCamp,
}
