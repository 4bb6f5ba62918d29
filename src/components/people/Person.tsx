import {useLingui} from '@lingui/react'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {MIN_TAP} from '@/components/kit/tokens'
import {useKitPress} from '@/components/notes/kit-press'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {personName} from '@/components/studio-kit/names'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'

const {text_sm, text_md, text_xl, font_semi_bold, font_bold} = a
const SIZES = {
  xs: {avatar: 20, name: [text_sm, font_semi_bold], second: text_sm, gap: a.gap_xs},
  sm: {avatar: 24, name: [text_sm, font_semi_bold], second: text_sm, gap: a.gap_xs},
  md: {avatar: 32, name: [text_sm, font_semi_bold], second: text_sm, gap: a.gap_sm},
  lg: {avatar: 44, name: [text_md, font_semi_bold], second: text_sm, gap: a.gap_md},
  xl: {avatar: 96, name: [text_xl, font_bold], second: text_md, gap: a.gap_sm},
}

export type PersonSize = keyof typeof SIZES

/** Beside something else in a row, the small ones keep a little more distance. */
export const gapFor = (size: PersonSize, tight = false) =>
  tight && SIZES[size].avatar < 32 ? a.gap_sm : SIZES[size].gap

/** What a small person takes of the room around it, so that a finger can hit it. */
export function reach(size: PersonSize) {
  const more = Math.max(0, (MIN_TAP - SIZES[size].avatar) / 2)
  return {top: more, bottom: more}
}

interface Props {
  size?: PersonSize
  avatar?: string | null
  displayName?: string | null
  subtitle?: string
  /** The person stands beside something else. */
  tight?: boolean
  onPress?: () => void
  accessibilityHint?: string
}

export function Person({
  size = 'md',
  avatar,
  displayName,
  subtitle,
  tight,
  onPress,
  accessibilityHint,
}: Props) {
  const {listed} = useReading()
  const {i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const row = useRow()
  const press = useKitPress(onPress)
  const {avatar: edge, name, second} = SIZES[size]
  const shownName = sanitizeDisplayName(displayName) || personName(i18n, {})
  const tall = size === 'xl'
  const style = [tall ? a.flex_col : row, a.align_center, a.flex_shrink, gapFor(size, tight)]
  const centred = tall && a.text_center
  const content = (
    <>
      <UserAvatar avatar={avatar} size={edge} name={shownName} />
      <View style={a.flex_shrink}>
        <Text emoji numberOfLines={1} style={[name, centred]}>
          {shownName}
        </Text>
        {!!subtitle && (
          <Text numberOfLines={1} style={[second, text_contrast_medium, centred]}>
            {subtitle}
          </Text>
        )}
      </View>
    </>
  )
  if (!press) return <View style={style}>{content}</View>
  return (
    <Pressable
      role="button"
      accessibilityLabel={listed([shownName, subtitle])}
      accessibilityHint={accessibilityHint ?? ''}
      hitSlop={reach(size)}
      onPress={() => press()}
      style={({pressed}) => [style, pressed && {opacity: 0.6}]}
    >
      {content}
    </Pressable>
  )
}
