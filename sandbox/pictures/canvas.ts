import {createRandom, seedOf} from '../world/random'

export type Point = [x: number, y: number]

/** Collects the shapes of one picture, with its own chance and its own gradients. */
export class Canvas {
  readonly random
  private readonly definitions: string[] = []
  private readonly shapes: string[] = []

  constructor(
    readonly width: number,
    readonly height: number,
    seed: string,
  ) {
    this.random = createRandom(seedOf(seed))
  }

  /** The edge of the floor under what stands in the middle, however high the picture is. */
  get floor() {
    return this.height / 2 + 0.24 * Math.min(this.width, this.height)
  }

  /** A paint that runs through the colours; turned by 90 degrees it runs from the top down. */
  gradient(colours: string[], turn = 90) {
    const stops = colours.map(
      (colour, index) => `<stop offset="${index / (colours.length - 1)}" stop-color="${colour}"/>`,
    )
    return this.define(
      'linearGradient',
      `x1="0" y1="0" x2="1" y2="0" gradientTransform="rotate(${turn} .5 .5)"`,
      stops.join(''),
    )
  }

  /** Bright in the middle and gone at the edge. */
  glow(colour: string, strength = 1) {
    const stops = [strength, strength * 0.35, 0].map(
      (opacity, index) =>
        `<stop offset="${index / 2}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
    )
    return this.define('radialGradient', '', stops.join(''))
  }

  rect(x: number, y: number, width: number, height: number, fill: string, more = '') {
    this.add(
      `<rect x="${r(x)}" y="${r(y)}" width="${r(width)}" height="${r(height)}" fill="${fill}" ${more}/>`,
    )
  }

  circle(x: number, y: number, radius: number, fill: string, more = '') {
    this.ellipse(x, y, radius, radius, fill, more)
  }

  ellipse(x: number, y: number, rx: number, ry: number, fill: string, more = '') {
    this.add(
      `<ellipse cx="${r(x)}" cy="${r(y)}" rx="${r(rx)}" ry="${r(ry)}" fill="${fill}" ${more}/>`,
    )
  }

  path(d: string, fill: string, more = '') {
    this.add(`<path d="${d}" fill="${fill}" ${more}/>`)
  }

  stroke(d: string, colour: string, width: number, more = '') {
    this.path(
      d,
      'none',
      `stroke="${colour}" stroke-width="${r(width)}" stroke-linecap="round" ${more}`,
    )
  }

  /** A smooth line through the points, closed by the lower edge of the picture. */
  ground(points: Point[], fill: string, more = '') {
    const shape = `${smooth(points)} V${this.height} H${r(points[0][0])} Z`
    this.path(shape, fill, more)
    return shape
  }

  group(attributes: string, draw: () => void) {
    this.add(`<g ${attributes}>`)
    draw()
    this.add('</g>')
  }

  /** Draws only inside a shape. */
  inside(d: string, draw: () => void) {
    const id = `d${this.definitions.length}`
    this.definitions.push(`<clipPath id="${id}"><path d="${d}"/></clipPath>`)
    this.group(`clip-path="url(#${id})"`, draw)
  }

  /** Draws in a square of 1000 by 1000 that stands in the middle of the picture. */
  centred(draw: () => void, share = 1) {
    const size = Math.min(this.width, this.height) * share
    const x = (this.width - size) / 2
    const y = (this.height - size) / 2
    this.group(`transform="translate(${r(x)} ${r(y)}) scale(${size / 1000})"`, draw)
  }

  add(markup: string) {
    this.shapes.push(markup)
  }

  /** The picture, drawn for a width: a small one costs little. */
  toSvg(width = this.width) {
    const height = Math.round((width * this.height) / this.width)
    const box = `width="${width}" height="${height}" viewBox="0 0 ${this.width} ${this.height}"`
    const head = `<defs>${this.definitions.join('')}</defs>`
    return `<svg xmlns="http://www.w3.org/2000/svg" ${box}>${head}${this.shapes.join('')}</svg>`
  }

  private define(kind: string, attributes: string, inside: string) {
    const id = `d${this.definitions.length}`
    this.definitions.push(`<${kind} id="${id}" ${attributes}>${inside}</${kind}>`)
    return `url(#${id})`
  }
}

const r = (value: number) => Math.round(value * 10) / 10

/** A curve that passes through every point without corners. */
function smooth(points: Point[]) {
  const at = (index: number) => points[Math.max(0, Math.min(points.length - 1, index))]
  let d = `M${r(points[0][0])} ${r(points[0][1])}`
  for (let index = 0; index < points.length - 1; index++) {
    const before = at(index - 1)
    const from = at(index)
    const to = at(index + 1)
    const after = at(index + 2)
    const ax = from[0] + (to[0] - before[0]) / 6
    const ay = from[1] + (to[1] - before[1]) / 6
    const bx = to[0] - (after[0] - from[0]) / 6
    const by = to[1] - (after[1] - from[1]) / 6
    d += ` C${r(ax)} ${r(ay)} ${r(bx)} ${r(by)} ${r(to[0])} ${r(to[1])}`
  }
  return d
}
