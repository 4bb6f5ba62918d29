import {fromStart} from '@/components/kit/along'
/** Where a finger on the bar stands, from 0 at its reading start to 1. */
export function fractionAt(x: number, width: number, rtl: boolean): number {
  'worklet'
  if (width <= 0) return 0
  const f = Math.min(1, Math.max(0, x / width))
  return fromStart(f, 1, rtl)
}

/** 75 seconds are "1:15". */
export function clockAt(fraction: number, duration: number): string {
  'worklet'
  const seconds = Math.max(0, Math.floor(fraction * duration) || 0)
  const rest = seconds % 60
  return `${Math.floor(seconds / 60)}:${rest < 10 ? '0' : ''}${rest}`
}
