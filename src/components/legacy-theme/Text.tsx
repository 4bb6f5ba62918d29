import type {StyleProp, TextStyle} from 'react-native'
import {scriptOf} from '@/components/Text/script'
import {type Props as TextProps, UITextView, withEmoji} from '@/components/Text/Text'
import {flatten, resolveTextStyle, useAlf} from '@/components/theme'
import {lh, s} from './styles'
import {useTheme} from './theme'
import type {TypographyType} from './themes'

export interface Props extends Omit<TextProps, 'style'> {
  type?: TypographyType
  /** A factor of the type's size, such as 1.2. */
  lineHeight?: number
  style?: StyleProp<TextStyle>
  title?: string
  dataSet?: Record<string, string | number>
}

/** Text in one of this theme's types. It is black unless the caller gives it a palette's colour. */
export function Text_DEPRECATED({
  type = 'md',
  children,
  emoji = false,
  lineHeight,
  style,
  title: _title,
  dataSet: _dataSet,
  ...rest
}: Props) {
  const theme = useTheme()
  const {fonts} = useAlf()
  const line = lineHeight ? lh(theme, type, lineHeight) : undefined
  const flat = flatten([s.black, theme.typography[type], line, style] as StyleProp<TextStyle>) ?? {}
  const arabic = scriptOf(children) === 'arabic'
  return (
    <UITextView {...rest} style={resolveTextStyle(flat, fonts, arabic)}>
      {emoji ? withEmoji(children) : children}
    </UITextView>
  )
}

export {Text_DEPRECATED as Text}
