import {createContext, type RefObject} from 'react'
import type {TextInputInstance} from 'react-native'

export type InputRef = RefObject<TextInputInstance | null>

interface TextFieldState {
  /** The root's own reference. Without a root there is none. */
  inputRef: InputRef | null
  hovered: boolean
  onHoverIn: () => void
  onHoverOut: () => void
  focused: boolean
  onFocus: () => void
  onBlur: () => void
  isInvalid: boolean
  isArabic: boolean
}

const nothing = () => {}

export const TextFieldContext = createContext<TextFieldState>({
  inputRef: null,
  hovered: false,
  onHoverIn: nothing,
  onHoverOut: nothing,
  focused: false,
  onFocus: nothing,
  onBlur: nothing,
  isInvalid: false,
  isArabic: false,
})
TextFieldContext.displayName = 'TextFieldContext'
