import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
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
  /** Draws the row in one step, where nobody scrolls by it. */
  whole?: boolean
  children: ReactNode
}

/**
 * A row that comes near the screen is drawn step by step, each in a frame of its own. Meanwhile it has the
 * room that it had before, so that nothing moves.
 */
export function LaterRow({isUrgent, height, whole = false, children}: Props) {
  const [step, setStep] = useState(isUrgent ? STEPS : 0)
  useEffect(() => {
    if (step < STEPS) return takeTurn(() => setStep(whole ? STEPS : step + 1))
  }, [step, whole])
  return (
    <View style={step < STEPS && [a.overflow_hidden, {height}]}>
      {step > 0 && <Step.Provider value={step}>{children}</Step.Provider>}
    </View>
  )
}

/** A part of a row that waits for its step. */
export const AtStep = ({step, children}: {step: number; children: ReactNode}) =>
  useContext(Step) < step ? null : children
