import type {ComponentProps, KeyboardEvent} from 'react'
import type {Text} from 'react-native'

/** By the attribute alone: a button of the page would be a block, in which no line of the text can break. */
const asButton = (word: HTMLElement | null) => word?.setAttribute('role', 'button')

/** A page knows no actions of a text: there the word itself is a button that the Tab key reaches. */
export const inlinePress = (press: () => void) =>
  ({
    ref: asButton,
    tabIndex: 0,
    onKeyDown(event: KeyboardEvent) {
      if (event.key !== 'Enter' && event.key !== ' ') return
      event.preventDefault()
      press()
    },
  }) as unknown as ComponentProps<typeof Text>
