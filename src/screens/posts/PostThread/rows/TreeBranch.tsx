import type {ReactNode} from 'react'
import {View, type ViewStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {
  OUTER_SPACE,
  REPLY_LINE_WIDTH,
  TREE_AVI_WIDTH,
  TREE_INDENT,
} from '@/components/posts/thread/layout'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /** 1 for a direct reply. */
  depth: number
  /** Columns in which no line passes any more. */
  skipped?: ReadonlySet<number>
  isLastChild?: boolean
  hasChildren?: boolean
  hasBorder?: boolean
  /** The avatar, or whatever the branch ends in. */
  head: ReactNode
  children: ReactNode
}

const STEP = TREE_AVI_WIDTH / 2 + TREE_INDENT
const TOP = 10
const BEND = 10

/** From the side where reading starts to the line under the avatars of a depth. */
const lineOf = (depth: number) =>
  OUTER_SPACE + (depth - 1) * STEP + (TREE_AVI_WIDTH - REPLY_LINE_WIDTH) / 2

/** A row of the tree, and the lines that lead to it and past it. */
export function TreeBranch({
  depth,
  skipped,
  isLastChild = false,
  hasChildren = false,
  hasBorder = false,
  head,
  children,
}: Props) {
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const color = palette.contrast_100
  const at = (x: number): ViewStyle => ({position: 'absolute', ...reading.atStart(x)})
  const line = (column: number, place: ViewStyle) => (
    <View
      key={column}
      style={[at(lineOf(column)), {width: REPLY_LINE_WIDTH, backgroundColor: color}, place]}
    />
  )
  const passing = Array.from({length: Math.max(0, depth - 2)}, (_, index) => index + 1)
  const middle = TOP + TREE_AVI_WIDTH / 2
  const side = reading.borderStart(REPLY_LINE_WIDTH)
  const corner = reading.either({borderBottomLeftRadius: BEND}, {borderBottomRightRadius: BEND})
  return (
    <View
      style={[
        {paddingTop: TOP, paddingBottom: 2, paddingHorizontal: OUTER_SPACE},
        hasBorder && [a.border_t, atoms.border_contrast_low],
      ]}
    >
      {passing.map(column => !skipped?.has(column) && line(column, {top: 0, bottom: 0}))}
      {depth > 1 && (
        <>
          <View
            style={[
              at(lineOf(depth - 1)),
              side,
              corner,
              {
                top: 0,
                height: middle,
                width: TREE_INDENT - 3,
                borderColor: color,
                borderBottomWidth: REPLY_LINE_WIDTH,
              },
            ]}
          />
          {!isLastChild && line(depth - 1, {top: 0, bottom: 0})}
        </>
      )}
      {hasChildren && line(depth, {top: TOP + TREE_AVI_WIDTH + 4, bottom: 0})}
      <View style={[reading.row, a.gap_sm, reading.marginStart((depth - 1) * STEP)]}>
        <View style={{width: TREE_AVI_WIDTH}}>{head}</View>
        <View style={[a.flex_1, {minWidth: 0}]}>{children}</View>
      </View>
    </View>
  )
}
