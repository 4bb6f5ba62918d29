import {type EditorTextClip, endOf, type TextAnimation} from '@/lib/video-editor/composition'

/** How an animated text looks at a progress from 0 to 1. */
export function getTextAnimationStyle(animation: TextAnimation, p: number) {
  'worklet'
  switch (animation) {
    case 'fade-in':
      return {opacity: p, transform: []}
    case 'fade-out':
      return {opacity: 1 - p, transform: []}
    case 'slide-up':
      return {opacity: p, transform: [{translateY: 50 * (1 - p)}]}
    case 'slide-down':
      return {opacity: p, transform: [{translateY: -50 * (1 - p)}]}
    case 'scale':
      return {opacity: p, transform: [{scale: 0.3 + 0.7 * p}]}
    case 'bounce': {
      const scale = p < 0.6 ? 0.5 + (p / 0.6) * 0.7 : 1.2 - 0.2 * ((p - 0.6) / 0.4)
      return {opacity: Math.min(1, 2 * p), transform: [{scale}]}
    }
    case 'rotate':
      return {opacity: p, transform: [{rotate: `${360 * (1 - p)}deg`}]}
    default:
      return {opacity: 1, transform: []}
  }
}

const ANIMATION_MS = 600

/** A text comes in at its start; one that fades out does so at its end. */
export function textProgress(clip: EditorTextClip, timeMs: number): number {
  const length = Math.min(ANIMATION_MS, clip.durationMs)
  const from = clip.style.animation === 'fade-out' ? endOf(clip) - length : clip.startMs
  return Math.min(1, Math.max(0, (timeMs - from) / length))
}
