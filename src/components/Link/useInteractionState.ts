import {useState} from 'react'

/** One flag of a hover, a press or a focus. */
export function useInteractionState() {
  const [state, setState] = useState(false)
  return {state, onIn: () => setState(true), onOut: () => setState(false)}
}
