/*
 * Draws a round badge with a person's initials. The name is used twice: registerInitialsOf takes
 * the letters from it, and toneOf picks one of two colour pairs by it. Neither needs the name to
 * be there.
 */
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, type Palette, useTheme} from '@/components/theme'
import {registerInitialsOf} from '@/lib/strings/initials'
import {hasArabicChars} from '@/locale/direction'
import {toneOf} from './tone'

interface Props {
  name?: string
  size?: number
  confirmed?: boolean
}

/** Arabic letters would join, and read as a word. */
const APART = '\u200C'

/**
 * Being confirmed goes before the name: the positive pair is then the same for everybody, and
 * toneOf isn't asked.
 */
const colorsOf = (p: Palette, name: string | undefined, confirmed: boolean) => {
  if (confirmed) return {ground: p.positive_100, ink: p.positive_700}
  return toneOf(name) === 'primary'
    ? {ground: p.primary_100, ink: p.primary_700}
    : {ground: p.contrast_100, ink: p.contrast_700}
}

/** Stands for somebody whose picture nobody has. The name beside it says who that is. */
export function InitialsAvatar({name, size = 44, confirmed = false}: Props) {
  const initials = registerInitialsOf(name)
  const {ground, ink} = colorsOf(useTheme().palette, name, confirmed)
  // The letters follow the circle, 0.38 × 44 = 16.72 by default, and not the phone's font setting,
  // since the circle doesn't grow with that. Spreading the string splits it by code points, so no
  // surrogate pair is torn apart.
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[
        a.align_center,
        a.justify_center,
        a.flex_shrink_0,
        {width: size, height: size, borderRadius: size / 2, backgroundColor: ground},
      ]}
    >
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={1}
        style={[a.font_bold, {fontSize: size * 0.38, color: ink}]}
      >
        {hasArabicChars(initials) ? [...initials].join(APART) : initials}
      </Text>
    </View>
  )
}
