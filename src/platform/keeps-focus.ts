import type {ViewProps} from 'react-native'

/** For a view that shows only while a field is typed in: pressing it leaves the field its focus. */
export const keepsFocus: ViewProps = {}
