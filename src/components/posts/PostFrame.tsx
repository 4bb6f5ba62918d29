import {type ReactNode, useState} from 'react'
import {
  type GestureResponderEvent,
  Pressable,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {groundPress, patientPress} from '@/platform/presses'
import {createTileHolder, RowTile, type Tile} from '@/state/posts/handoffs/tiles'

/** The picture's edge. */
export const AVATAR = 42

/** The room around a row's controls. */
export const CONTROLS = [a.pt_sm, a.pb_sm]

const LINE = 2
const MIDDLE = (AVATAR - LINE) / 2
const ABOVE = a.pt_md.paddingTop

interface Props {
  avatar: ReactNode
  /** Why the post is here, over its author. */
  reason?: ReactNode
  /** Lines that join the picture to the post above and to the one below. */
  lineAbove?: boolean
  lineBelow?: boolean
  hideTopBorder?: boolean
  /** Gets the row's own picture too, as `useOpenPost` takes it. */
  onPress: (event: GestureResponderEvent, picture?: Tile) => void
  style?: StyleProp<ViewStyle>
  testID?: string
  children: ReactNode
}

/** A post as a row: its author's picture, and everything else beside it. */
export function PostFrame({
  avatar,
  reason,
  lineAbove,
  lineBelow,
  hideTopBorder,
  onPress,
  style,
  testID,
  children,
}: Props) {
  const {atoms} = useTheme()
  const reading = useReading()
  const [tile] = useState(createTileHolder)
  const row = reading.row
  const line = [a.mb_xs, atoms.bg_contrast_100, {width: LINE}]
  return (
    <Pressable
      testID={testID}
      {...groundPress}
      {...patientPress}
      onPress={event => onPress(event, tile.current())}
      style={({pressed}) => [
        a.px_lg,
        !lineAbove && {paddingTop: ABOVE},
        !hideTopBorder && [a.border_t, atoms.border_contrast_low],
        pressed && atoms.bg_contrast_25,
        style,
      ]}
    >
      {lineAbove && (
        <View style={[row, {height: ABOVE}]}>
          <View style={[line, reading.marginStart(MIDDLE)]} />
        </View>
      )}
      {reason}
      <View style={[row, a.gap_md]}>
        <View style={{width: AVATAR}}>
          {avatar}
          {lineBelow && <View style={[line, a.self_center, a.flex_1, a.mt_xs, a.mb_0]} />}
        </View>
        <View style={[a.flex_1, {minWidth: 0}]}>
          <RowTile value={tile}>{children}</RowTile>
        </View>
      </View>
    </Pressable>
  )
}
