import {createContext, useContext, useEffect, useRef} from 'react'
import type {HostInstance} from 'react-native'

/** Where something begins in the window, and how high it is. */
type Reveal = (y: number, height: number) => void

/** Who scrolls the cards brings into sight what a press has opened among them. */
export const RevealContext = createContext<Reveal>(() => {})
RevealContext.displayName = 'Reveal'

const revealed = new WeakSet<object>()

/** For the view of what a press has opened. `record` is what it shows: it comes into sight once. */
export function useRevealed(record: object | undefined) {
  const reveal = useContext(RevealContext)
  const ref = useRef<HostInstance>(null)
  const onLayout = () => {
    if (!record || revealed.has(record)) return
    revealed.add(record)
    ref.current?.measureInWindow((_x, y, _width, height) => reveal(y, height))
  }
  return {ref, onLayout}
}

/** The keyboard has come up by then, and the conversation has made room for it. */
const KEYBOARD_MS = 450
/** What floats over the end of a conversation does not cover it. */
const CLEAR = 40

/** For a field on a card: it stays in sight when the keyboard comes. */
export function useKeptInSight() {
  const reveal = useContext(RevealContext)
  const ref = useRef<HostInstance>(null)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const onFocus = () => {
    clearTimeout(timer.current)
    timer.current = setTimeout(() => {
      ref.current?.measureInWindow((_x, y, _width, height) => reveal(y, height + CLEAR))
    }, KEYBOARD_MS)
  }
  return {ref, onFocus}
}
