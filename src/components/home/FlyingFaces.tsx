/*
 * Flies story faces between their places in the tray and a small cluster in Home's header, driven
 * by the shared value `k`, with the tray at 0 and the header at 1. Both ends are worked out from
 * shared metrics, and the scroll offsets are read in each animated frame, so a face stays over its
 * tray place while the page moves. Up to `FLIGHT_HANDOVER` the whole layer is invisible, and
 * `restoreAtTop` is called as `k` comes back to that point. Once the faces have landed, a press
 * area over the cluster becomes available.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {fromStart} from '@/components/kit/along'
import {useReading} from '@/components/kit/reading'
import {StoryFace} from '@/components/stories/StoryFace'
import {useA11y} from '@/state/device/a11y'
import {chooseTab} from '@/state/home/explore/choose'
import {exploreScrollY} from '@/state/home/explore/scroll'
import {getExploreTab} from '@/state/home/explore/tab'
import {STORY_TABS, SUGGESTED} from '@/state/home/explore/tabs'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {emitSoftReset} from '@/state/shell/navigation/events'
import {type ClusterFace, useClusterFaces} from '@/state/stories/stories-flight/cluster'
import {FLIGHT_HANDOVER, restoreAtTop} from '@/state/stories/stories-flight/flight'
import {
  homeRowWidth,
  LIST_PAD,
  storyTrayMetrics,
  TOP_DOOR,
  TOP_DOOR_Y,
  TOP_EDGE,
  TRAY_GAP,
} from '@/state/stories/stories-flight/tray-metrics'
import {trayScrollX} from '@/state/stories/stories-flight/tray-scroll'
import {CLUSTER, CLUSTER_W, type FacesFlight, HOME_HEADER_HEIGHT, SEAT_AT} from './handover'

/** Where the cluster begins in the header, after the way back. */
const CLUSTER_AT = TOP_EDGE + SEAT_AT
/** Later faces set out a little later. */
const LATER = 0.035

interface Props extends FacesFlight {
  /** What the status bar takes. */
  top: number
}

/**
 * The faces of the story tray, from where the tray lets go of them until they stand together in the
 * header. A press there leads back to the stories.
 */
export function FlyingFaces(props: Props) {
  // With no faces, `Faces` is not mounted at all, and none of its reactions and animated styles
  // run.
  const faces = useClusterFaces()
  return faces.length > 0 && <Faces {...props} faces={faces} />
}

function Faces({k, shown, top, faces}: Props & {faces: readonly ClusterFace[]}) {
  const {t} = useLingui()
  const {rtl, atStart} = useReading()
  const {headerHeight} = useShellLayout()
  const {headerMode} = useMinimalShellMode()

  // Calls back once for each return to the tray, not on every frame spent there. `before` is null
  // on the first run, so it also fires when the flight begins at rest. `restoreAtTop` is sent over
  // to the JS thread, as this runs on the UI thread.
  useAnimatedReaction(
    () => k.get() <= FLIGHT_HANDOVER,
    (isBack, before) => {
      if (isBack && isBack !== before) scheduleOnRN(restoreAtTop)
    },
  )

  const layer = useAnimatedStyle(() => {
    // The faces leave with the sliding header only as far as they belong to it. At `k` 0 they
    // ignore it; at 0.5, with a header of 100 fully slid away, they move up by 50.
    const away = -headerMode.get() * headerHeight.get() * k.get()
    return {
      opacity: k.get() > FLIGHT_HANDOVER ? shown.get() : 0,
      transform: [{translateY: away}],
    }
  })
  // Not displayed before both values pass 0.9, so that faces still under way do not take presses
  // from what lies beneath.
  const landed = useAnimatedStyle(() => {
    const isThere = k.get() > 0.9 && shown.get() > 0.9
    return {display: isThere ? 'flex' : 'none'}
  })
  // `order` below counts only these, so a face that is left out leaves no gap in the cluster.
  const flying = faces.filter(({fades}) => !fades)
  if (!flying.length) return null

  // With a story tab in front a soft reset is sent; from any other tab the suggested one is chosen
  // first.
  const toStories = () => {
    if (STORY_TABS.includes(getExploreTab())) emitSoftReset()
    else chooseTab(SUGGESTED, 0)
  }
  // Later siblings are painted on top, so the list is reversed after its orders are given: the
  // first face ends up over the second.
  return (
    <Animated.View pointerEvents="box-none" style={[styles.layer, layer]}>
      {flying
        .map((face, order) => (
          <Flying
            // Who is live can have stories, too, and is there twice then.
            key={face.live ? `live ${face.did}` : face.did}
            face={face}
            order={order}
            k={k}
            top={top}
            rtl={rtl}
          />
        ))
        .reverse()}
      <Animated.View style={[styles.press, {top: top + TOP_DOOR_Y}, landed, atStart(CLUSTER_AT)]}>
        <Pressable
          role="button"
          testID="homeHeaderStories"
          accessibilityLabel={t`Back to the stories`}
          onPress={toStories}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </Animated.View>
  )
}

