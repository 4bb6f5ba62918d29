/*
 * Shows a button that fades in and out and hands its press to `onPress`; whether it is shown at
 * all is up to the parent. atyarPillAt gives both its place and its form, and `isWide` then picks
 * the styles, the size of the mark and whether the words are drawn. The same words are the
 * accessibility label in both forms, since the mark is hidden from screen readers.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import type {SigStage} from '@/lib/voz/stage/types'
import {atyarStartWords} from '@/lib/voz/table/atyar'
import {AtyarMark} from './AtyarMark'
import {ATYAR_PILL, ATYAR_ROUND, atyarPillAt} from './place'

/** The table's owner may call atyar: in words where there is room, else by the mark alone. */
export function AtyarPill({stage, onPress}: {stage: SigStage; onPress: () => void}) {
  const {t, i18n} = useLingui()
  const {rtl} = useReading()
  const row = useRow()
  // `place` holds `top` and one of `left` or `right`, so the button is pinned at the end of the
  // sand and grows inward from there.
  const {isWide, ...place} = atyarPillAt(stage, rtl)
  const words = atyarStartWords(text => i18n._(text))
  return (
    <View style={[styles.placed, place]}>
      <Animated.View entering={FadeIn.duration(160)} exiting={FadeOut.duration(120)}>
        <Pressable
          testID="sigAtyarPill"
          role="button"
          accessibilityLabel={words}
          accessibilityHint={t`Asks you first`}
          hitSlop={6}
          onPress={onPress}
          style={({pressed}) => [
            row,
            styles.pill,
            isWide ? styles.wide : styles.round,
            pressed && styles.pressed,
          ]}
        >
          <AtyarMark size={isWide ? ATYAR_PILL.h + 6 : ATYAR_ROUND.w} />
          {isWide && (
            <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.label}>
              {words}
            </Text>
          )}
        </Pressable>
      </Animated.View>
    </View>
  )
}

/**
 * The wide form sets only a greatest width: short words make a shorter pill, long ones are cut to
 * one line. The mark gets 34 + 6 = 40 there, and 42 in the round form.
 */
const styles = StyleSheet.create({
  placed: {position: 'absolute', pointerEvents: 'box-none'},
  pill: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    backgroundColor: S.glassDeep,
    borderColor: S.ember,
    borderWidth: StyleSheet.hairlineWidth,
  },
  wide: {
    maxWidth: ATYAR_PILL.w,
    height: ATYAR_PILL.h,
    paddingHorizontal: 12,
    borderRadius: scap(ATYAR_PILL.h),
  },
  round: {
    width: ATYAR_ROUND.w,
    height: ATYAR_ROUND.h,
    paddingHorizontal: 3,
    borderRadius: scap(ATYAR_ROUND.h),
  },
  pressed: {opacity: 0.7},
  label: {flexShrink: 1, color: S.text, fontSize: SFONT.body, lineHeight: 18, fontWeight: '800'},
})
