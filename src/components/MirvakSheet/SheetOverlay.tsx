import {useEffect} from 'react'
import {Layer} from '@/components/layer/Layer'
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
  useEffect(() => {
    if (!open) dismissKeyboard()
  }, [open])
  return (
    <Layer isOpen={open} leave={why => (why === 'back' && onBack ? onBack() : onClose())}>
      <SheetCard {...card}>
        <SheetCatch open={open} resetKey={resetKey} onClose={onClose}>
          {children}
        </SheetCatch>
      </SheetCard>
    </Layer>
  )
}
