import {useQueryClient} from '@tanstack/react-query'
import {
  type ComponentProps,
  type ReactNode,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useState,
} from 'react'
import {StyleSheet, useWindowDimensions} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {afterFrame} from '@/base/after-frame'
import {Layer} from '@/components/layer/Layer'
import {FadingImage} from '@/components/media/FadingImage'
import {radiusBetween, rectBetween} from '@/components/posts/photo-flight/geometry'
import {VIDEO_STRIP_ROW} from '@/components/spine/strip-sheet'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import type {WindowRect} from '@/lib/media/window-rect'
import {mediaOf} from '@/lib/records/post'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {findPosts} from '@/state/cache/finders'
import {PHOTO_FLIGHT_MS} from '@/state/posts/handoffs/photo-flight'
import {
  type ActiveVideoLightbox,
  useVideoLightbox,
  useVideoLightboxControls,
  type VideoLightboxParams,
} from '@/state/videos/lightbox'
import {windowFeedSource} from '@/state/videos/source'
import {FeedHead} from './FeedHead'
import {FullFeed} from './FullFeed'
import {aspectOfFilm, filmRect, settledFit} from './fit'
import {useBlackWindow} from './useBlackWindow'
import {useFollowScreen} from './useFollowScreen'

/** The full-screen feed over the screen in front. Mounted once. */
export function VideoLightbox() {
  const {activeVideoLightbox: active} = useVideoLightbox()
  const {closeVideoLightbox} = useVideoLightboxControls()
  // A closed one stays until it is back in its tile. Out of sight it has no way to go.
  const [shown, setShown] = useState(active)
  const next = active ?? (shown?.isParked ? null : shown)
  if (next !== shown) setShown(next)
  if (!next) return null
  return (
    <VideoLightboxInner
      key={next.id}
      lightbox={next}
      isOpen={active !== null}
      onClose={closeVideoLightbox}
      onGone={() => setShown(now => (now === next ? null : now))}
    />
  )
}

interface InnerProps {
  lightbox: ActiveVideoLightbox
  isOpen: boolean
  onClose: () => void
  onGone: () => void
}

const FLY = {duration: PHOTO_FLIGHT_MS, easing: Easing.bezier(0.2, 0.9, 0.2, 1)}
const GROW = {duration: 170, easing: Easing.out(Easing.cubic)}
const FADE = {duration: 160}
/** The first frame of a flight has left the tile already: it answers the press. */
const SET_OFF = 0.06
const CORNER = {from: 14, to: 0}
/** A feed that takes longer to come shows that it is on its way. */
const WAITS_MS = 500
/** By then the feed's own still stands over the one that flew. */
const STILL_MS = 300

