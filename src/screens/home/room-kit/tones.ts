import {useIsDark, useTheme} from '@/components/theme'

export type PlaceKind = 'news' | 'library' | 'shop'

/** The colour by which each place on a room's page is known. */
export const PLACE_TONES: Record<PlaceKind, {light: string; dark: string; plate: string}> = {
  news: {light: '#0E7490', dark: '#5CC3D9', plate: '#0E7490'},
  library: {light: '#B45309', dark: '#F2A65A', plate: '#C2630C'},
  shop: {light: '#46526A', dark: '#AEB9CE', plate: '#46526A'},
}

export interface PlaceTone {
  ink: string
  plate: string
  tint: string
}

/** For headlines with a face of their own; no room has one. */
export const SERIF = 'serif'
export const DOOR_SIDE = 12
export const DOOR_PAD = 16
/** For a row of towns over a room; no room has one. */
export const PLACE_CHIPS_H = 46

export function usePlaceTone(kind: PlaceKind): PlaceTone {
  const isDark = useIsDark()
  const {light, dark, plate} = PLACE_TONES[kind]
  const ink = isDark ? dark : light
  return {ink, plate, tint: ink + (isDark ? '2E' : '1A')}
}

/** On what a place stands. */
export function useToneGround(): string {
  const {bg_contrast_25, bg_contrast_50} = useTheme().atoms
  return (useIsDark() ? bg_contrast_50 : bg_contrast_25).backgroundColor
}
