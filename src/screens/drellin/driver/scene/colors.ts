import {Color, Vector3} from 'three'
import {HUD_HEX, TIER_HEX} from '@/lib/drellin/palette'

/** A new colour with the text's own bytes: nothing converts them on their way to the screen. */
export function hex(text: string): Color {
  const value = Number.parseInt(text.slice(1), 16)
  return new Color().setRGB(
    ...([16, 8, 0].map(shift => ((value >> shift) & 255) / 255) as [number, number, number]),
  )
}

export const INK = {
  gold: hex('#FFB020'),
  goldHigh: hex('#FFE27A'),
  goldDeep: hex('#E07B00'),
  ember: hex(HUD_HEX.ember),
  night: hex('#06060C'),
  moon: hex('#E8ECFF'),
  bad: hex(HUD_HEX.bad),
  ghost: hex(HUD_HEX.ghost),
} as const

export const NIGHT = {
  zenith: hex('#03041a'),
  mid: hex('#0f1240'),
  horizon: hex('#3a2a66'),
  glow: hex('#8a4a6a'),
  fog: hex('#2a2050'),
  mist: hex('#141030'),
} as const

/** What the night turns into at the highest tier. */
export const TRANSFORMED = {
  zenith: hex('#0a0322'),
  mid: hex('#2a0c4e'),
  horizon: hex('#8a2a6a'),
  glow: hex('#ffb060'),
  fog: hex('#4a1e5e'),
  mist: hex('#2a0e3a'),
} as const

export const TIER_COLOR = TIER_HEX.map(hex)

/** What every material of a scene reads. One assignment reaches them all. */
export const makeShared = () => ({
  uTime: {value: 0},
  uTier: {value: 0},
  uTransform: {value: 0},
  uFogColor: {value: NIGHT.fog.clone()},
  uMistColor: {value: NIGHT.mist.clone()},
  uFogNear: {value: 40},
  uFogFar: {value: 160},
  uMistTop: {value: -4},
  uMoonDir: {value: new Vector3(-0.24, 0.21, 1).normalize()},
  uBall: {value: new Vector3()},
  uBallLight: {value: 2.5},
  uBallColor: {value: INK.gold.clone()},
  uGlyphs: {value: 0},
})

export type Shared = ReturnType<typeof makeShared>

/** The same, as the programs declare it. */
export const SHARED_GLSL = /* glsl */ `
uniform float uTime;
uniform float uTier;
uniform float uTransform;
uniform vec3 uFogColor;
uniform vec3 uMistColor;
uniform float uFogNear;
uniform float uFogFar;
uniform float uMistTop;
uniform vec3 uMoonDir;
uniform vec3 uBall;
uniform float uBallLight;
uniform vec3 uBallColor;
uniform float uGlyphs;
`
