import {useEffect, useRef} from 'react'
import {Layer} from '@/components/layer/Layer'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {dismissKeyboard} from '@/platform/keyboard/views'
import type {MirvakSheetProps} from './MirvakSheet'
import {HoldContext} from './page'
import {SheetCard} from './SheetCard'
import {SheetCatch} from './SheetCatch'
import {useAskUnsaved} from './useAskUnsaved'

type Props = Omit<MirvakSheetProps, 'tone'> & {
  /** The card has left the screen. */
  onGone: () => void
}

/** What the portal shows of a sheet. */
export function SheetOverlay({resetKey, children, onClose, onBack, ...card}: Props) {
  const {open} = card
  const {hold, leave, asks} = useAskUnsaved()
  /** The page that opens once the sheet has gone. */
  const next = useRef<() => void>(undefined)
  useEffect(() => () => next.current?.(), [])
  useEnableKeyboardController(open)
  useEffect(() => {
    if (!open) dismissKeyboard()
  }, [open])
  const close = () => void leave('close', onClose)
  const back = onBack && (() => void leave('back', onBack))
  return (
    <Layer
      isOpen={open}
      leave={(why, then) => {
        if (why === 'back' && back) back()
        // Nobody else is asked about what the one before has typed.
        else if (why === 'account') onClose()
        else if (then && asks()) {
          const go = () => {
            next.current = then
            onClose()
          }
          void leave('close', go, then)
          return 'asks'
        } else close()
      }}
    >
      <SheetCard {...card} onClose={close} onBack={back}>
        <SheetCatch open={open} resetKey={resetKey} onClose={close}>
          <HoldContext.Provider value={hold}>{children}</HoldContext.Provider>
        </SheetCatch>
      </SheetCard>
    </Layer>
  )
}
