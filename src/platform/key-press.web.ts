import type {KeyboardEvent} from 'react'
import type {ViewProps} from 'react-native'

/** A page knows no actions of a view: there Enter and Space press it. */
export const keyPress = (press: () => void) =>
  ({
    tabIndex: 0,
    onKeyDown(event: KeyboardEvent) {
      if (event.key !== 'Enter' && event.key !== ' ') return
      // A link or a button within it has been pressed itself.
      if (event.target !== event.currentTarget) return
      event.preventDefault()
      press()
    },
  }) as unknown as ViewProps
