import {Image} from 'expo-image'
import {useEffect, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {RichText as RichTextValue} from '@/atproto/rich-text/rich-text'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {MOST_SCALE} from '@/components/kit/tokens'
import {HEADER_SLOT_SIZE} from '@/components/Layout/constants'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {anchorTextSize, OUTER_SPACE, THREAD_HEAD_ROW} from '@/components/posts/thread/layout'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {
  clearPhotoFlight,
  flightLanded,
  PHOTO_FLIGHT_MS,
  type PhotoFlight,
  whenPhotoFlightPageReady,
} from '@/state/posts/handoffs/photo-flight'
import {FlyingPost} from './FlyingPost'
import {radiusBetween, rectBetween, wordsOpacity, wordsPlace} from './geometry'

const FLY = {duration: PHOTO_FLIGHT_MS, easing: Easing.bezier(0.2, 0.9, 0.2, 1)}
const GROW = {duration: 170, easing: Easing.out(Easing.cubic)}
/** The picture that was pressed stays in its row until the one that flies can be seen, but no longer. */
const STARTS_AT_LATEST_MS = 100
const WAITS_AT_MOST_MS = 3000

export function Flight({flight}: {flight: PhotoFlight}) {
  const {
    thumbUri,
    from,
    to,
    toRef,
    opening = false,
    waitsMs = WAITS_AT_MOST_MS,
    caption,
    post,
    head,
    groundColor,
    radius,
  } = flight
  const {atoms} = useTheme()
  const {width, height} = useWindowDimensions()
  const window = {width, height}
  const reading = useReading()
  const side = reading.sign
  const at = useSharedValue(0)
  const ground = useSharedValue(0)
  const gone = useSharedValue(0)
  const target = useSharedValue(to)
  const [hasBegun, setHasBegun] = useState(thumbUri === '')
  const [landed, setLanded] = useState(false)
  const begin = () => setHasBegun(true)

  useEffect(() => {
    if (hasBegun) return
    const timer = setTimeout(() => setHasBegun(true), STARTS_AT_LATEST_MS)
    return () => clearTimeout(timer)
  }, [hasBegun])

  useEffect(() => {
    if (!hasBegun) return
    const land = () => {
      setLanded(true)
      flightLanded()
    }
    at.set(
      withTiming(1, FLY, finished => {
        if (!finished) return
        if (!opening) gone.set(1)
        scheduleOnRN(land)
      }),
    )
    if (opening) ground.set(withTiming(1, GROW))
  }, [hasBegun, at, ground, gone, opening])

  // The place where it lands may move with its page.
  useEffect(() => {
    if (!toRef || landed) return
    let frame = 0
    const follow = () => {
      toRef.current?.measureInWindow((x, y, width, height) => {
        if (width > 0) target.set({x, y, width, height})
      })
      frame = requestAnimationFrame(follow)
    }
    follow()
    return () => cancelAnimationFrame(frame)
  }, [toRef, landed, target])

  useEffect(() => {
    if (!landed) return
    const timer = setTimeout(clearPhotoFlight, waitsMs)
    const forget = whenPhotoFlightPageReady(clearPhotoFlight)
    return () => {
      clearTimeout(timer)
      forget()
    }
  }, [landed, waitsMs])

  const groundPlace = useAnimatedStyle(() => ({
    ...rectBetween(from, {x: 0, y: 0, width, height}, ground.get()),
    borderRadius: radiusBetween(radius, ground.get()),
  }))
  // What lies on the ground stands still while its edges move, and shows no further than they reach.
  const pagePlace = useAnimatedStyle(() => {
    const {left, top} = rectBetween(from, {x: 0, y: 0, width, height}, ground.get())
    return {left: -left, top: -top}
  })
  const photoPlace = useAnimatedStyle(() => ({
    ...rectBetween(from, target.get(), at.get()),
    borderRadius: radiusBetween(radius, at.get()),
    opacity: gone.get() ? 0 : 1,
  }))
  const headLook = useAnimatedStyle(() => ({opacity: wordsOpacity(ground.get())}))
  const wordsLook = useAnimatedStyle(() => ({
    ...wordsPlace(from, to, at.get(), side),
    // The words of a row without a picture are there from the start: they are what was pressed.
    opacity: to.height > 0 ? wordsOpacity(ground.get()) : 1,
  }))

  return (
    <>
      {opening && (
        <Animated.View
          testID="flightGround"
          style={[
            a.absolute,
            a.overflow_hidden,
            atoms.bg,
            groundColor && {backgroundColor: groundColor},
            // From then on a finger means the page.
            landed && a.pointer_events_none,
            {zIndex: 59, opacity: hasBegun ? 1 : 0},
            groundPlace,
          ]}
        >
          <Animated.View
            aria-hidden
            importantForAccessibility="no-hide-descendants"
            style={[a.absolute, a.pointer_events_none, window, pagePlace]}
          >
            {head && (
              <Animated.View style={headLook}>
                <Head head={head} />
              </Animated.View>
            )}
            <Animated.View
              style={[
                styles.words,
                {transformOrigin: reading.either('top left', 'top right')},
                wordsLook,
              ]}
            >
              {post ? <FlyingPost post={post} /> : caption && <Caption text={caption} />}
            </Animated.View>
          </Animated.View>
        </Animated.View>
      )}
      <Animated.View
        testID="photoFlight"
        style={[a.absolute, a.overflow_hidden, a.pointer_events_none, {zIndex: 60}, photoPlace]}
      >
        {thumbUri !== '' && (
          <Image
            accessibilityIgnoresInvertColors
            source={thumbUri}
            contentFit="cover"
            style={StyleSheet.absoluteFill}
            onDisplay={begin}
            onError={begin}
          />
        )}
      </Animated.View>
    </>
  )
}

const Caption = ({text}: {text: string}) => (
  <View style={{paddingHorizontal: OUTER_SPACE, paddingTop: 12}}>
    <RichText value={new RichTextValue({text})} style={anchorTextSize(text)} />
  </View>
)

/** Where the page that opens has the author too. */
function Head({head: {avatar, name, when, labeler}}: {head: NonNullable<PhotoFlight['head']>}) {
  const {atoms} = useTheme()
  const {top} = useSafeAreaInsets()
  return (
    <View style={{paddingTop: top}}>
      <View style={[useRow(), a.align_center, a.gap_sm, a.px_lg, {height: THREAD_HEAD_ROW}]}>
        <View style={{width: HEADER_SLOT_SIZE}} />
        <UserAvatar avatar={avatar} name={name} size={36} type={labeler ? 'labeler' : 'user'} />
        <View style={a.flex_1}>
          <Text
            emoji
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[a.text_md, a.font_semi_bold, a.leading_snug]}
          >
            {name}
          </Text>
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[a.text_xs, a.leading_snug, a.tabular, atoms.text_contrast_medium]}
          >
            {when}
          </Text>
        </View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  words: {position: 'absolute', top: 0, left: 0, right: 0},
})
