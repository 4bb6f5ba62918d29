import type {ReactNode} from 'react'
import {type DimensionValue, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {PostControlsSkeleton} from '@/components/posts/controls/PostControlsSkeleton'
import {LINEAR_AVI_WIDTH, OUTER_SPACE} from '@/components/posts/thread/layout'
import {atoms as a, useBreakpoints, useTheme} from '@/components/theme'

const Circle = ({size}: {size: number}) => (
  <View style={[a.rounded_full, useTheme().atoms.bg_contrast_50, {width: size, height: size}]} />
)

/** A line of text to come: as high as its letters, in the room of its line. */
function Line({width, size = 15}: {width: DimensionValue; size?: number}) {
  const {bg_contrast_50} = useTheme().atoms
  const gap = size * 0.21
  return <View style={[a.rounded_xs, bg_contrast_50, {width, height: size, marginVertical: gap}]} />
}

function Row({children}: {children: ReactNode}) {
  const row = useRow()
  return <View style={[row, a.gap_md]}>{children}</View>
}

const Column = ({children}: {children: ReactNode}) => (
  <View style={[a.flex_1, useReading().alignStart]}>{children}</View>
)

/** `index` is the row's position: every second reply is a short one. */
export function ThreadItemPostSkeleton({index}: {index: number}) {
  return (
    <View style={{paddingHorizontal: OUTER_SPACE, paddingVertical: OUTER_SPACE / 1.5}}>
      <Row>
        <Circle size={LINEAR_AVI_WIDTH} />
        <Column>
          <Line width="45%" size={13} />
          <View style={{height: 4}} />
          <Line width="92%" />
          {index % 2 === 0 && <Line width="64%" />}
          <View style={a.w_full}>
            <PostControlsSkeleton />
          </View>
        </Column>
      </Row>
    </View>
  )
}

export function ThreadItemAnchorSkeleton() {
  return (
    <View style={[a.p_lg, a.gap_md]}>
      <Row>
        <Circle size={LINEAR_AVI_WIDTH} />
        <Column>
          <Line width="50%" />
          <Line width="32%" size={13} />
        </Column>
      </Row>
      <Column>
        <Line width="96%" size={18} />
        <Line width="70%" size={18} />
        <View style={{height: 8}} />
        <Line width="36%" size={13} />
      </Column>
      <PostControlsSkeleton big />
    </View>
  )
}

/** On a phone the prompt stands at the foot of the screen, so its place in the list takes no room. */
export function ThreadItemReplyComposerSkeleton() {
  const {gtMobile} = useBreakpoints()
  const {border_contrast_low} = useTheme().atoms
  const row = useRow()
  if (!gtMobile) return null
  return (
    <View
      style={[row, a.align_center, a.gap_sm, a.px_lg, a.py_md, a.border_t, border_contrast_low]}
    >
      <Circle size={24} />
      <View style={[a.flex_1, {maxWidth: 119}]}>
        <Line width="100%" />
      </View>
    </View>
  )
}