function VideoLightboxInner({lightbox, isOpen, onClose, onGone}: InnerProps) {
  const {thumbRect, thumbnailUri, flight, initialPostUri, sourceContext, isParked} = lightbox
  const {parkVideoLightbox} = useVideoLightboxControls()
  const [actions] = useState({close: onClose, park: parkVideoLightbox})
  const {top} = useSafeAreaInsets()
  const window = useWindowDimensions()
  const screen = {x: 0, y: 0, width: window.width, height: window.height}
  const target = useFilmPlace(initialPostUri)
  const from = thumbRect ?? screen
  const flies = thumbRect !== null && !flight
  const at = useSharedValue(flies ? SET_OFF : 1)
  const ground = useSharedValue(flies ? SET_OFF : 1)
  const shown = useSharedValue(thumbRect === null && !flight ? 0 : 1)
  const [hasLanded, setLanded] = useState(!flies)
  const [hasFeed, setHasFeed] = useState(false)
  const [hasStill, setHasStill] = useState(thumbnailUri !== null)
  const [isAtStart, setAtStart] = useState(true)
  const isSeen = isOpen && !isParked
  const showsFeed = hasLanded && hasFeed
  const [params] = useState(() => ({
    ...windowFeedSource(sourceContext, initialPostUri),
    initialPostUri,
  }))
  // The first frame answers the press; the feed is made while the still flies.
  const [isBegun, setBegun] = useState(false)
  useEffect(() => afterFrame(() => setBegun(true)), [])
  // It leaves with the press, before its pages are drawn anew.
  const isWatched = useDeferredValue(isSeen && showsFeed)
  useFollowScreen(lightbox)
  useBlackWindow(isSeen)

  useEffect(() => {
    shown.set(withTiming(isParked ? 0 : 1, {duration: isParked ? 0 : FADE.duration}))
  }, [isParked, shown])

  useEffect(() => {
    if (!flies) return
    at.set(withTiming(1, FLY, finished => finished && scheduleOnRN(setLanded, true)))
    ground.set(withTiming(1, GROW))
  }, [flies, at, ground])

  useEffect(() => {
    if (!hasLanded) return
    const timer = setTimeout(setHasFeed, WAITS_MS, true)
    return () => clearTimeout(timer)
  }, [hasLanded])

  useEffect(() => {
    if (!showsFeed) return
    const timer = setTimeout(setHasStill, STILL_MS, false)
    return () => clearTimeout(timer)
  }, [showsFeed])

  // Back into its tile, while that is where the clip in front came from; else it fades.
  const goesBack = !isOpen && isAtStart && thumbRect !== null
  const gone = useEffectEvent(onGone)
  useEffect(() => {
    if (isOpen) return
    const over = () => gone()
    if (goesBack) {
      at.set(withTiming(0, {duration: 220, easing: FLY.easing}, () => scheduleOnRN(over)))
      ground.set(withTiming(0, {duration: 200}))
    } else shown.set(withTiming(0, FADE, () => scheduleOnRN(over)))
  }, [isOpen, goesBack, at, ground, shown])

  const whole = useAnimatedStyle(() => ({opacity: shown.get()}))
  const black = useAnimatedStyle(() => ({
    ...rectBetween(isOpen ? from : screen, screen, ground.get()),
    borderRadius: radiusBetween(CORNER, ground.get()),
    opacity: isOpen ? 1 : ground.get(),
  }))
  const still = useAnimatedStyle(() => ({
    ...rectBetween(from, target, at.get()),
    borderRadius: radiusBetween(CORNER, at.get()),
  }))
  return (
    <Layer isOpen={isSeen} fills leave={why => (why === 'step' ? parkVideoLightbox() : onClose())}>
      <Animated.View
        testID="videoLightbox"
        aria-hidden={!isSeen}
        style={[StyleSheet.absoluteFill, whole]}
      >
        <Animated.View style={[styles.ground, black]} />
        {thumbnailUri !== null && (
          <Animated.View style={[styles.still, {opacity: hasStill || goesBack ? 1 : 0}, still]}>
            <FadingImage source={thumbnailUri} style={StyleSheet.absoluteFill} />
          </Animated.View>
        )}
        <Feed isShown={showsFeed && isOpen}>
          {isBegun && (
            <WatchedFeed
              params={params}
              isFocused={isWatched}
              askTarget={lightbox.screen ?? ''}
              actions={actions}
              onLeave={onClose}
              onShown={() => setHasFeed(true)}
              onWatch={uri => setAtStart(uri === initialPostUri)}
              head={<ChromeOverlay top={top} params={params} />}
            />
          )}
        </Feed>
      </Animated.View>
    </Layer>
  )
}

/** Inside of the layer, since that is what tells whether anything hides it. */
const WatchedFeed = ({isFocused, ...feed}: ComponentProps<typeof FullFeed>) => (
  <FullFeed {...feed} isFocused={useIsVideoInFront() && isFocused} />
)

/** The feed is made while the still flies, and takes its place at once. */
function Feed({isShown, children}: {isShown: boolean; children: ReactNode}) {
  return <Animated.View style={[styles.feed, {opacity: isShown ? 1 : 0}]}>{children}</Animated.View>
}

interface ChromeProps {
  top: number
  params: VideoLightboxParams['sourceContext']
}

/** The head over the feed. On its way out the layer around it takes no touches. */
const ChromeOverlay = ({top, params}: ChromeProps) => (
  <FeedHead doorElsewhere source={params} top={top} />
)

/** Where the feed's first page will show the film. */
function useFilmPlace(postUri: string): WindowRect {
  const queryClient = useQueryClient()
  const {width, height} = useWindowDimensions()
  const {bottom} = useSafeAreaInsets()
  const page = {width, height: height - bottom - VIDEO_STRIP_ROW}
  const [media] = useState(() => {
    for (const post of findPosts(queryClient, postUri)) return mediaOf(post)
  })
  if (media?.type === 'video') {
    const {aspectRatio, thumbnail, playlist} = media.view
    const aspect = aspectOfFilm(aspectRatio, thumbnail)
    return filmRect(aspect, settledFit(aspect, playlist, page), page)
  }
  const image = media?.view.images[0]
  return filmRect(aspectOfFilm(image?.aspectRatio, image?.thumb), 'contain', page)
}

const styles = StyleSheet.create({
  ground: {position: 'absolute', backgroundColor: '#000000'},
  still: {position: 'absolute', overflow: 'hidden'},
  feed: {flex: 1},
})
