import {createContext, useContext, useRef} from 'react'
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
