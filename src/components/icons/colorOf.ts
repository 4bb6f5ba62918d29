import {type StyleProp, StyleSheet, type TextStyle} from 'react-native'

/** The colour that fills an icon of the filled set: the style's own, else what stands around it. */
export const colorOf = (style?: StyleProp<TextStyle>) =>
  StyleSheet.flatten(style)?.color ?? 'currentColor'
