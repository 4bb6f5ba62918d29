import type {Canvas, Point} from './canvas'
import {darker, type Hour, lighter, mix} from './colour'

/** Sky, light and what lies under them: the parts that landscapes are made of. */

export function sky(canvas: Canvas, hour: Hour, horizon = 1) {
  const {width, height} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient(hour.sky))
  if (hour.near === '#0d1430') stars(canvas, horizon)
}

export function stars(canvas: Canvas, horizon: number) {
  const {width, height, random} = canvas
  for (let index = 0; index < 150; index++) {
    const x = random.next() * width
    const y = random.next() ** 1.3 * height * horizon
    const size = 0.6 + random.next() ** 6 * 4
    canvas.circle(x, y, (size * width) / 1000, '#fff', `opacity="${0.35 + random.next() * 0.65}"`)
  }
}

export function sun(canvas: Canvas, hour: Hour, x: number, y: number, size = 0.085) {
  const radius = size * Math.min(canvas.width, canvas.height)
  const cx = x * canvas.width
  const cy = y * canvas.height
  canvas.circle(cx, cy, radius * 4.2, canvas.glow(hour.sun, 0.55))
  canvas.circle(cx, cy, radius, hour.sun)
}

export function clouds(canvas: Canvas, hour: Hour, count = 3) {
  const {width, height, random} = canvas
  for (let index = 0; index < count; index++) {
    const x = random.next() * width
    const y = height * random.between(0.08, 0.34)
    const size = width * random.between(0.05, 0.1)
    canvas.group(`opacity="${random.between(0.25, 0.5)}"`, () => {
      for (const [dx, dy, scale] of [
        [-1.3, 0.12, 0.62],
        [0, 0, 1],
        [1.2, 0.14, 0.7],
      ]) {
        canvas.ellipse(
          x + dx * size,
          y + dy * size,
          size * scale * 1.4,
          size * scale * 0.34,
          hour.sun,
        )
      }
    })
  }
}

/** A line of hills, as points from the left edge to the right. */
export function ridge(canvas: Canvas, level: number, swing: number, steps = 7): Point[] {
  const {width, height, random} = canvas
  return Array.from({length: steps + 1}, (_, index) => [
    (index / steps) * width * 1.1 - width * 0.05,
    height * (level + swing * random.between(-1, 1)),
  ])
}

/** Hills behind hills, fading with distance. */
export function hills(canvas: Canvas, hour: Hour, from: number, count: number, tint?: string) {
  for (let index = 0; index < count; index++) {
    const share = (index + 1) / count
    const base = mix(hour.far, hour.near, share * 0.85)
    const colour = tint ? mix(base, tint, 0.35 + share * 0.35) : base
    const points = ridge(canvas, from + (1 - from) * 0.72 * share * 0.9, 0.045, 5 + index)
    canvas.ground(points, canvas.gradient([lighter(colour, 0.22), darker(colour, 0.2)]))
  }
}

/** Pointed mountains with a light and a dark side. */
export function peaks(
  canvas: Canvas,
  hour: Hour,
  level: number,
  tall: number,
  share: number,
  snow = false,
) {
  const {width, height, random} = canvas
  const colour = mix(hour.far, hour.near, share)
  const base = level * height
  let x = -width * 0.1
  while (x < width * 1.05) {
    const half = width * random.between(0.13, 0.24)
    const top = base - height * tall * random.between(0.55, 1)
    const middle = x + half
    const end = x + half * 2
    const bend = middle + half * random.between(-0.12, 0.12)
    canvas.path(`M${x} ${base} L${middle} ${top} L${end} ${base} Z`, lighter(colour, 0.13))
    canvas.path(
      `M${middle} ${top} L${end} ${base} L${bend} ${base} L${middle + half * 0.1} ${(top + base) / 2} Z`,
      darker(colour, 0.13),
    )
    if (snow) {
      const cap = (base - top) * 0.26
      const side = (half * cap) / (base - top)
      canvas.path(
        `M${middle} ${top} L${middle + side} ${top + cap} l${-side * 0.5} ${-cap * 0.25} l${-side * 0.4} ${cap * 0.3} l${-side * 0.5} ${-cap * 0.35} L${middle - side} ${top + cap} Z`,
        mix('#ffffff', hour.sun, 0.4),
      )
    }
    x += half * random.between(0.9, 1.35)
  }
  canvas.rect(0, base - 1, width, height - base + 1, colour)
}

