import type {KeyboardEvent} from 'react'
import type {ViewProps} from 'react-native'

/** A page knows no actions of a view: there Enter and Space press it. */
export const keyPress = (press: () => void) =>
  ({
    tabIndex: 0,
    onKeyDown(event: KeyboardEvent) {
      if (event.key !== 'Enter' && event.key !== ' ') return
      event.preventDefault()
      press()
    },
  }) as unknown as ViewProps
