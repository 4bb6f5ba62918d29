import {useFlashListContext, useLayoutState} from '@shopify/flash-list'
import {createContext, type ReactNode, useContext, useEffect} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {takeTurn} from './turns'

/** Of a row: its author and text, then its pictures, then its controls. */
const STEPS = 3

const Step = createContext(STEPS)
Step.displayName = 'RowStep'

interface Props {
  /** Draws the row at once: the reader looks at its place already. */
  isUrgent: boolean
  /** The room that the list gives to the row until it is whole. */
  height: number | undefined
  /** Draws the row in one step, even where somebody scrolls. */
  whole?: boolean
  children: ReactNode
}

/**
 * A row that comes near the screen is drawn step by step, each in a frame of its own. Meanwhile it has the
 * room that it had before, so that nothing moves.
 */
export function LaterRow({isUrgent, height, whole = false, children}: Props) {
  const [step, setStep] = useLayoutState(isUrgent ? STEPS : 0)
  const list = useFlashListContext()
  useEffect(() => {
    if (step === STEPS) return
    // Asked as its turn comes: a finger may have begun to scroll meanwhile.
    const isStill = () => !list?.getRef()?.getAbsoluteLastScrollOffset()
    return takeTurn(() => {
      const isCalm = isStill()
      // Nothing moves by it then. The list takes the row's new height in the same step.
      setStep(whole || isCalm ? STEPS : step + 1, !isCalm)
    }, isStill)
  }, [step, whole, list, setStep])
  return (
    <View style={step < STEPS && [a.overflow_hidden, {height}]}>
      {step > 0 && <Step.Provider value={step}>{children}</Step.Provider>}
    </View>
  )
}

/** A part of a row that waits for its step. */
export const AtStep = ({step, children}: {step: number; children: ReactNode}) =>
  useContext(Step) < step ? null : children
