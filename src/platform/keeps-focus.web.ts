import type {ViewProps} from 'react-native'

// A mouse takes the focus as it goes down, long before the press.
export const keepsFocus = {
  onMouseDown: (event: MouseEvent) => event.preventDefault(),
} as unknown as ViewProps
