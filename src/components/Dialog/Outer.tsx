import {type ReactNode, useEffect, useLayoutEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {BottomSheet, type SheetOptions} from '@/components/BottomSheet/BottomSheet'
import {SheetPortal} from '@/components/BottomSheet/host'
import {BottomSheetSnapPoint} from '@/components/BottomSheet/snap'
import {ThemeProvider, useAlf} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {Context, type DialogControl} from './context'
import {absentDialog, type DialogHandle} from './registry'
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

/** A dialog: a sheet that its control opens over the screen. */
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
    ref.current = handle
    if (awaited?.get()) {
      awaited.set(false)
      handle.open()
    }
    return () => {
      if (ref.current === handle) ref.current = absentDialog
    }
  }, [ref, awaited, steps])

  if (phase === 'closed') return null
  return (
    <SheetPortal>
      {phase === 'leaving' && <SecondTap />}
      <ThemeProvider theme={themeName}>
        <Context.Provider
          value={{
            close: steps.close,
            IS_NATIVEDialog: true,
            nativeSnapPoint,
            disableDrag,
            setDisableDrag,
            isWithinDialog: true,
          }}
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
        </Context.Provider>
      </ThemeProvider>
    </SheetPortal>
  )
}

const SECOND_TAP_MS = 300

/** Takes the second of two quick taps: it would reach what lies behind a sheet on its way out. */
function SecondTap() {
  const [isOver, setOver] = useState(false)
  useEffect(() => {
    const end = setTimeout(setOver, SECOND_TAP_MS, true)
    return () => clearTimeout(end)
  }, [])
  return isOver ? null : <View style={StyleSheet.absoluteFill} />
}
