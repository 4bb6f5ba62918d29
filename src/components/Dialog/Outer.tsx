import {type ReactNode, useEffect, useLayoutEffect, useRef, useState} from 'react'
import {BottomSheet, type SheetOptions} from '@/components/BottomSheet/BottomSheet'
import {SheetPortal} from '@/components/BottomSheet/host'
import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import {ThemeProvider, useAlf} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {Context, type DialogContextValue, type DialogControl} from './context'
import type {DialogHandle} from './registry'
import {useSteps} from './useSteps'

export interface OuterProps {
  control: DialogControl
  /** Runs after the dialog has closed, whichever way. */
  onClose?: () => void
  nativeOptions?: SheetOptions
  /** Of use in a web page alone. */
  webOptions?: {alignCenter?: boolean; onBackgroundPress?: () => void}
  testID?: string
  children?: ReactNode
}

/** A dialog: a sheet that its control opens over the screen. A new panel from below is a `MirvakSheet`. */
export function Outer({control, onClose, nativeOptions, testID, children}: OuterProps) {
  const [nativeSnapPoint, setSnapPoint] = useState(BottomSheetSnapPoint.Hidden)
  const [disableDrag, setDisableDrag] = useState(false)
  const {themeName} = useAlf()
  const {phase, steps} = useSteps(onClose)
  const {ref, awaited} = control
  useLayoutEffect(() => {
    const handle: DialogHandle = {
      ...steps,
      open() {
        // The sheet needs the room. A field in it calls the keyboard back.
        dismissKeyboard()
        steps.open()
      },
    }
    const absent = ref.current
    ref.current = handle
    if (awaited?.get()) {
      awaited.set(false)
      handle.open()
    }
    return () => {
      if (ref.current === handle) ref.current = absent
    }
  }, [ref, awaited, steps])

  if (phase === 'closed') return null
  return (
    <SheetPortal>
      <ThemeProvider theme={themeName}>
        <Opening
          close={steps.close}
          IS_NATIVEDialog
          nativeSnapPoint={nativeSnapPoint}
          disableDrag={disableDrag}
          setDisableDrag={setDisableDrag}
          isWithinDialog
        >
          <BottomSheet
            {...nativeOptions}
            leaving={phase === 'leaving'}
            locked={disableDrag}
            onSnap={setSnapPoint}
            onDismiss={steps.close}
            onGone={() => {
              setSnapPoint(BottomSheetSnapPoint.Hidden)
              setDisableDrag(false)
              steps.gone()
            }}
            testID={testID}
          >
            {children}
          </BottomSheet>
        </Opening>
      </ThemeProvider>
    </SheetPortal>
  )
}

/**
 * Lives as long as what the dialog shows. A form that gets its answer after it was closed would otherwise
 * close the next one: it closes nothing any more, and what was to follow follows at once.
 */
function Opening({close, children, ...rest}: DialogContextValue & {children: ReactNode}) {
  const isGone = useRef(false)
  useEffect(() => {
    isGone.current = false
    return () => {
      isGone.current = true
    }
  }, [])
  const [closeOwn] = useState(() => (callback?: () => void) => {
    if (isGone.current) callback?.()
    else close(callback)
  })
  return <Context.Provider value={{...rest, close: closeOwn}}>{children}</Context.Provider>
}
