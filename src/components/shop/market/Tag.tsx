import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useRow} from '@/components/kit/row'
import {Text, type Props as TextProps} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {ThingTag} from '@/lib/shop/market/things'

/** The parts of a tag's text, in the order in which they are read. */
function useParts(tag: ThingTag) {
  const {t} = useLingui()
  switch (tag.kind) {
    case 'price':
      return {
        main: money(tag.amount, tag.currency),
        struck: tag.strike ? money(tag.strike, tag.currency) : undefined,
      }
    case 'from':
      return {
        before: t({message: 'from', context: 'Stands before a price: "from MAD 200"'}),
        main: money(tag.amount, tag.currency),
      }
    case 'night':
      return {
        main: money(tag.amount, tag.currency),
        after: t({message: 'a night', context: 'Stands after a price: "MAD 200 a night"'}),
      }
    case 'minutes': {
      const {minutes} = tag
      return {
        main: t({
          message: plural(minutes, {one: '# min', other: '# min'}),
          comment:
            'Until the food is there. Stands where others have a price: must not read as one',
        }),
      }
    }
    case 'word':
      return {
        main: {
          soldOut: t`Sold out`,
          closed: t({message: 'Closed', context: 'A kitchen that takes no orders now'}),
          onRequest: t`On request`,
          free: t`Free`,
        }[tag.word],
      }
  }
}

interface Props {
  tag: ThingTag
  isLarge?: boolean
  style?: StyleProp<ViewStyle>
}

/** The price tag that hangs on a thing. */
export function Tag({tag, isLarge = false, style}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {before, main, after, struck: former}: Record<string, string | undefined> = useParts(tag)
  const small = [styles.small, a.flex_shrink, a.tabular, atoms.text_contrast_medium]
  return (
    <View
      style={[
        useRow(),
        styles.tag,
        atoms.bg,
        atoms.shadow_sm,
        isLarge ? styles.large : styles.normal,
        style,
      ]}
    >
      <View style={[styles.hole, atoms.bg_contrast_200]} />
      {before && <Around style={small}>{before}</Around>}
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={1.2}
        style={[
          a.font_bold,
          a.tabular,
          a.flex_shrink_0,
          {fontSize: isLarge ? 17 : 13},
          tag.kind === 'word' && atoms.text_contrast_medium,
        ]}
      >
        {main}
      </Text>
      {after && <Around style={small}>{after}</Around>}
      {former && (
        <Around
          accessibilityLabel={t`instead of ${former}`}
          style={[small, {textDecorationLine: 'line-through'}]}
        >
          {former}
        </Around>
      )}
    </View>
  )
}

/** Gives way to the price. */
const Around = (props: TextProps) => (
  <Text numberOfLines={1} maxFontSizeMultiplier={1.2} {...props} />
)

const styles = StyleSheet.create({
  tag: {alignItems: 'center'},
  normal: {height: 26, borderRadius: 7, paddingHorizontal: 8, gap: 5},
  large: {height: 34, borderRadius: 9, paddingHorizontal: 11, gap: 7},
  hole: {width: 5, height: 5, borderRadius: 3},
  small: {fontSize: 11},
})
