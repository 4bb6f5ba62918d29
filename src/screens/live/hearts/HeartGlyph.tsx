import {type StyleProp, StyleSheet, type TextStyle} from 'react-native'
import {MirvakLike} from '@/components/icons/MirvakLike'
import {LIVE} from '@/components/live/look'

export const HeartGlyph = ({style}: {style?: StyleProp<TextStyle>}) => (
  <MirvakLike width={22} fill={String(StyleSheet.flatten(style)?.color ?? LIVE.red)} />
)
