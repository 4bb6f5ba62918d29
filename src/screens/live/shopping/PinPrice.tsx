import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {Zap_Stroke2_Corner0_Rounded as Zap} from '@/components/icons/Zap'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {LivePin} from '@/lib/live/api/live-shopping'
import {soonText} from '@/lib/strings/dates'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useFlashCountdown, useIsFlashSale} from './useFlashCountdown'

interface Props {
  pin: LivePin
  product: CommerceProduct
  color: string
  quiet: string
  /** Of what a flash sale is marked with. */
  flash: string
}

const LINE = 20

const usualOf = ({price, compareAtPrice}: CommerceProduct) => Math.max(price, compareAtPrice ?? 0)

/**
 * The price as a button around it is read out: with the hour at which a lower one ends, since the time that is left
 * would be read anew each second.
 */
export function useSpokenPrice(pin: LivePin, product: CommerceProduct | undefined) {
  const {t, i18n} = useLingui()
  const {listed} = useReading()
  const isActive = useIsFlashSale(pin.flashEndsAt)
  if (!product) return
  const {currency} = product
  const former = writePrice(usualOf(product), currency)
  const time = isActive && pin.flashEndsAt && soonText(i18n, pin.flashEndsAt)
  return {
    text: listed([
      writePrice(pin.price, currency),
      usualOf(product) > pin.price && t`instead of ${former}`,
      time && t`until ${time}`,
    ]),
  }
}

/** What a pinned thing costs now, what it costs otherwise, and how long the lower price holds. */
export function PinPrice({pin, product, color, quiet, flash}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {fontScale} = useWindowDimensions()
  const {remaining, isActive} = useFlashCountdown(pin.flashEndsAt)
  const {currency} = product
  const usual = usualOf(product)
  const former = writePrice(usual, currency)
  const text = [a.text_sm, a.tabular, a.leading_snug]
  return (
    <View style={[row, a.align_center, a.flex_wrap, styles.line, {height: LINE * fontScale}]}>
      <Text numberOfLines={1} adjustsFontSizeToFit style={[text, a.font_bold, {color}]}>
        {writePrice(pin.price, currency)}
      </Text>
      {isActive && (
        <View style={[row, a.align_center, {gap: 2}]}>
          <Zap width={14} fill={flash} />
          <Text testID="flashLeft" style={[text, a.font_bold, {color: flash}]}>
            {remaining}
          </Text>
        </View>
      )}
      {usual > pin.price && (
        <Text
          accessibilityLabel={t`instead of ${former}`}
          numberOfLines={1}
          style={[text, styles.struck, {color: quiet}]}
        >
          {former}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  // Where there is no room for it, the usual price falls to a second line, which nobody sees.
  line: {columnGap: 8, overflow: 'hidden'},
  struck: {textDecorationLine: 'line-through'},
})
