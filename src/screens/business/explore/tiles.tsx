import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import type {SheetIcon} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/**
 * The tile width and the number of loading tiles both follow from this, so a change here carries
 * through to both.
 */
const COLUMNS = 2
/**
 * Used for the tile width and for the grid's gap alike; were the two to differ, a row could become
 * too wide and wrap early.
 */
const GAP = 4
/** How much higher a tile is than wide. */
const ASPECT = 1.1

export interface TileSize {
  w: number
  h: number
}

export function useTileSize(): TileSize {
  const {width} = useWindowDimensions()
  // Rounding down keeps a row within the window: at a width of 375, (375 - 4) / 2 is 185.5 and
  // becomes 185, so two tiles and the gap take 374. Rounded up they would take 376, and the second
  // tile would wrap. The height is then 185 * 1.1 = 203.5, rounded to 204.
  const w = Math.floor((width - GAP) / COLUMNS)
  return {w, h: Math.round(w * ASPECT)}
}

export function TileGrid({children}: {children?: ReactNode}) {
  const {row} = useReading()
  return <View style={[row, styles.grid]}>{children}</View>
}

/** One row of what is on its way. */
export function TilesLoading({w, h}: TileSize) {
  const {bg_contrast_25} = useTheme().atoms
  return (
    <TileGrid>
      {Array.from({length: COLUMNS}, (_, at) => (
        <View
          key={at}
          testID="tileLoading"
          style={[styles.tile, bg_contrast_25, {width: w, height: h}]}
        />
      ))}
    </TileGrid>
  )
}

interface ListingProps extends TileSize {
  /**
   * Null, undefined and an empty string all count as no photo: the tile then keeps its plain
   * ground and theme colours.
   */
  photo?: string | null
  title: string
  line: string
  /** A word in the corner. */
  chip?: string
  hint: string
  onPress: () => void
  testID?: string
}

/** Something that is offered, with its picture. */
export function ListingTile({w, h, photo, title, line, chip, hint, onPress, testID}: ListingProps) {
  const {atoms} = useTheme()
  const {listed, alignStart, selfStart, textStart} = useReading()
  // White words are meant for the darkened photo only. Without one this stays undefined, which
  // leaves the title its usual colour and lets the line below fall back to the medium contrast
  // colour through ??.
  const onPhoto = photo ? styles.onPhoto : undefined
  // Order makes the layers: the photo and its gradient come first and fill the tile, so the chip
  // and the words are drawn over them. The gradient darkens towards the foot, where the words
  // stand, and lets touches through.
  return (
    <PressableScale
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={listed([title, line, chip])}
      accessibilityHint={hint}
      onPress={onPress}
      style={[styles.tile, atoms.bg_contrast_25, {width: w, height: h}]}
    >
      {!!photo && (
        <>
          <Image
            accessibilityIgnoresInvertColors
            source={photo}
            recyclingKey={photo}
            contentFit="cover"
            transition={160}
            style={[a.absolute, a.inset_0]}
          />
          <LinearGradient
            colors={['rgba(0,0,0,0)', 'rgba(0,0,0,0.62)']}
            style={[a.absolute, a.inset_0, a.pointer_events_none]}
          />
        </>
      )}
      {!!chip && (
        <View style={[styles.chip, selfStart, atoms.bg]}>
          <Text numberOfLines={1} style={[a.text_xs, a.font_semi_bold, a.tabular]}>
            {chip}
          </Text>
        </View>
      )}
      <View style={[a.flex_1, a.justify_end, alignStart, {gap: 2}]}>
        <Text
          emoji
          numberOfLines={2}
          style={[a.text_md, a.font_semi_bold, a.leading_snug, textStart, onPhoto]}
        >
          {title}
        </Text>
        <Text
          emoji
          numberOfLines={1}
          style={[
            a.text_sm,
            a.leading_snug,
            a.tabular,
            textStart,
            onPhoto ?? atoms.text_contrast_medium,
          ]}
        >
          {line}
        </Text>
      </View>
    </PressableScale>
  )
}

interface SectionProps extends TileSize {
  icon: SheetIcon
  label: string
  /**
   * Read out as the accessibility hint as well as shown under the label; when it is missing or
   * empty, no second text is drawn.
   */
  note?: string
  /** It can't wait. */
  urgent?: boolean
  onPress: () => void
  testID?: string
}

/** Something to be done, or a place to go to. */
export function SectionTile({
  w,
  h,
  icon: Icon,
  label,
  note,
  urgent,
  onPress,
  testID,
}: SectionProps) {
  const {atoms, palette} = useTheme()
  const {alignStart, atEnd, selfStart, textStart} = useReading()
  // One colour serves both the icon and the dot, so the two can't drift apart; the dot itself is
  // drawn only when the tile is urgent.
  const color = urgent ? palette.negative_600 : atoms.text.color
  return (
    <PressableScale
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={note}
      onPress={onPress}
      style={[styles.tile, atoms.bg_contrast_25, {width: w, height: h}]}
    >
      {urgent && <View style={[styles.dot, atEnd(14), {backgroundColor: color}]} />}
      <View style={selfStart}>
        <Icon size={26} style={{color}} />
      </View>
      <View style={[a.flex_1, a.justify_end, alignStart, {gap: 4}]}>
        <Text
          emoji
          numberOfLines={2}
          style={[a.text_md, a.font_semi_bold, a.leading_snug, textStart]}
        >
          {label}
        </Text>
        {!!note && (
          <Text
            emoji
            numberOfLines={2}
            style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}
          >
            {note}
          </Text>
        )}
      </View>
    </PressableScale>
  )
}

/**
 * Clipping at the tile's edge is what gives the photo and gradient their round corners, since both
 * fill the tile as squares. The dot's top of 14 equals the tile's padding, which sets it level
 * with the top of the icon.
 */
const styles = StyleSheet.create({
  grid: {flexWrap: 'wrap', gap: GAP},
  tile: {padding: 14, borderRadius: 14, borderCurve: 'continuous', overflow: 'hidden'},
  chip: {maxWidth: '100%', paddingHorizontal: 8, paddingVertical: 4, borderRadius: 8},
  onPhoto: {color: '#FFFFFF'},
  dot: {position: 'absolute', top: 14, width: 8, height: 8, borderRadius: 4},
})
