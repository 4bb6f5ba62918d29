import type {ViewProps} from 'react-native'

const GROUND = 'fingers'

/** The mouse is a finger, too. */
export const onFingerDown = (answer: () => void): ViewProps => ({
  onPointerDown: answer,
  ...{dataSet: {[GROUND]: ''}},
})

/** The button that somebody went to by keys: the space bar belongs to it. */
const isOnButton = ({target}: Event) =>
  target instanceof HTMLElement &&
  target.matches('[role=button]:focus-visible') &&
  !(GROUND in target.dataset)

export function watchSpaceBar(answer: () => void): () => void {
  const press = (event: KeyboardEvent) => {
    if (event.key !== ' ' || isOnButton(event)) return
    event.preventDefault()
    event.stopPropagation()
    if (!event.repeat) answer()
  }
  document.addEventListener('keydown', press, true)
  return () => document.removeEventListener('keydown', press, true)
}
