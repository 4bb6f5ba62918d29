import {useEffect, useState} from 'react'
import {StyleSheet, useWindowDimensions} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {
  Easing,
  measure,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN, scheduleOnUI} from 'react-native-worklets'
import {Layer} from '@/components/layer/Layer'
import {rectBetween} from '@/components/posts/photo-flight/geometry'
import {PanelContext} from '@/components/scroll-body/panel'
import {atoms as a} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {useWholeStay} from '@/state/stays/queries/search'
import {
  closeRoomView,
  type RoomView,
  roomViewGone,
  useRoomView,
  useRoomViewLeaving,
} from '@/state/stays/room-view'
import {usePull} from './pull'
import {Room} from './Room'

const OUT = {duration: 340, easing: Easing.bezier(0.2, 0.9, 0.2, 1)}
const BACK = {duration: 280, easing: Easing.bezier(0.4, 0, 0.2, 1)}
const CORNER = 14

/** Shows the room of a stay over everything else. */
export function RoomViewHost() {
  const view = useRoomView()
  return view && <Flight key={view.stay.id} view={view} />
}

/** The room grows out of the picture that was pressed, and goes back to where that is by then. */
function Flight({view}: {view: RoomView}) {
  const {from, fromRef, onTake} = view
  const stay = useWholeStay(view.stay)
  const isLeaving = useRoomViewLeaving()
  const {reduceMotionEnabled} = useA11y()
  const {width, height} = useWindowDimensions()
  const [isWhole, setWhole] = useState(false)
  const tile = useSharedValue(from)
  const at = useSharedValue(0)
  const {panel, pull} = usePull()

  useEffect(() => {
    if (!isLeaving) {
      const land = () => setWhole(true)
      at.set(withTiming(1, OUT, finished => finished && scheduleOnRN(land)))
      return
    }
    scheduleOnUI(() => {
      'worklet'
      const now = fromRef && measure(fromRef)
      if (now && now.width > 0) {
        tile.set({x: now.pageX, y: now.pageY, width: now.width, height: now.height})
      }
      at.set(withTiming(0, BACK, finished => finished && scheduleOnRN(roomViewGone)))
    })
  }, [isLeaving, at, tile, fromRef])

  const frame = useAnimatedStyle(() => {
    const progress = at.get()
    if (reduceMotionEnabled) return {left: 0, top: 0, width, height, opacity: progress}
    const whole = {x: 0, y: pull.get(), width, height}
    return {
      ...rectBetween(tile.get(), whole, progress),
      borderRadius: CORNER * (1 - progress) + Math.min(CORNER * 2, pull.get()) * progress,
      opacity: 1,
    }
  })
  // The page shrinks with its frame, so that its first picture lies on the tile's at the end.
  const page = useAnimatedStyle(() => {
    const now = reduceMotionEnabled
      ? 1
      : rectBetween(tile.get(), {x: 0, y: 0, width, height}, at.get()).width / width
    return {transform: [{scale: now}]}
  })

  return (
    <Layer
      isOpen={!isLeaving}
      fills={isWhole && !isLeaving}
      leave={why => (why === 'back' ? closeRoomView() : roomViewGone())}
    >
      <GestureDetector gesture={panel.pan}>
        <Animated.View testID="roomView" style={[a.absolute, a.overflow_hidden, frame]}>
          <Animated.View style={[styles.page, {width, height}, page]}>
            <PanelContext.Provider value={panel}>
              <Room
                stay={stay}
                isWhole={isWhole}
                onClose={closeRoomView}
                onTake={
                  onTake &&
                  (() => {
                    onTake(stay)
                    closeRoomView()
                  })
                }
              />
            </PanelContext.Provider>
          </Animated.View>
        </Animated.View>
      </GestureDetector>
    </Layer>
  )
}

const styles = StyleSheet.create({page: {transformOrigin: 'top left'}})
