/*
 * Shows the requested picture under a fixed frame, lets it be dragged and pinched, and hands back
 * the part inside the frame. `Cropper` first reads the picture's pixel size, since the scale, the
 * limits of movement and the crop all depend on it. The gestures change the shared `placing`,
 * which moves the drawn picture and is turned into a pixel rectangle when the crop is confirmed.
 * Success and failure both go through `done` as a promise, while `cancel` leaves without one.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {
  GestureDetector,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import Svg, {Path} from 'react-native-svg'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {Layer} from '@/components/layer/Layer'
import {atoms as a} from '@/components/theme'
import {type CropperOptions, cropperRequest} from '@/lib/media/cropper'
import {encodeImage, type ImageFile, readImage} from '@/platform/photos'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {coverScale, cropOf, keepCovered, type Placing, type Size} from './geometry'

/** Lies over the app while a picture is to be cropped. Mounted once. */
export function ImageCropper() {
  // There is a layer only while a request stands. The key is the picture's address, so another
  // picture gets a new `Cropper` with its own size and placing.
  const request = cropperRequest.useValue()
  return (
    request && (
      <Layer fills leave={request.cancel}>
        <Cropper key={request.imageUri} {...request} />
      </Layer>
    )
  )
}

interface Props extends CropperOptions {
  done: (image: Promise<ImageFile>) => void
  cancel: () => void
}

const SIDE = 20
/** Room for the buttons below. */
const FOOT = 96
/**
 * Zoom 1 is the size at which the picture just covers the frame, not one point for each pixel.
 */
const START: Placing = {zoom: 1, x: 0, y: 0}

