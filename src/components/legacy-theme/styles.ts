import type {StyleProp} from 'react-native'
import type {LegacyTheme, TypographyType} from './themes'

export const colors = {white: '#FFFFFF', blue3: '#0285FE', gray2: '#B3BAC4'}

export const s = {
  black: {color: '#000000'},
  white: {color: colors.white},
  bold: {fontWeight: '700'},
  flex1: {flex: 1},
  mb5: {marginBottom: 5},
  mb10: {marginBottom: 10},
  mt5: {marginTop: 5},
  ml5: {marginLeft: 5},
  mr5: {marginRight: 5},
  p10: {padding: 10},
} as const

/** A line height as a factor of a type's size. */
export const lh = (theme: LegacyTheme, type: TypographyType, height: number) => ({
  lineHeight: height * theme.typography[type].fontSize,
})

export const addStyle = <T>(style: StyleProp<T>, extra: StyleProp<T>): StyleProp<T> =>
  [style, extra] as StyleProp<T>
