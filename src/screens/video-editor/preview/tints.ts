/*
 * Turns a filter and the picture adjustments into flat colours to lay over the picture, leaving
 * out those with no opacity.
 */
import {FILTER_OVERLAYS} from '@/lib/video-editor/constants'

/** A colour over the whole picture. */
export interface Tint {
  color: string
  opacity: number
}

export function filterTint(filter: string, intensity: number): Tint | undefined {
  // Inherited names such as 'toString' don't count as filters.
  const overlay = Object.hasOwn(FILTER_OVERLAYS, filter) ? FILTER_OVERLAYS[filter] : undefined
  const opacity = (overlay?.opacity ?? 0) * intensity
  return overlay && opacity > 0 ? {color: overlay.color, opacity} : undefined
}

export interface Adjustments {
  brightness?: number
  contrast?: number
  saturation?: number
}

/**
 * Brightness -50 gives black at 0.25. Saturation tints only below zero: -75 gives grey at 0.5, and
 * 75 gives nothing.
 */
export function adjustTints({brightness = 0, contrast = 0, saturation = 0}: Adjustments): Tint[] {
  return [
    {color: brightness > 0 ? '#FFFFFF' : '#000000', opacity: Math.abs(brightness) / 200},
    {color: contrast > 0 ? '#000000' : '#808080', opacity: Math.abs(contrast) / 300},
    {color: '#808080', opacity: Math.max(0, -saturation) / 150},
  ].filter(({opacity}) => opacity > 0)
}