/** Water from the horizon down, with the light of the sun on it. */
export function sea(canvas: Canvas, hour: Hour, horizon: number, sunAt: number) {
  const {width, height, random} = canvas
  const top = horizon * height
  const colours = [
    mix(hour.sky[hour.sky.length - 1], hour.far, 0.5),
    mix(hour.far, hour.near, 0.55),
    hour.near,
  ]
  canvas.rect(0, top, width, height - top, canvas.gradient(colours))
  for (let index = 0; index < 46; index++) {
    const depth = random.next() ** 1.4
    const y = top + (height - top) * depth
    const spread = width * (0.03 + depth * 0.12)
    const x = sunAt * width + random.between(-1, 1) * spread
    const half = width * random.between(0.008, 0.05) * (0.4 + depth)
    const opacity = (1 - depth) * 0.65 + 0.08
    canvas.ellipse(
      x,
      y,
      half,
      Math.max(1, height * 0.0028 * (1 + depth * 2)),
      hour.sun,
      `opacity="${opacity}"`,
    )
  }
  for (let index = 0; index < 26; index++) {
    const depth = random.next()
    const x = random.next() * width
    const y = top + (height - top) * depth
    const half = width * random.between(0.015, 0.06) * (0.3 + depth)
    canvas.ellipse(x, y, half, Math.max(1, height * 0.002 * (1 + depth)), '#fff', 'opacity=".13"')
  }
}

export function palm(canvas: Canvas, x: number, foot: number, tall: number, colour: string) {
  const lean = tall * canvas.random.between(-0.14, 0.14)
  const topX = x + lean
  const topY = foot - tall
  canvas.stroke(`M${x} ${foot} Q${x} ${foot - tall * 0.5} ${topX} ${topY}`, colour, tall * 0.045)
  for (let index = 0; index < 9; index++) {
    const angle = Math.PI * (1 + (index / 8) * 1) + (index % 2) * 0.12
    const reach = tall * 0.36
    const endX = topX + Math.cos(angle) * reach
    const endY = topY + Math.sin(angle) * reach * 0.55 + tall * 0.15
    const midX = topX + Math.cos(angle) * reach * 0.6
    const midY = topY + Math.sin(angle) * reach * 0.75 - tall * 0.04
    canvas.path(
      `M${topX} ${topY} Q${midX} ${midY} ${endX} ${endY} Q${midX} ${midY + tall * 0.07} ${topX} ${topY} Z`,
      colour,
    )
  }
}

export function conifer(
  canvas: Canvas,
  x: number,
  foot: number,
  tall: number,
  colour: string,
  snow?: string,
) {
  for (let index = 0; index < 4; index++) {
    const top = foot - tall + index * tall * 0.2
    const half = tall * (0.1 + index * 0.055)
    const bottom = top + tall * 0.34
    canvas.path(
      `M${x} ${top} L${x + half} ${bottom} L${x - half} ${bottom} Z`,
      index % 2 ? colour : darker(colour, 0.1),
    )
    if (snow)
      canvas.path(
        `M${x} ${top} L${x + half * 0.6} ${top + tall * 0.2} L${x - half * 0.45} ${top + tall * 0.17} Z`,
        snow,
        'opacity=".85"',
      )
  }
}

export function sailboat(
  canvas: Canvas,
  x: number,
  y: number,
  size: number,
  hull: string,
  sail: string,
) {
  canvas.ellipse(x, y + size * 0.18, size * 0.75, size * 0.07, '#0b1030', 'opacity=".22"')
  canvas.path(
    `M${x} ${y - size * 1.15} L${x + size * 0.62} ${y - size * 0.12} L${x} ${y - size * 0.12} Z`,
    sail,
  )
  canvas.path(
    `M${x - size * 0.06} ${y - size * 0.95} L${x - size * 0.06} ${y - size * 0.12} L${x - size * 0.45} ${y - size * 0.12} Z`,
    darker(sail, 0.12),
  )
  canvas.path(
    `M${x - size * 0.68} ${y - size * 0.06} H${x + size * 0.72} L${x + size * 0.5} ${y + size * 0.18} H${x - size * 0.5} Z`,
    hull,
  )
}

/** An open fishing boat with a band of colour, as they lie in the old ports. */
export function fishingBoat(canvas: Canvas, x: number, y: number, size: number, colour: string) {
  const line = (dx: number, dy: number) => `${x + dx * size} ${y + dy * size}`
  canvas.ellipse(x, y + size * 0.3, size * 0.95, size * 0.1, '#0b1030', 'opacity=".28"')
  canvas.path(
    `M${line(-1, -0.3)} Q${line(0, 0.12)} ${line(1, -0.38)} L${line(0.72, 0.28)} H${x - size * 0.7} Z`,
    colour,
  )
  canvas.path(
    `M${line(-1, -0.3)} Q${line(0, 0.12)} ${line(1, -0.38)} L${line(0.95, -0.24)} Q${line(0, 0.26)} ${line(-0.94, -0.17)} Z`,
    lighter(colour, 0.72),
  )
  canvas.rect(x - size * 0.42, y - size * 0.42, size * 0.36, size * 0.38, lighter(colour, 0.82))
  canvas.rect(x - size * 0.36, y - size * 0.35, size * 0.12, size * 0.12, darker(colour, 0.5))
  canvas.stroke(
    `M${line(0.22, 0)} L${line(0.22, -0.95)} M${line(0.22, -0.9)} L${line(0.95, -0.36)}`,
    darker(colour, 0.55),
    size * 0.035,
  )
}
