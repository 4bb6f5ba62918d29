import type {ViewProps} from 'react-native'
import {pageProps} from './page-props'

const GROUND = 'fingers'

/** The mouse is a finger, too. */
export const onFingerDown = (answer: () => void): ViewProps => ({
  onPointerDown: answer,
  ...pageProps({dataSet: {[GROUND]: ''}}),
})

/** The space bar belongs to a button that somebody went to by keys, and not to one that was clicked. */
export function watchSpaceBar(answer: () => void): () => void {
  let chosen: EventTarget | null = null
  const focus = ({target}: FocusEvent) => {
    const isButton = target instanceof HTMLElement && target.matches('[role=button]:focus-visible')
    chosen = isButton && !(GROUND in target.dataset) ? target : null
  }
  const press = (event: KeyboardEvent) => {
    if (event.key !== ' ' || (chosen && event.target === chosen)) return
    event.preventDefault()
    event.stopPropagation()
    if (!event.repeat) answer()
  }
  document.addEventListener('focusin', focus)
  document.addEventListener('keydown', press, true)
  return () => {
    document.removeEventListener('focusin', focus)
    document.removeEventListener('keydown', press, true)
  }
}
