import {useLingui} from '@lingui/react'
import type {Tone} from '@/components/studio-kit/tones'
import {isolated} from '@/lib/strings/text'
import {percentText, points} from '@/lib/studio/percent'

/** The line under a figure: by how much it has changed, as "+12%". */
export function useChange() {
  const {i18n} = useLingui()
  return (fraction?: number): {sub?: string; subTone?: Tone} => {
    const value = points(fraction)
    if (value === null) return {}
    const text = percentText(i18n, Math.abs(value), Math.abs(value) < 10 ? 1 : 0)
    const isSame = Math.abs(value) < 0.05
    if (isSame) return {sub: text}
    return value > 0
      ? {sub: isolated(`+${text}`), subTone: 'positive'}
      : {sub: isolated(`−${text}`), subTone: 'negative'}
  }
}
