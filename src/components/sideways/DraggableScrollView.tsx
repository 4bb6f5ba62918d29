/*
 * Lays its children in a sideways row and keeps the current one in the middle of the window where
 * it can. Each piece reports its place when it is laid out; a change of current or of the window's
 * width then scrolls there.
 */
import {Children, type ComponentProps, useEffect, useEffectEvent, useRef} from 'react'
import {type LayoutRectangle, ScrollView, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {BlockDrawerGesture} from './BlockDrawerGesture'
import {useDraggableScroll} from './useDraggableScroll'

type Props = ComponentProps<typeof ScrollView> & {
  /** The child that is kept in sight. */
  current?: number
}

/** A row of pieces in reading order that scrolls sideways. */
export function DraggableScrollView({children, current, style, ref, ...rest}: Props) {
  // It is mirrored as a whole, and each of its pieces back.
  const {mirror} = useReading()
  const {width} = useWindowDimensions()
  const {row, refs} = useDraggableScroll({outerRef: ref})
  const places = useRef<LayoutRectangle[]>([])
  const show = (place: LayoutRectangle | undefined, animated: boolean) => {
    if (!place) return
    // Centres the piece: at x 500, 100 wide, in a window of 400, it scrolls to 500 - 150 = 350.
    // Near the start the result would be negative, so it stops at 0.
    row.current?.scrollTo({x: Math.max(0, place.x - (width - place.width) / 2), animated})
  }
  const showCurrent = useEffectEvent(() => {
    if (current !== undefined) show(places.current[current], true)
  })
  // A piece that has no place yet is skipped here; its first layout brings it into sight instead.
  useEffect(() => showCurrent(), [current, width])
  return (
    <BlockDrawerGesture>
      <ScrollView
        horizontal
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        {...rest}
        ref={refs}
        style={[{flexGrow: 0}, mirror, style]}
      >
        {Children.toArray(children).map((child, index) => (
          <View
            key={(child as {key?: string}).key ?? index}
            style={mirror}
            onLayout={({nativeEvent: {layout}}) => {
              // Just the first layout jumps, and without animation. Later ones update the place
              // and leave the row where the user has scrolled it.
              const isNew = !places.current[index]
              places.current[index] = layout
              if (isNew && index === current) show(layout, false)
            }}
          >
            {child}
          </View>
        ))}
      </ScrollView>
    </BlockDrawerGesture>
  )
}