function Cropper({imageUri, shape, aspectRatio = 1, done, cancel}: Props) {
  const {t} = useLingui()
  const row = useRow()
  const window = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const [picture, setPicture] = useState<Size>()
  // `placing` is where the picture lies now; `before` is where it lay when the current gesture
  // began. Both live outside React state, so a moving finger causes no render.
  const placing = useSharedValue(START)
  const before = useSharedValue(START)

  // A phone draws nothing without a size, and tells those of the smaller picture that it has drawn.
  const fail = useEffectEvent((error: unknown) => done(Promise.reject(error)))
  useEffect(() => {
    // A read that ends after the view has gone, or after the address has changed, must neither set
    // the size nor settle the request.
    let isHere = true
    readImage(imageUri).then(
      ({width, height}) => isHere && setPicture({width, height}),
      error => isHere && fail(error),
    )
    return () => {
      isHere = false
    }
  }, [imageUri])

  // The 40 is 20 points above the frame's room and 20 below it, apart from the buttons and the
  // system's insets.
  const room = {width: window.width - 2 * SIDE, height: window.height - top - bottom - FOOT - 40}
  // The largest frame of the wanted shape that fits. In a window of 393 by 852 without insets the
  // room is 353 by 716: ratio 1 gives 353 by 353, and ratio 0.5 gives 353 by 706.
  const width = Math.min(room.width, room.height * aspectRatio)
  const frame = {width, height: width / aspectRatio}
  const centre = {x: window.width / 2, y: top + 20 + room.height / 2}
  const scale = picture ? coverScale(picture, frame) : 0

  const remember = () => {
    'worklet'
    before.set(placing.get())
  }
  const moveTo = (next: Placing) => {
    'worklet'
    // Every gesture passes through here, so the frame stays covered. Until the size is known,
    // nothing moves.
    if (picture) placing.set(keepCovered(next, picture, frame))
  }
  const panning = usePanGesture({
    maxPointers: 1,
    onActivate: remember,
    onUpdate: ({translationX, translationY}) => {
      'worklet'
      // The translation counts from the start of the gesture, so it is added to the remembered
      // placing; added to the current one, it would be counted again with each update.
      const {zoom, x, y} = before.get()
      moveTo({zoom, x: x + translationX, y: y + translationY})
    },
  })
  const pinching = usePinchGesture({
    onActivate: remember,
    onUpdate: event => {
      'worklet'
      // The offset grows with the zoom, so the spot under the frame's centre stays there: at zoom
      // 1 and x 30, a pinch of 2 gives zoom 2 and x 60. `moveTo` then applies the limits.
      const {zoom, x, y} = before.get()
      moveTo({zoom: zoom * event.scale, x: x * event.scale, y: y * event.scale})
    },
  })
  const gesture = useSimultaneousGestures(panning, pinching)
  const moved = useAnimatedStyle(() => {
    const {zoom, x, y} = placing.get()
    // The moves stand before the scale, so x and y remain screen points however large the zoom is.
    // `cropOf` counts on this when it divides them by the scale.
    return {transform: [{translateX: x}, {translateY: y}, {scale: zoom}]}
  })

  const crop = () => {
    if (!picture) return
    // `done` gets the promise at once, so a failed encoding reaches whoever waits for the request.
    done(encodeImage(imageUri, {crop: cropOf(placing.get(), picture, frame), quality: 1}))
  }
  // The size at zoom 1, and nothing until the picture is read. A picture of 4000 by 3000 over a
  // frame of 353 by 353 is laid out about 471 by 353.
  const shown = {width: (picture?.width ?? 0) * scale, height: (picture?.height ?? 0) * scale}
  return (
    <View
      accessibilityViewIsModal
      testID="imageCropper"
      style={[StyleSheet.absoluteFill, styles.ground]}
    >
      <GestureDetector gesture={gesture}>
        <View style={StyleSheet.absoluteFill}>
          <Animated.View
            style={[
              a.absolute,
              shown,
              {left: centre.x - shown.width / 2, top: centre.y - shown.height / 2},
              moved,
            ]}
          >
            <Image
              source={imageUri}
              accessibilityLabel={t`Your picture`}
              accessibilityIgnoresInvertColors
              // It has the picture's shape, and stays sharp when it is enlarged.
              contentFit="fill"
              style={StyleSheet.absoluteFill}
              onError={({error}) => done(Promise.reject(new Error(error)))}
            />
          </Animated.View>
          <Svg
            pointerEvents="none"
            width={window.width}
            height={window.height}
            style={StyleSheet.absoluteFill}
          >
            <Path fill="#000000B8" fillRule="evenodd" d={shade(window, frame, centre, shape)} />
          </Svg>
        </View>
      </GestureDetector>
      {!picture && (
        <View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center]}>
          <Loader size="lg" />
        </View>
      )}
      <View
        style={[
          a.absolute,
          a.gap_md,
          row,
          {left: SIDE, right: SIDE, bottom: Math.max(bottom, 16) + 8},
        ]}
      >
        <Button
          label={t`Cancel`}
          size="large"
          color="secondary_inverted"
          onPress={cancel}
          style={a.flex_1}
        >
          <ButtonText>{t`Cancel`}</ButtonText>
        </Button>
        <Button
          testID="cropDone"
          disabled={!picture}
          label={t`Use this part`}
          size="large"
          color="primary"
          onPress={crop}
          style={a.flex_1}
        >
          <ButtonText>{t`Use this part`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}

/** The window with a hole where the frame is. */
function shade(window: Size, frame: Size, {x, y}: {x: number; y: number}, shape?: string) {
  const {width, height} = frame
  const left = x - width / 2
  const top = y - height / 2
  // The path holds the whole window and then the frame's outline. With the even-odd rule the area
  // inside both stays unfilled, which makes the hole.
  const all = `M0 0H${window.width}V${window.height}H0Z`
  if (shape !== 'circle') return `${all}M${left} ${top}h${width}v${height}h${-width}Z`
  // The circle starts at the frame's left edge and is drawn as two half turns, since a single arc
  // can't end where it began. Its radius comes from the width alone.
  const r = width / 2
  return `${all}M${left} ${y}a${r} ${r} 0 1 0 ${width} 0a${r} ${r} 0 1 0 ${-width} 0Z`
}

const styles = StyleSheet.create({ground: {backgroundColor: '#000000'}})
