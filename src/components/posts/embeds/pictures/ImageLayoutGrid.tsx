/*
 * Lays out two, three or four pictures of a post as one rounded block with gaps between them. The
 * outer component picks the gap and clips the block; the inner one chooses a layout by the number
 * of pictures and squares the corners that face a neighbour, so that the block looks like a single
 * picture. Images and frames are matched by index, and the same index goes back through onPress.
 */
import type {RefObject} from 'react'
import {type HostInstance, type StyleProp, View, type ViewStyle} from 'react-native'
import type {ImageView} from '@/atproto/lexicon/embed'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useBreakpoints} from '@/components/theme'
import {PostEmbedViewContext, type QuoteEmbedViewContext} from '../context'
import {type Corner, noCorners} from './corners'
import {Picture} from './Picture'

interface InnerProps {
  images: ImageView[]
  frames: RefObject<HostInstance | null>[]
  onPress: (index: number) => void
  onPressIn?: () => void
}

interface Props extends InnerProps {
  style?: StyleProp<ViewStyle>
  viewContext?: PostEmbedViewContext | QuoteEmbedViewContext
}

/** Two to four pictures as one. */
export function ImageLayoutGrid({style, viewContext, ...grid}: Props) {
  const {gtMobile} = useBreakpoints()
  const isSmall = viewContext === PostEmbedViewContext.FeedEmbedRecordWithMedia && !gtMobile
  const {gap} = isSmall ? a.gap_2xs : a.gap_xs
  return (
    <View style={style}>
      <View style={[a.rounded_lg, a.overflow_hidden, {gap}]}>
        <Grid {...grid} gap={gap} />
      </View>
    </View>
  )
}

const LEFT: Corner[] = ['topLeft', 'bottomLeft']
const RIGHT: Corner[] = ['topRight', 'bottomRight']
/**
 * All corners except one: but('topLeft') leaves bottomLeft, topRight and bottomRight, the inner
 * corners of the first of four pictures.
 */
const but = (corner: Corner) => [...LEFT, ...RIGHT].filter(other => other !== corner)

/** For each number of pictures, which corners of each are inner ones, in a left-to-right layout. */
const INNER: Record<number, Corner[][]> = {
  2: [RIGHT, LEFT],
  3: [RIGHT, but('topRight'), but('bottomRight')],
  4: [but('topLeft'), but('topRight'), but('bottomLeft'), but('bottomRight')],
}

/**
 * Swaps the sides and keeps top and bottom, so topLeft becomes topRight. When the row runs from
 * right to left, the first of two pictures has its neighbour on the left and must be squared
 * there.
 */
const mirror = (corner: Corner) =>
  (corner.endsWith('Left')
    ? corner.replace('Left', 'Right')
    : corner.replace('Right', 'Left')) as Corner

function Grid({images, frames, onPress, onPressIn, gap}: InnerProps & {gap: number}) {
  const reading = useReading()
  const row = [reading.row, a.flex_1, {gap}]
  const cell = (index: number) => {
    // A number of pictures that has no entry in the table squares nothing.
    const inner = INNER[images.length]?.[index] ?? []
    return (
      <Picture
        key={index}
        image={images[index]}
        corners={noCorners(reading.either(inner, inner.map(mirror)))}
        frame={frames[index]}
        onPress={() => onPress(index)}
        onPressIn={onPressIn}
      />
    )
  }
  switch (images.length) {
    // At 2 to 1, two equal cells come out almost square: a row 300 wide is 150 tall.
    case 2:
      return (
        <View style={[a.flex_row, {aspectRatio: 2}]}>
          <View style={row}>{[0, 1].map(cell)}</View>
        </View>
      )
    // The first picture takes one half at full height, and the other two share the second half one
    // above the other.
    case 3:
      return (
        <View style={[a.flex_row, {aspectRatio: 2}]}>
          <View style={row}>
            {cell(0)}
            <View style={[a.flex_1, {gap}]}>{[1, 2].map(cell)}</View>
          </View>
        </View>
      )
    // Two rows of two. The cells read images 0 to 3 without a look at the length, so a single
    // picture must not get here.
    default:
      return (
        <View style={{aspectRatio: 3 / 2, gap}}>
          <View style={row}>{[0, 1].map(cell)}</View>
          <View style={row}>{[2, 3].map(cell)}</View>
        </View>
      )
  }
}
