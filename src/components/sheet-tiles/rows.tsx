import {Image} from 'expo-image'
import {Children, Fragment, isValidElement, type ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {PRESSED} from './Tile'
import {useSheetTones} from './tones'

interface PillProps {
  testID?: string
  icon: IconComponent
  label: string
  hint?: string
  onPress: () => void
}

/** The way on to a further page. No page of the app has one by now. */
export function SheetPill({testID, icon: Icon, label, hint, onPress}: PillProps) {
  const {fill, accent} = useSheetTones()
  const reading = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      {...press(onPress)}
      style={({pressed}) => [styles.pill, reading.row, {backgroundColor: fill}, pressed && PRESSED]}
    >
      <Icon size="md" style={{color: accent}} />
      <Text numberOfLines={1} style={[a.flex_1, a.text_md, a.font_semi_bold, {color: accent}]}>
        {label}
      </Text>
      <Chevron size="xs" style={[{color: accent}, reading.mirror]} />
    </Pressable>
  )
}

interface Chip {
  key: string
  label: string
  count: number
  hint?: string
  onPress: () => void
}

export function SheetChips({chips}: {chips: readonly Chip[]}) {
  const {listed} = useReading()
  const {fill, ink, muted} = useSheetTones()
  const row = useRow()
  const press = useIslandPress()
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {chips.map(({key, label, count, hint, onPress}) => (
        <Pressable
          key={key}
          role="button"
          accessibilityLabel={listed([label, count])}
          accessibilityHint={hint}
          hitSlop={{top: 4, bottom: 4}}
          {...press(onPress)}
          style={({pressed}) => [styles.chip, row, {backgroundColor: fill}, pressed && PRESSED]}
        >
          <Text style={[a.text_sm, a.font_semi_bold, {color: ink}]}>{label}</Text>
          {count !== 0 && (
            <Text style={[a.text_sm, a.font_semi_bold, a.tabular, {color: muted}]}>{count}</Text>
          )}
        </Pressable>
      ))}
    </View>
  )
}

/** Rows on one card, a line between each two; nothing at all without rows. */
export function SheetGroup({title, children}: {title?: string; children?: ReactNode}) {
  const {fill, line, muted} = useSheetTones()
  const rows = Children.toArray(children)
  if (rows.length === 0) return null
  return (
    <View style={a.gap_sm}>
      {!!title && (
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          style={[a.text_sm, a.font_semi_bold, a.px_xs, {color: muted}]}
        >
          {title}
        </Text>
      )}
      <View style={[styles.card, {backgroundColor: fill}]}>
        {rows.map((row, index) => (
          <Fragment key={isValidElement(row) ? row.key : index}>
            {index > 0 && <View style={[styles.line, {backgroundColor: line}]} />}
            {row}
          </Fragment>
        ))}
      </View>
    </View>
  )
}

interface ItemProps {
  picture?: string | null
  label: string
  price?: string
  /** Of the item's status. */
  tone?: string
  hint?: string
  onPress: () => void
}

export function ItemRow({picture, label, price, tone, hint, onPress}: ItemProps) {
  const {listed} = useReading()
  const tones = useSheetTones()
  const row = useRow()
  const press = useIslandPress()
  return (
    <Pressable
      role="button"
      accessibilityLabel={listed([label, price])}
      accessibilityHint={hint}
      {...press(onPress)}
      style={({pressed}) => [styles.item, row, pressed && PRESSED]}
    >
      <View style={[styles.thumb, {backgroundColor: tones.line}]}>
        {!!picture && (
          <Image
            accessibilityIgnoresInvertColors
            source={picture}
            contentFit="cover"
            style={a.flex_1}
          />
        )}
      </View>
      <Text
        emoji
        numberOfLines={1}
        style={[a.flex_1, a.text_md, a.font_medium, {color: tones.ink}]}
      >
        {label}
      </Text>
      {!!price && (
        <Text numberOfLines={1} style={[a.text_md, a.tabular, {color: tones.muted}]}>
          {price}
        </Text>
      )}
      {tone && <View style={[styles.dot, {backgroundColor: tones.tone(tone)}]} />}
    </Pressable>
  )
}

/** What a page of groups and tiles stands in. */
export const SheetBody = ({children}: {children?: ReactNode}) => (
  <View style={[a.px_lg, a.py_md, a.gap_xl]}>{children}</View>
)

const styles = StyleSheet.create({
  pill: {
    minHeight: 48,
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderCurve: 'continuous',
  },
  mirrored: {transform: [{scaleX: -1}]},
  chip: {minHeight: 36, alignItems: 'center', gap: 6, paddingHorizontal: 12, borderRadius: 10},
  card: {borderRadius: 18, borderCurve: 'continuous', overflow: 'hidden'},
  line: {height: StyleSheet.hairlineWidth, marginHorizontal: 14},
  item: {minHeight: 60, alignItems: 'center', gap: 12, paddingHorizontal: 14, paddingVertical: 8},
  thumb: {width: 44, height: 44, borderRadius: 10, overflow: 'hidden'},
  dot: {width: 8, height: 8, borderRadius: 4},
})
