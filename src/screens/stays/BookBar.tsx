import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeInDown, FadeOutDown, useAnimatedStyle} from 'react-native-reanimated'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {usePayWords, useTermsOf} from '@/components/bookings/service/deposit'
import {PayNote} from '@/components/bookings/service/PayNote'
import {ChevronBottom_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronBottom'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {spinePillSurface} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsDark, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import {countNights, type Nights, nightsWord, sumOfNights} from '@/lib/stays/nights'
import type {Stay} from '@/lib/stays/stay'
import {useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {NightsSheet} from './NightsSheet'

interface Props {
  stay: Stay
  nights: Nights | undefined
  busy: boolean
  trouble: string | undefined
  /** It is paid for already: only the booking is missing. */
  isPaid: boolean
  onPickNights: (nights: Nights) => void
  onBook: () => void
  onDrop: () => void
}

const GAP = 8

/** Stands over the app's bar as long as a room is chosen: its nights, its price, and the way to have it. */
export function BookBar({
  stay,
  nights,
  busy,
  trouble,
  isPaid,
  onPickNights,
  onBook,
  onDrop,
}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {listed, row} = useReading()
  const room = useRoomForWords()
  const isDark = useIsDark()
  const [isPicking, setPicking] = useState(false)
  const {footerHeight, cartStripHeight} = useShellLayout()
  const place = useAnimatedStyle(() => ({bottom: footerHeight.get() + cartStripHeight.get() + GAP}))
  const words = isPaid ? t`Finish the booking` : t({message: 'Book', context: 'To reserve a time'})
  const terms = useTermsOf(stay)
  const pay = usePayWords()(terms, isPaid ? 0 : sumOfNights(stay, nights))
  return (
    <Animated.View
      testID="stayBookBar"
      entering={FadeInDown.duration(200)}
      exiting={FadeOutDown.duration(160)}
      style={[styles.place, place]}
    >
      <View
        style={[spinePillSurface(!isDark), styles.bar, isDark ? atoms.bg_contrast_25 : atoms.bg]}
      >
        <View style={[row, a.align_center, a.gap_sm]}>
          <Text emoji numberOfLines={1} style={[a.flex_1, a.text_md, a.font_bold, a.leading_snug]}>
            {stay.title}
          </Text>
          {!busy && !isPaid && (
            <Pressable
              role="button"
              accessibilityLabel={t`Choose another room`}
              hitSlop={14}
              onPress={onDrop}
              style={({pressed}) => pressed && {opacity: 0.5}}
            >
              <Cross size="sm" fill={atoms.text_contrast_medium.color} />
            </Pressable>
          )}
        </View>
        <View style={[row, a.align_center, a.gap_md, room?.row]}>
          <Span
            stay={stay}
            nights={nights}
            disabled={busy || isPaid}
            onPress={() => setPicking(true)}
          />
          <Button
            label={listed([words, pay])}
            color="primary"
            size="large"
            disabled={busy}
            onPress={onBook}
            style={room && a.flex_grow}
          >
            {busy && <ButtonIcon icon={Loader} />}
            <ButtonText>{pay ?? words}</ButtonText>
          </Button>
        </View>
        {trouble ? (
          <Text
            accessibilityLiveRegion="polite"
            style={[
              a.text_sm,
              a.leading_snug,
              isPaid ? atoms.text_contrast_high : {color: palette.negative_600},
            ]}
          >
            {trouble}
          </Text>
        ) : (
          <PayNote paymentMode={terms.paymentMode} />
        )}
      </View>
      <NightsSheet
        open={isPicking}
        stay={stay}
        nights={nights}
        onClose={() => setPicking(false)}
        onPick={chosen => {
          setPicking(false)
          onPickNights(chosen)
        }}
      />
    </Animated.View>
  )
}

interface SpanProps {
  stay: Stay
  nights: Nights | undefined
  disabled: boolean
  onPress: () => void
}

/** The nights, which a press changes, and what they cost. */
function Span({stay, nights, disabled, onPress}: SpanProps) {
  const {price, currency} = stay
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  const room = useRoomForWords()
  const count = nights ? countNights(nights) : 0
  const days = nights
    ? nightsWord(message => i18n._(message), i18n.locale, nights)
    : t`Choose your nights`
  const each = money(price ?? 0, currency)
  const total = money(sumOfNights(stay, nights), currency)
  const sum =
    count > 1
      ? t`${plural(count, {one: '# night', other: '# nights'})} × ${each} = ${total}`
      : t`${plural(count, {one: '# night', other: '# nights'})}, ${total}`
  return (
    <Pressable
      testID="stayNights"
      role="button"
      accessibilityHint={t`Opens the calendar`}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        a.flex_1,
        a.gap_2xs,
        styles.span,
        room?.words,
        pressed && {opacity: 0.6},
      ]}
    >
      <View style={[row, a.align_center, a.gap_xs]}>
        <Text
          style={[
            a.flex_shrink,
            a.text_md,
            a.font_semi_bold,
            a.leading_snug,
            a.tabular,
            {color: palette.primary_600},
          ]}
        >
          {days}
        </Text>
        {!disabled && <Chevron size="xs" fill={palette.primary_600} />}
      </View>
      {!!price && count > 0 && (
        <Text style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}>
          {sum}
        </Text>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', left: 0, right: 0},
  bar: {paddingHorizontal: 16, paddingVertical: 14, gap: 8},
  span: {minHeight: 44, justifyContent: 'center'},
})
