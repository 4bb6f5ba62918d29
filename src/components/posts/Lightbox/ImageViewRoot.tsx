/*
 * Holds the state of the open pictures and joins the gestures to what is drawn. React state knows
 * the page, the sizes and whether the controls show; shared values carry what changes in each
 * frame. Gestures write the row, the page and the dismiss distance, and report to React when a
 * page has turned. Opening and closing are one progress from 0 to 1 and back, and the parent hears
 * of the end through `onGone` so that it can unmount everything.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useA11y} from '@/state/device/a11y'
import type {LightboxContent} from '@/state/shell/lightbox'
import type {Size} from './geometry'
import {ImageDefaultHeader} from './ImageDefaultHeader'
import {ImageFooter} from './ImageFooter'
import {ImageItem} from './ImageItem'
import {LightboxPostControls} from './LightboxPostControls'
import {useImageGestures} from './useImageGestures'

interface Props {
  lightbox: LightboxContent
  /** Turns false when the pictures are to go back to their places. */
  isOpen: boolean
  onRequestClose: () => void
  /** Both take the address of the picture in sight. */
  onPressSave: (uri: string) => Promise<void>
  onPressShare: (uri: string) => Promise<void>
  /**
   * Called when the way back has run to its end, not when closing begins.
   */
  onGone: () => void
}

const MOTION = {duration: 200, easing: Easing.bezier(0.2, 0.9, 0.2, 1)}
/**
 * Stands in the shared value for a size not known yet, since gestures read a `Size` and not null.
 */
const UNKNOWN: Size = {width: 0, height: 0}

/** The pictures over the whole screen. */
export function ImageViewRoot({
  lightbox,
  isOpen,
  onRequestClose,
  onPressSave,
  onPressShare,
  onGone,
}: Props) {
  const {images, post} = lightbox
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const {rtl} = useReading()
  const {reduceMotionEnabled} = useA11y()
  // Pictures are fitted between the top and bottom insets: a window 800 high with insets of 47 and
  // 34 leaves 719. The ground behind still covers the whole window.
  const area = {
    x: 0,
    y: insets.top,
    width: window.width,
    height: window.height - insets.top - insets.bottom,
  }
  // The index is read on mount only; another set of pictures needs a new key to start on its own
  // page.
  const [page, setPage] = useState(lightbox.index)
  const [showControls, setShowControls] = useState(true)
  // Sizes that came with the post are used at once; a null is filled in when that picture loads.
  const [sizes, setSizes] = useState<(Size | null)[]>(() => images.map(image => image.dimensions))
  const dimensions = useSharedValue(sizes[page] ?? UNKNOWN)
  const openProgress = useSharedValue(0)
  // Gestures move this one first and `page` follows through `onPage`, so a quick second swipe need
  // not wait for a render.
  const shownPage = useSharedValue(page)
  const row = useSharedValue(page)

  const {gesture, transform, dismissSwipeTranslateY, isFlyingAway} = useImageGestures({
    area,
    dimensions,
    openProgress,
    page: shownPage,
    row,
    last: images.length - 1,
    rtl,
    onPage: setPage,
    onTap: () => setShowControls(shows => !shows),
    onThrown: onRequestClose,
  })

  const size = sizes[page] ?? undefined
  // Runs after a page turn and after a load, so the zoom limits belong to the picture in sight.
  useEffect(() => dimensions.set(size ?? UNKNOWN), [dimensions, size])
  // Also runs on mount, which starts the opening from 0. An animation that is replaced midway ends
  // with `finished` false, so a broken-off closing does not report that the pictures are gone.
  useEffect(() => {
    const duration = reduceMotionEnabled ? 0 : MOTION.duration
    openProgress.set(
      withTiming(isOpen ? 1 : 0, {...MOTION, duration}, finished => {
        'worklet'
        if (finished && !isOpen) scheduleOnRN(onGone)
      }),
    )
  }, [isOpen, openProgress, onGone, reduceMotionEnabled])

  // The ground fades with the distance dragged: in an area 800 high, 200 gives 1 - 200 / 400 =
  // 0.5. From 400 on it is clear, and the maximum keeps it from going below 0.
  const ground = useAnimatedStyle(() => {
    const away = Math.abs(dismissSwipeTranslateY.get()) / (area.height / 2)
    return {opacity: openProgress.get() * Math.max(0, 1 - away)}
  })
  const pictures = useAnimatedStyle(() => ({
    // A picture that was thrown does not come back to its place.
    opacity: isFlyingAway.get() ? openProgress.get() : 1,
    transform: [{translateY: dismissSwipeTranslateY.get()}],
  }))
  // Header and footer vanish as soon as the drag leaves exactly 0, and return when the spring has
  // come to rest there.
  const chrome = useAnimatedStyle(() => ({
    opacity: dismissSwipeTranslateY.get() === 0 ? openProgress.get() : 0,
  }))
  // Needs at least one picture; the gestures keep the page between 0 and the last index.
  const {alt, uri} = images[page]
  // The footer is keyed by page, so a save begun on one picture does not leave the next one's
  // button busy.
  return (
    <View accessibilityViewIsModal style={StyleSheet.absoluteFill}>
      <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: '#000000'}, ground]} />
      <GestureDetector gesture={gesture}>
        <Animated.View collapsable={false} style={[StyleSheet.absoluteFill, pictures]}>
          {images.map((source, index) =>
            // The neighbours are ready, the others wait.
            Math.abs(index - page) > 1 ? null : (
              <ImageItem
                key={index}
                source={source}
                index={index}
                isCurrent={index === page}
                area={area}
                row={row}
                rtl={rtl}
                openProgress={openProgress}
                transform={transform}
                size={sizes[index] ?? undefined}
                onSize={next =>
                  setSizes(held => held.map((size, i) => (i === index ? next : size)))
                }
              />
            ),
          )}
        </Animated.View>
      </GestureDetector>
      {showControls && (
        <Animated.View pointerEvents="box-none" style={[StyleSheet.absoluteFill, chrome]}>
          <ImageDefaultHeader topInset={insets.top} onRequestClose={onRequestClose} />
          <ImageFooter
            key={page}
            alt={alt}
            bottomInset={insets.bottom}
            onPressSave={() => onPressSave(uri)}
            onPressShare={() => onPressShare(uri)}
          />
        </Animated.View>
      )}
      {post && (
        <LightboxPostControls
          post={post}
          showControls={showControls}
          dismissSwipeTranslateY={dismissSwipeTranslateY}
          openProgress={openProgress}
        />
      )}
    </View>
  )
}
