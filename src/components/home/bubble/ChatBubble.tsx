/*
 * Draws the door to the conversations, the count at its edge and, for a moment, a pill beside it
 * that widens to say who waits. The hook decides when there is a peek, and only then is the pill
 * mounted. The hidden measure inside the pill reports the text width through `onMeasured`, which
 * sets `peekWide` and starts `peekOpen`. The pill, its pieces and the count read these shared
 * values, so the motion itself needs no new render.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {afterFrame} from '@/base/after-frame'
import {GLASS_LIFT} from '@/components/glass/tokens'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {readingOf} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {peekOpen, peekWide} from '@/state/home/waiting-chats'
import {openInboxAtChats} from '@/state/messages/inbox-island/at-chats'
import {TOP_DOOR, TOP_EDGE} from '@/state/stories/stories-flight/tray-metrics'
import {Door, type Position} from '../Door'
import {PEEK_FACE, PeekCount, PeekFace, PeekMeasure, PeekWords} from './PeekPieces'
import {PEEK_LEAD, useBubblePeek} from './useBubblePeek'

interface Props {
  position: Position
  /** Nothing else is going on in the header. */
  isFree: boolean
  isRTL: boolean
}

/** The way to the conversations. When somebody waits it opens once, for a moment, and says who. */
export function ChatBubble({position, isFree, isRTL}: Props) {
  const {t} = useLingui()
  const {name: theme, atoms} = useTheme()
  const window = useWindowDimensions()
  // A window wider than 480 counts as 480. Off come both edges, the door with its gap of 4
  // (`BESIDE`), one more door's width and 8, which leaves room for a door at the row's other end.
  const maxWide = Math.min(window.width, 480) - 2 * TOP_EDGE - TOP_DOOR - BESIDE - 8
  const {peek, total, isMore, onMeasured} = useBubblePeek({isFree, maxWide})
  const reading = readingOf(isRTL)
  return (
    <>
      {peek && (
        <Pill
          style={[
            styles.pill,
            // The rooms' names lie below it for a moment: who presses there means them.
            a.pointer_events_none,
            reading.atEnd(BESIDE),
            reading.row,
            theme === 'light' ? GLASS_LIFT.light : GLASS_LIFT.dark,
            theme === 'light' ? atoms.bg : atoms.bg_contrast_50,
          ]}
        >
          <View style={[styles.face, reading.marginStart(FACE_SIDE), reading.alignStart]}>
            <PeekFace avatar={peek.avatar} name={peek.who} />
          </View>
          <PeekWords peek={peek} ink={atoms.text.color} isRTL={isRTL} />
          <PeekMeasure peek={peek} onWidth={onMeasured} />
        </Pill>
      )}
      <Door
        testID="homeHeaderChats"
        position={position}
        label={t`Messages`}
        hint={
          isMore
            ? t`More than ${total} are waiting for you`
            : total > 0
              ? t`${plural(total, {one: '# is waiting for you', other: '# are waiting for you'})}`
              : ''
        }
        onPress={() => afterFrame(openInboxAtChats)}
        icon={color => <Message width={26} fill={color as string} />}
      />
      <PeekCount
        total={total}
        isMore={isMore}
        isFree={isFree}
        position={position}
        circle={TOP_DOOR}
        side={reading.either('left', 'right')}
      />
    </>
  )
}

/** The open bubble. Apart, because it seldom is. */
function Pill({style, children}: {style: StyleProp<ViewStyle>; children: ReactNode}) {
  // It fades in three times as fast as it widens: at `peekOpen` 0.2 it is 0.6 opaque, and from a
  // third on fully. The width starts at one door and ends at `peekWide`, which has to be set
  // before `peekOpen` moves.
  const opening = useAnimatedStyle(() => ({
    opacity: Math.min(1, 3 * peekOpen.get()),
    width: TOP_DOOR + peekOpen.get() * (peekWide.get() - TOP_DOOR),
  }))
  return (
    <Animated.View testID="chatPeek" style={[style, opening]}>
      {children}
    </Animated.View>
  )
}

/** From the row's end to the open bubble: the door keeps its place. */
const BESIDE = TOP_DOOR + 4
/**
 * Centres the face in a circle as wide as a door. The face's box is `PEEK_LEAD` less this margin,
 * so both together take exactly the lead that the hook adds to the measured text.
 */
const FACE_SIDE = (TOP_DOOR - PEEK_FACE) / 2
const styles = StyleSheet.create({
  pill: {
    position: 'absolute',
    top: 0,
    height: TOP_DOOR,
    borderRadius: TOP_DOOR / 2,
    alignItems: 'center',
  },
  face: {width: PEEK_LEAD - FACE_SIDE},
})
