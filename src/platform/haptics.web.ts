/*
 * In a browser each call only adds one entry to the list `preview.haptics`, in call order, and
 * nothing vibrates.
 */
import type {HapticNotice, HapticStyle} from './haptics'
import {preview} from './preview'

export function playImpact(style: HapticStyle) {
  preview.haptics.push(style)
}

export function playNotice(notice: HapticNotice) {
  preview.haptics.push(notice)
}

export function playSystemHaptic(kind: 'confirm' | 'reject' | 'key') {
  preview.haptics.push(kind)
}

export function playSelection() {
  preview.haptics.push('Selection')
}
