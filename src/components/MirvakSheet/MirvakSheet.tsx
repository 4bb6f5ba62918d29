import {type ReactNode, useState} from 'react'
import {Portal} from '@/components/Portal/Portal'
import {ThemeProvider} from '@/components/theme'
import {DEFAULT_TONE, type SheetTone, ToneContext} from './ink'
import {SheetOverlay} from './SheetOverlay'

export interface MirvakSheetProps {
  open: boolean
  /** The sheet asks to be closed. It leaves once `open` is false. */
  onClose: () => void
  /** Makes the way out a way back, while a page lies under the current one. */
  onBack?: () => void
  label: string
  hint?: string
  testID?: string
  /** The height at rest. */
  rest?: number
  tone?: SheetTone
  /** A change gives a page that failed a fresh start. */
  resetKey?: unknown
  children?: ReactNode
}

/** The app's own bottom sheet: one page or a stack of pages above every screen. */
export function MirvakSheet({open, tone = DEFAULT_TONE, children, ...rest}: MirvakSheetProps) {
  const [shown, setShown] = useState(open)
  if (open && !shown) setShown(true)
  if (!shown) return null

  const sheet = (
    <SheetOverlay {...rest} open={open} onGone={() => setShown(false)}>
      {children}
    </SheetOverlay>
  )
  if (tone !== 'dusk') return <Portal>{sheet}</Portal>
  return (
    <Portal>
      <ThemeProvider theme="dark">
        <ToneContext.Provider value="dusk">{sheet}</ToneContext.Provider>
      </ThemeProvider>
    </Portal>
  )
}
