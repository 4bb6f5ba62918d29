import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {SubtleHover} from '@/components/Link/SubtleHover'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {LINEAR_AVI_WIDTH, OUTER_SPACE, REPLY_LINE_WIDTH} from '@/components/posts/thread/layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ThreadPostItem} from '@/state/posts/queries/thread/types'

export interface RowOverrides {
  /** The row is the list's first and needs no border. */
  topBorder?: boolean
  /** The reader has asked for the replies that are kept apart. */
  moderation?: boolean
}

interface OuterProps {
  item: Pick<ThreadPostItem, 'ui'>
  overrides?: RowOverrides
  children: ReactNode
}

/** The frame of a row. A row that a line ties to its neighbour stands close to it. */
export function ThreadItemPostOuterWrapper({item: {ui}, overrides, children}: OuterProps) {
  const {border_contrast_low} = useTheme().atoms
  const hasBorder = !ui.showParentReplyLine && overrides?.topBorder !== true
  const isLast = !ui.showChildReplyLine && !ui.precedesChildReadMore
  return (
    <View
      style={[
        {paddingHorizontal: OUTER_SPACE},
        hasBorder && [a.border_t, border_contrast_low],
        isLast && {paddingBottom: OUTER_SPACE / 2},
      ]}
    >
      {children}
    </View>
  )
}

/** A piece of the line that joins a reply to the post that it answers. */
export function ReplyLine({style}: {style?: StyleProp<ViewStyle>}) {
  const {borderColor} = useTheme().atoms.border_contrast_low
  return (
    <View
      style={[
        a.self_center,
        a.flex_1,
        {width: REPLY_LINE_WIDTH, backgroundColor: borderColor},
        style,
      ]}
    />
  )
}

export function ThreadItemPostParentReplyLine({item: {ui}}: {item: Pick<ThreadPostItem, 'ui'>}) {
  return (
    <View style={[useRow(), {height: 12}]}>
      <View style={{width: LINEAR_AVI_WIDTH}}>
        {ui.showParentReplyLine && <ReplyLine style={a.mb_xs} />}
      </View>
    </View>
  )
}

/** What stands where a post was deleted. */
export function DeletedPost() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <View style={[reading.row, a.align_center, a.rounded_md, a.py_md, atoms.bg_contrast_25]}>
      <View style={[a.align_center, {width: LINEAR_AVI_WIDTH}]}>
        <Trash size="md" fill={atoms.text_contrast_low.color} />
      </View>
      <Text
        style={[
          a.flex_1,
          a.text_md,
          a.font_semi_bold,
          atoms.text_contrast_medium,
          reading.textStart,
        ]}
      >
        {t`This post was deleted`}
      </Text>
    </View>
  )
}

/** For pages with a pointer; a phone's rows go without one more view. */
export function SubtleHoverWrapper({children}: {children: ReactNode}) {
  const {state, onIn, onOut} = useInteractionState()
  return (
    <View onPointerEnter={onIn} onPointerLeave={onOut} style={{cursor: 'pointer'}}>
      <SubtleHover hover={state} native />
      {children}
    </View>
  )
}
