import type {ViewProps} from 'react-native'

/** What a button that only knows gestures needs for the keyboard. A phone presses it by its actions. */
export const keyPress = (_press: () => void): ViewProps => ({})
