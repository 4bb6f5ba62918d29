/*
 * Two small labels without state or presses: a pill coloured by its tone, and a box for a code.
 * The pill finds its colours as keys of the current palette, so one table does for every theme.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, type Palette, useTheme} from '@/components/theme'
import {MOST_SCALE} from './metrics'

/**
 * 'neutral' has no entry and takes the fallback in Tag. As the keys are plain strings, a new tone
 * that is forgotten here still compiles, and looks neutral.
 */
const COLORS: Record<string, [ground: keyof Palette, ink: keyof Palette]> = {
  accent: ['primary_100', 'primary_700'],
  positive: ['positive_100', 'positive_700'],
}

interface TagProps {
  label: string
  tone?: 'neutral' | 'accent' | 'positive'
}

export function Tag({label, tone = 'neutral'}: TagProps) {
  const {palette} = useTheme()
  const [ground, ink] = COLORS[tone] ?? ['contrast_100', 'contrast_600']
  return (
    <View
      style={[
        a.rounded_full,
        a.px_sm,
        a.flex_shrink_0,
        {paddingVertical: 3, backgroundColor: palette[ground]},
      ]}
    >
      <Text
        numberOfLines={1}
        style={{fontSize: 11, fontWeight: '700', letterSpacing: 0.3, color: palette[ink]}}
      >
        {label}
      </Text>
    </View>
  )
}

/** What the register calls somebody: it is read out and compared, sign by sign. */
export function CodeChip({code, size = 13, muted = false}: CodeChipProps) {
  // The box stands on the side where reading begins, but the code in it runs left to right even on
  // an Arabic page. Its letters grow with the phone's setting to 1.5 times at most, from 13 to
  // 19.5.
  const {atoms, palette} = useTheme()
  const {selfStart} = useReading()
  return (
    <View style={[selfStart, a.rounded_xs, a.px_xs, atoms.bg_contrast_100]}>
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        style={[
          a.tabular,
          a.font_semi_bold,
          {fontSize: size, letterSpacing: 1.5, writingDirection: 'ltr'},
          muted ? [a.italic, {color: palette.contrast_400}] : atoms.text_contrast_medium,
        ]}
      >
        {code}
      </Text>
    </View>
  )
}

interface CodeChipProps {
  code: string
  size?: number
  muted?: boolean
}
