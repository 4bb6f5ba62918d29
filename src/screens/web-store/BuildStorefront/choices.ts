import {createTyped} from '@/base/account-scope'
import {colorOfHue, hslToHex} from '@/lib/web-store/settings/choices'

export const TASTES = ['calm', 'bold', 'classic', 'playful'] as const
export type Taste = (typeof TASTES)[number]

export interface Choices {
  taste: Taste
  /** In degrees round the wheel of colours. */
  hue: number
  instruction: string
}

/** What a seller has chosen so far. Whoever comes back finds it again. */
export const choices = createTyped((): Choices => ({taste: 'calm', hue: 210, instruction: ''}))

/** How a taste shows with a colour, from far away. */
export function tasteLook(taste: Taste, hue: number) {
  const [ground, ink, radius] = {
    calm: [hslToHex(hue, 45, 96), hslToHex(hue, 25, 18), 12],
    bold: [hslToHex(hue, 25, 8), '#ffffff', 6],
    classic: ['#fffdf8', '#1c1a17', 0],
    playful: [hslToHex(hue, 75, 89), hslToHex(hue, 45, 18), 24],
  }[taste] as [string, string, number]
  const accentColor = taste === 'bold' ? hslToHex(hue, 70, 62) : colorOfHue(hue)
  return {backgroundColor: ground, textColor: ink, accentColor, layout: {borderRadius: radius}}
}
