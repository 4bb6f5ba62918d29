import type {Canvas} from './canvas'
import {darker, light, lighter} from './colour'
import {room} from './dishes'

/** Where things for sale are photographed. Each stands at 838 of the square that `centred` gives. */

const PALE = ['#f1cfb2', '#c3d6d6', '#e3d6e8', '#ecdcb8', '#cfdcc3', '#f0d0c8', '#ccd8ea']
const DEEP = ['#2c5a60', '#7c4048', '#b9643f', '#36466e', '#4d5f45', '#a9743c']

/** A wall that the colour stands out from. */
function wallFor(canvas: Canvas, colour: string) {
  const isDark = light(colour) < 0.42
  return canvas.random.pick(isDark || canvas.random.next() < 0.5 ? PALE : DEEP)
}

const SHARE = 0.92

/** Sun through a window that isn't in the picture. */
function sun(canvas: Canvas, strength = 0.2) {
  const {width, height, random} = canvas
  const x = width * random.between(0.05, 0.4)
  const wide = width * 0.17
  const lean = width * 0.3
  for (const step of [0, 1]) {
    const left = x + step * wide * 1.16
    canvas.path(
      `M${left} 0 h${wide} L${left + wide + lean} ${height} h${-wide} Z`,
      canvas.gradient(['#fff4d8', '#ffffff']),
      `opacity="${strength}"`,
    )
  }
}

/** An arched niche in a plastered wall. */
function niche(canvas: Canvas, wall: string) {
  const {width, height} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(wall, 0.2), darker(wall, 0.06)], 70))
  canvas.centred(() => {
    const arch = 'M130 842 V430 C130 190 290 40 500 40 C710 40 870 190 870 430 V842 Z'
    canvas.path(arch, lighter(wall, 0.45), 'transform="translate(10 12)"')
    canvas.path(arch, canvas.gradient([darker(wall, 0.34), darker(wall, 0.12)], 50))
    canvas.inside(arch, () => canvas.circle(640, 420, 430, canvas.glow(lighter(wall, 0.7), 0.6)))
    canvas.rect(60, 836, 880, 40, lighter(wall, 0.5), 'rx="8"')
    canvas.rect(60, 866, 880, 26, darker(wall, 0.2), 'rx="8"')
  }, SHARE)
}

/** A round stand in a studio. */
function podium(canvas: Canvas, wall: string) {
  const {width, height} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(wall, 0.25), wall, darker(wall, 0.14)]))
  canvas.circle(
    width * 0.5,
    height * 0.42,
    Math.max(width, height) * 0.6,
    canvas.glow('#fff7e2', 0.55),
  )
  canvas.centred(() => {
    const reach = 1000
    canvas.path(
      `M90 830 V${reach + 400} H910 V830 Z`,
      canvas.gradient([lighter(wall, 0.5), lighter(wall, 0.1), darker(wall, 0.22)], 0),
    )
    canvas.ellipse(500, 830, 410, 62, lighter(wall, 0.62))
  }, SHARE)
  sun(canvas, 0.13)
}

/** Wall and floor in one colour, and a low sun. */
function corner(canvas: Canvas, wall: string) {
  const {width, height, floor} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(wall, 0.3), lighter(wall, 0.06)]))
  canvas.rect(
    0,
    floor,
    width,
    height - floor,
    canvas.gradient([darker(wall, 0.1), darker(wall, 0.26)]),
  )
  canvas.rect(0, floor - 5, width, 7, lighter(wall, 0.5), 'opacity=".7"')
  sun(canvas)
}

/** A plastered wall that things hang on. */
export function hangingWall(canvas: Canvas, colour: string) {
  const {width, height} = canvas
  canvas.rect(
    0,
    0,
    width,
    height,
    canvas.gradient([lighter(colour, 0.24), darker(colour, 0.1)], 65),
  )
  canvas.circle(
    width * 0.22,
    height * 0.16,
    Math.max(width, height) * 0.6,
    canvas.glow('#fff6dd', 0.6),
  )
}

/** Puts a thing of this colour somewhere that suits it. */
export function setting(canvas: Canvas, colour: string) {
  const wall = wallFor(canvas, colour)
  canvas.random.pick([niche, podium, corner, room])(canvas, wall)
}