interface FlyingProps {
  face: ClusterFace
  /** Its place among those that fly. */
  order: number
  k: SharedValue<number>
  top: number
  rtl: boolean
}

function Flying({face, order, k, top, rtl}: FlyingProps) {
  const window = useWindowDimensions()
  const {slot, itemPad, ring} = storyTrayMetrics(homeRowWidth(window.width))
  // Faces beyond the cluster's last seat aim at that seat too, though they fade before they get
  // there.
  const place = Math.min(order, CLUSTER.most - 1)
  // Start and target are both the centre of the face, which lets the scale below leave them
  // untouched.
  const from = {
    x: LIST_PAD + face.at * slot + itemPad + ring / 2,
    y: top + HOME_HEADER_HEIGHT + TRAY_GAP + ring / 2,
  }
  const to = {
    x: CLUSTER_AT + place * CLUSTER.step + CLUSTER.size / 2,
    y: top + TOP_DOOR_Y + TOP_DOOR / 2,
  }
  const joins = order < CLUSTER.most
  // The delay stops growing at the seventh face, at 6 × 0.035 = 0.21. Each flight takes the
  // remaining 0.79 of `k`, so the third face flies from 0.07 to 0.86 and the last ones arrive
  // exactly at 1.
  const late = Math.min(order, 6) * LATER
  const {reduceMotionEnabled} = useA11y()
  // Halfway through its own flight a joining face is 0.75 of the way across but only 0.25 of the
  // way up. One that does not join stays at the tray's height and is gone at 0.4. With reduced
  // motion nothing travels: joining faces wait at their seats and fade in over the second half.
  const flight = useAnimatedStyle(() => {
    const own = Math.min(1, Math.max(0, (k.get() - late) / (1 - 6 * LATER)))
    const scroll = Math.max(0, exploreScrollY.get())
    // They gather first and rise then, so that they cross none of the header's words.
    const [across, up] = reduceMotionEnabled ? [1, 1] : [own * (2 - own), joins ? own * own : 0]
    // The tray's scroll counts less the nearer the face is to its seat, and not at all once it is
    // there.
    const x = (from.x - trayScrollX.get()) * (1 - across) + to.x * across
    const y = (from.y - scroll) * (1 - up) + to.y * up
    const opacity = joins
      ? reduceMotionEnabled
        ? Math.max(0, 2 * own - 1)
        : 1
      : Math.max(0, 1 - 2.5 * own)
    // Half the ring is taken off to turn the centre into the view's corner. Scaling works around
    // the centre, so the face shrinks to the cluster's size without drifting.
    return {
      opacity,
      transform: [
        {translateX: fromStart(x, window.width, rtl) - ring / 2},
        {translateY: y - ring / 2},
        {scale: 1 + (CLUSTER.size / ring - 1) * across},
      ],
    }
  })
  return (
    <Animated.View aria-hidden style={[styles.face, {width: ring, height: ring}, flight]}>
      <FlyingFace {...face} ring={ring} />
    </Animated.View>
  )
}

type FaceProps = Pick<ClusterFace, 'did' | 'thumb' | 'avatar' | 'plain'> & {
  ring: number
  unseen?: boolean
}

/** One face on its way, as the tray shows it. */
export const FlyingFace = ({unseen, ...face}: FaceProps) => (
  <View style={styles.solid}>
    <StoryFace {...face} seen={!unseen} />
  </View>
)

const styles = StyleSheet.create({
  layer: {position: 'absolute', top: 0, left: 0, right: 0},
  face: {position: 'absolute', top: 0, left: 0, pointerEvents: 'none'},
  solid: {flex: 1},
  press: {position: 'absolute', width: CLUSTER_W, height: TOP_DOOR},
})
