/*
 * Draws the room names and the line under them from the pager's position, where 0 is the first
 * room and -1 the camera. Words report their frames, which place the line and also tell how far
 * the row must shrink when the story faces come in. Until the pager is followed, words and line
 * are drawn still. A press only calls onPick; the position comes back from outside.
 */
import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated'
import {afterFrame} from '@/base/after-frame'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {extentOf} from '@/components/tab-strip/line'
import {MovingLine, useTabFrames} from '@/components/tab-strip/MovingLine'
import {TabStrip} from '@/components/tab-strip/TabStrip'
import {atoms as a, themes, useTextScale, useTheme} from '@/components/theme'
import {useIsPagerFollowed} from '@/state/home/home-rooms/pager'
import {type HomeRoomKey, homeRoom} from '@/state/home/home-rooms/rooms'
import {watchWeight} from '@/state/home/home-rooms/watch-look'
import {Inked, useWatchInks} from '../AnimIcon'
import type {Position} from '../Door'
import {CLUSTER_W, type FacesFlight} from '../handover'
import {Word} from './Word'

/** The camera lies before the first room. */
export const CAMERA_IDX = -1
const HEIGHT = 44
const FACES_W = CLUSTER_W + 4
/** Between the names: all of them fit on a small phone, too, and there in large letters. */
const gapAt = (width: number, textScale: number) => (width >= 380 ? 20 : textScale > 1 ? 8 : 14)

interface Props {
  rooms: readonly HomeRoomKey[]
  current: HomeRoomKey
  position: Position
  /** The story faces come to stand before the rooms, which then make room for them. */
  faces: FacesFlight
  onPick: (room: HomeRoomKey) => void
}

/** Home's pinned rooms by name, and the line that goes with the pager from one to the next. */
export function RoomTabs({rooms, current, position, faces, onPick}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // A width of 390 gives a gap of 20; a width of 360 gives 14, or 8 once the text scale is above
  // 1.
  const gap = gapAt(useWindowDimensions().width, useTextScale())
  const {at, watchIdx} = position
  const {frames, report} = useTabFrames()
  const count = rooms.length
  // Fades the line out on the way to the camera: 0 at -1, 0.6 at -0.4, and 1 from the first room
  // on.
  const shown = useDerivedValue(() => Math.min(1, Math.max(0, at.get() - CAMERA_IDX)))
  // Called even while the row is still, since a hook can't be skipped; the words just don't get
  // the result then.
  const inks = useWatchInks(at, watchIdx)
  const isStill = !useIsPagerFollowed()
  // The order matters: weight 0 takes the theme's ink, weight 1 the dark theme's.
  const lineInks = [atoms.text.color, themes.dark.atoms.text.color]
  const lineInk = useDerivedValue(() =>
    interpolateColor(watchWeight(at.get(), watchIdx), [0, 1], lineInks),
  )
  const {sign} = useReading()
  const {k: flown, shown: facesShown} = faces
  // Stays 0 until the first layout, which makes `needed` 0 or less and so keeps the division below
  // from running.
  const seat = useSharedValue(0)
  const aside = useAnimatedStyle(() => {
    const needed = Math.min(seat.get(), extentOf(frames.get()))
    // The part of its size at which the row fits beside the faces. Were FACES_W 60 in a seat of
    // 360, a row of 360 would get 300 / 360, about 0.83, while one of 250 would keep its full
    // size.
    const fitting = needed > 0 ? Math.min(1, (seat.get() - FACES_W) / needed) : 1
    // Either factor at 0 leaves the row unmoved and at full size.
    const k = flown.get() * facesShown.get()
    // Scaling goes about the middle and frees half of FACES_W at each end of a full row; the shift
    // by the other half gathers it all on one side. The shift comes first in the list so that it
    // is not scaled too.
    return {
      transform: [{translateX: (sign * k * FACES_W) / 2}, {scale: 1 - (1 - fitting) * k}],
    }
  })
  return (
    <Animated.View onLayout={({nativeEvent}) => seat.set(nativeEvent.layout.width)} style={aside}>
      <TabStrip frames={frames} count={count} at={at} pad={4} gap={gap} height={HEIGHT}>
        {rooms.map((room, index) => {
          // Each key in `rooms` must be known to homeRoom, or reading its label throws.
          const label = t(homeRoom(room)!.label)
          return (
            <Word
              key={room}
              label={label}
              index={index}
              at={at}
              selected={room === current}
              isStill={isStill}
              height={HEIGHT}
              testID={`homeRoom-${room}`}
              onLayout={({nativeEvent}) => report(index, nativeEvent.layout)}
              onPress={() => afterFrame(() => onPick(room))}
            >
              <InkedWord label={label} inks={isStill ? undefined : inks} />
            </Word>
          )
        })}
        <MovingLine
          frames={frames}
          count={count}
          at={at}
          color={lineInk}
          bottom={4}
          shown={shown}
          isStill={isStill}
        />
      </TabStrip>
    </Animated.View>
  )
}

interface InkedProps {
  label: string
  /** Nothing while the pager has yet to move. */
  inks?: ReturnType<typeof useWatchInks>
}

/** In the theme's ink, and in white over the Watch room. */
function InkedWord({label, inks}: InkedProps) {
  const {atoms} = useTheme()
  const word = (ink: {color: string}) => (
    <Text numberOfLines={1} style={[a.text_lg, a.font_bold, {letterSpacing: -0.2}, ink]}>
      {label}
    </Text>
  )
  // One plain text is enough while still; after that the word is drawn twice, alike but for its
  // ink, for Inked to blend.
  if (!inks) return word(atoms.text)
  return (
    <Inked ThemedIcon={word(atoms.text)} WatchIcon={word(themes.dark.atoms.text)} inks={inks} />
  )
}
