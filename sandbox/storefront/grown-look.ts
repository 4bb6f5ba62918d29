/*
 * Works out the colours, type and corners of a theme from one seed colour and a taste. The recipe
 * of the taste gives ground, surface and text; accent, secondary and muted text are then pushed
 * towards black or white until they stand out from that ground. The ground therefore has to be
 * known before the other three.
 */
import {mix} from '../pictures/colour'
import {FONTS, settingsFor} from './templates'

export const TASTES = ['calm', 'bold', 'classic', 'playful'] as const
export type Taste = (typeof TASTES)[number]

/** How light a colour is to the eye: 0 to 1. */
function luminance(colour: string) {
  // Offsets 1, 3 and 5 skip the "#": "#2680d9" reads as 38, 128 and 217. Each is scaled to 0 to 1
  // and made linear before weighting.
  const [red, green, blue] = [1, 3, 5].map(at => {
    const value = Number.parseInt(colour.slice(at, at + 2), 16) / 255
    return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

function contrast(one: string, other: string) {
  // Sorting makes the order of the arguments irrelevant. The ratio runs from 1 for equal colours
  // to 21 for black on white.
  const [dark, light] = [luminance(one), luminance(other)].sort((a, b) => a - b)
  return (light + 0.05) / (dark + 0.05)
}

/** As near to the colour as can still be read on its ground. */
function readable(colour: string, ground: string) {
  // At 0.18 both ends do about equally well: black gives 0.23 / 0.05 = 4.6 and white 1.05 / 0.23 =
  // 4.57. The chosen end thus passes 4.5 on any ground, which makes it a sound last resort below.
  const end = luminance(ground) > 0.18 ? '#000000' : '#ffffff'
  const steps = Array.from({length: 20}, (_, step) => mix(colour, end, step / 20))
  return steps.find(one => contrast(one, ground) >= 4.5) ?? end
}

const WHITE = '#ffffff'
const INK = '#12141a'

const RECIPES: Record<Taste, (seed: string) => [ground: string, surface: string, ink: string]> = {
  calm: seed => [mix(seed, WHITE, 0.95), mix(seed, WHITE, 0.88), mix(seed, INK, 0.82)],
  bold: seed => [mix(seed, '#0c0d11', 0.92), mix(seed, '#15171d', 0.82), WHITE],
  classic: seed => ['#fffdf8', mix(seed, '#f6f1e6', 0.92), mix(seed, '#1c1a17', 0.9)],
  playful: seed => [mix(seed, WHITE, 0.86), WHITE, mix(seed, INK, 0.76)],
}
const SHAPES = {
  calm: {typography: FONTS.editorial, layout: {borderRadius: 12}},
  bold: {typography: FONTS.clean, layout: {borderRadius: 6}},
  classic: {typography: FONTS.classic, layout: {borderRadius: 0}},
  playful: {typography: FONTS.soft, layout: {borderRadius: 24}},
}

/** The settings of a whole look, from one colour. */
export function grownLook(taste: Taste, seed: string, isRtl: boolean) {
  const [backgroundColor, surface, textColor] = RECIPES[taste](seed)
  const textMuted = readable(mix(textColor, backgroundColor, 0.35), backgroundColor)
  const look = {
    backgroundColor,
    textColor,
    accentColor: readable(seed, backgroundColor),
    colors: {surface, secondary: readable(mix(seed, '#e0a13a', 0.6), backgroundColor), textMuted},
    ...SHAPES[taste],
  }
  return settingsFor(look, isRtl)
}
