import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import type {FilledIconComponent} from '@/components/icons/filled'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'

/** What the words under the picture take. */
export const THING_WORDS_H = 50

interface Props {
  w: number
  h: number
  photo: string | null
  /** Stands where there is no picture. */
  mark: FilledIconComponent
  title: string
  sub: string
  picked: boolean
  label: string
  hint: string
  onPress: () => void
  testID?: string
}

/** Something that can be had, among others. One of them can be picked. */
export function ThingTile({w, h, photo, mark: Mark, title, sub, picked, label, ...press}: Props) {
  const {atoms} = useTheme()
  const {selfEnd} = useReading()
  return (
    <PressableScale
      testID={press.testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={press.hint}
      aria-selected={picked}
      onPress={press.onPress}
      style={[a.gap_2xs, {width: w, minHeight: h}]}
    >
      <View style={[styles.frame, atoms.bg_contrast_25, {height: h - THING_WORDS_H}]}>
        <Mark size={32} style={atoms.text_contrast_low} />
        {!!photo && (
          <Image
            accessibilityIgnoresInvertColors
            source={photo}
            recyclingKey={photo}
            contentFit="cover"
            transition={160}
            style={[a.absolute, a.inset_0]}
          />
        )}
        {picked && (
          <View style={[a.absolute, a.inset_0, styles.ring]}>
            <View style={[styles.check, selfEnd]}>
              <Check size="xs" fill="#FFFFFF" />
            </View>
          </View>
        )}
      </View>
      <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug, a.pt_xs]}>
        {title}
      </Text>
      <Text
        emoji
        numberOfLines={1}
        style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}
      >
        {sub}
      </Text>
    </PressableScale>
  )
}

const styles = StyleSheet.create({
  frame: {borderRadius: 14, overflow: 'hidden', alignItems: 'center', justifyContent: 'center'},
  ring: {borderWidth: 3, borderRadius: 14, borderColor: ACCENT_RAMP.primary_600, padding: 6},
  check: {
    width: 24,
    height: 24,
    borderRadius: 12,
    backgroundColor: ACCENT_RAMP.primary_600,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
