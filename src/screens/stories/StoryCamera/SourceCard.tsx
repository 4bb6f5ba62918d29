/*
 * Shows the video that a stitch answers, once as a line with the author's picture and name, and
 * once as a card with its thumbnail. Both get the name from useAuthorName, so they agree. The
 * card's place lives in shared values that the pan gesture writes in worklets, so dragging needs
 * no render, and the place is forgotten when the card unmounts.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {CameraParams} from '@/state/stories/publish/open-aside'

const FACE = 28

/**
 * Uses || and not ??, so that an empty name falls through to the handle, and an empty handle to
 * the translated word.
 */
function useAuthorName({stitchAuthorName, stitchAuthorHandle}: CameraParams) {
  const {t} = useLingui()
  return stitchAuthorName || stitchAuthorHandle || t`Somebody`
}

/**
 * Without a picture a plain grey disc of the same size stands in, so the text beside it keeps its
 * place.
 */
function Face({uri}: {uri: string | undefined}) {
  return uri ? (
    <Image source={uri} accessibilityIgnoresInvertColors style={styles.face} />
  ) : (
    <View style={styles.face} />
  )
}

/** Whose video is answered with one's own. */
export function SourceLine({params}: {params: CameraParams}) {
  const {t} = useLingui()
  const {row} = useReading()
  const name = useAuthorName(params)
  return (
    <View style={[row, a.align_center, styles.line]}>
      <Face uri={params.stitchAuthorAvatar} />
      <View>
        <Text style={styles.title}>{t`Stitch`}</Text>
        <Text emoji numberOfLines={1} style={styles.name}>
          {name}
        </Text>
      </View>
    </View>
  )
}

/** The video that comes first, over the viewfinder. A finger moves it aside. */
export function SourceCard({params, top}: {params: CameraParams; top: number}) {
  const {t} = useLingui()
  const {atStart} = useReading()
  const name = useAuthorName(params)
  const x = useSharedValue(0)
  const y = useSharedValue(0)
  // Where the card stood when the current drag began; x and y are where it stands now.
  const from = useSharedValue({x: 0, y: 0})
  const pan = usePanGesture({
    onActivate: () => {
      'worklet'
      // A gesture counts its translation from its own start, so the place reached earlier has to
      // be kept as a base. After a drag of 40 to the side, a second one of 10 ends at 40 + 10 =
      // 50; without the base the card would jump back to 10.
      from.set({x: x.get(), y: y.get()})
    },
    onUpdate: ({translationX, translationY}) => {
      'worklet'
      x.set(from.get().x + translationX)
      y.set(from.get().y + translationY)
    },
  })
  // The offset is a transform on top of the laid-out place, so top and atStart still decide where
  // the card begins.
  const moved = useAnimatedStyle(() => ({
    transform: [{translateX: x.get()}, {translateY: y.get()}],
  }))
  return (
    <GestureDetector gesture={pan}>
      <Animated.View
        accessibilityLabel={t`${name}’s video`}
        style={[styles.card, {top: top + 68}, atStart(12), moved]}
      >
        <Image
          source={params.stitchSourceThumbnail}
          accessibilityIgnoresInvertColors
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  line: {gap: 8},
  face: {width: FACE, height: FACE, borderRadius: FACE / 2, backgroundColor: '#646D7A'},
  title: {color: '#FFFFFF', fontSize: 14, lineHeight: 17, fontWeight: '700'},
  name: {color: 'rgba(255, 255, 255, 0.8)', fontSize: 12, lineHeight: 15, maxWidth: 180},
  card: {
    position: 'absolute',
    width: 92,
    height: 140,
    borderRadius: 12,
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.9)',
    backgroundColor: '#212428',
  },
})
