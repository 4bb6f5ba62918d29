import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import {ChosenMark} from '@/components/controls/ChosenMark'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LinkableItem, Links} from '@/lib/composer/listing/listing'
import {writePrice} from '@/lib/currency/currency'
import {useCatchesTapOnLeaving} from '@/state/shell/layers'

function Picture({uri, side}: {uri?: string; side: number}) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        a.align_center,
        a.justify_center,
        a.overflow_hidden,
        a.curve_continuous,
        atoms.bg_contrast_100,
        {width: side, height: side, borderRadius: 10},
      ]}
    >
      {uri ? (
        <Image
          accessibilityIgnoresInvertColors
          source={uri}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <Bag size="md" fill={atoms.text_contrast_low.color} />
      )}
    </View>
  )
}

interface RowProps {
  item: LinkableItem
  isLinked: boolean
  disabled: boolean
  onPress: (item: LinkableItem) => void
}

/** One thing that can be picked. */
export function LinkRow({item, isLinked, disabled, onPress}: RowProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {title, kind, isOwn, price, currency} = item
  const about = [
    price === null ? t`Price on request` : price ? writePrice(price, currency) : t`Free`,
    kind === 'service' && t({message: 'Service', context: 'Kind of thing on sale'}),
    !isOwn && t`Another shop`,
  ]
  const line = about.filter(Boolean).join(' · ')
  return (
    <Pressable
      role="checkbox"
      aria-checked={isLinked}
      accessibilityLabel={reading.listed([title, line])}
      disabled={disabled}
      onPress={() => onPress(item)}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        a.gap_md,
        a.py_md,
        {opacity: disabled ? 0.4 : pressed ? 0.6 : 1},
      ]}
    >
      <Picture uri={item.picture} side={44} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_medium]}>
          {title}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
          {line}
        </Text>
      </View>
      <ChosenMark isChosen={isLinked} />
    </Pressable>
  )
}

interface ThingsProps {
  link: Links
  onPress: (item: LinkableItem) => void
}

/** What is picked, also when the search has moved on. */
export function LinkedThings({link, onPress}: ThingsProps) {
  const reading = useReading()
  const items = link.service ? [link.service] : link.products
  if (!items.length) return null
  return (
    <View style={[reading.row, a.gap_sm]}>
      {items.map(item => (
        <LinkedThing key={item.id} item={item} onPress={() => onPress(item)} />
      ))}
    </View>
  )
}

function LinkedThing({item, onPress}: {item: LinkableItem; onPress: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {title, picture} = item
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`Remove “${title}”`}
      onPressIn={useCatchesTapOnLeaving()}
      onPress={onPress}
      style={({pressed}) => pressed && {opacity: 0.6}}
    >
      <Picture uri={picture} side={52} />
      <View
        style={[
          a.absolute,
          a.align_center,
          a.justify_center,
          a.rounded_full,
          atoms.bg,
          reading.atEnd(-5),
          {top: -5, width: 20, height: 20},
        ]}
      >
        <Cross width={10} fill={atoms.text.color} />
      </View>
    </Pressable>
  )
}
