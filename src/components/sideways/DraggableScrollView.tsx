import {Children, type ComponentProps, useEffect, useRef} from 'react'
import {
  type LayoutRectangle,
  ScrollView,
  type ScrollViewInstance,
  useWindowDimensions,
  View,
} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {BlockDrawerGesture} from './BlockDrawerGesture'

type Props = ComponentProps<typeof ScrollView> & {
  /** The child that is kept in sight. */
  current?: number
}

/** A row of pieces in reading order that scrolls sideways. */
export function DraggableScrollView({children, current, style, ...rest}: Props) {
  // It is mirrored as a whole, and each of its pieces back.
  const {mirror} = useReading()
  const {width} = useWindowDimensions()
  const row = useRef<ScrollViewInstance>(null)
  const places = useRef<LayoutRectangle[]>([])
  useEffect(() => {
    const place = current === undefined ? undefined : places.current[current]
    if (place) row.current?.scrollTo({x: Math.max(0, place.x - (width - place.width) / 2)})
  }, [current, width])
  return (
    <BlockDrawerGesture>
      <ScrollView
        horizontal
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        {...rest}
        ref={row}
        style={[{flexGrow: 0}, mirror, style]}
      >
        {Children.toArray(children).map((child, index) => (
          <View
            key={(child as {key?: string}).key ?? index}
            style={mirror}
            onLayout={({nativeEvent}) => {
              places.current[index] = nativeEvent.layout
            }}
          >
            {child}
          </View>
        ))}
      </ScrollView>
    </BlockDrawerGesture>
  )
}
