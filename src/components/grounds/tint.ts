import type {ThemeName} from '@/components/theme'

/** How far a top ground reaches below the height it is given. */
export const GROUND_FADE = 28

const tints: Record<ThemeName, string> = {light: '255,255,255', dim: '21,26,33', dark: '0,0,0'}

/** The colour of a ground as its three channels, and its strongest alpha. Over a video it is a shadow. */
export const groundTint = (theme: ThemeName, overVideo: boolean) =>
  overVideo ? {tint: '0,0,0', most: 0.55} : {tint: tints[theme], most: 0.96}

type Colors = [string, string, string, string]

export function topGroundColors(tint: string, most: number): Colors {
  const at = (alpha: string | number) => `rgba(${tint},${alpha})`
  return [at(most), at((most * 0.55).toFixed(3)), at((most * 0.18).toFixed(3)), at(0)]
}
