import {useEffect, useEffectEvent} from 'react'
import {onBackButton} from '@/platform/back-button'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {dismissKeyboard} from '@/platform/keyboard/views'
import type {MirvakSheetProps} from './MirvakSheet'
import {SheetCard} from './SheetCard'
import {SheetCatch} from './SheetCatch'

type Props = Omit<MirvakSheetProps, 'tone'> & {
  /** The card has left the screen. */
  onGone: () => void
}

/** What the portal shows of a sheet. */
export function SheetOverlay({resetKey, children, ...card}: Props) {
  const {open, onBack, onClose} = card
  useEnableKeyboardController(open)
  const leave = useEffectEvent(() => (onBack ?? onClose)())
  useEffect(() => {
    if (!open) return dismissKeyboard()
    return onBackButton(() => {
      leave()
      return true
    })
  }, [open])
  return (
    <SheetCard {...card}>
      <SheetCatch open={open} resetKey={resetKey} onClose={onClose}>
        {children}
      </SheetCatch>
    </SheetCard>
  )
}
