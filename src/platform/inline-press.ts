import type {ComponentProps} from 'react'
import type {Text} from 'react-native'

/** What a word inside a text needs besides `onPress`. A phone reaches it through the text's own actions. */
export const inlinePress = (_press: () => void): ComponentProps<typeof Text> => ({})
