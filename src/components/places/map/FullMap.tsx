import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {IslandGlass} from '@/components/glass/surfaces'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {FIELD_H} from '@/components/island/measures'
import {useReading} from '@/components/kit/reading'
import {Layer} from '@/components/layer/Layer'
import {Portal} from '@/components/Portal/Portal'
import {atoms as a, useTheme} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {PointMap} from './PointMap'

interface Props {
  /** Where the map opens. */
  at: Point
  onClose: () => void
  onMoved?: (centre: Point) => void
  testID: string
  /** The button that takes the point under the pin, which works once people see the map. */
  children: (centre: Point, isReady: boolean) => ReactNode
}

/** A map under a pin, over the whole screen. */
export const FullMap = (props: Props) => (
  <Portal>
    <Layer leave={props.onClose} fills>
      <Whole {...props} />
    </Layer>
  </Portal>
)

function Whole({at, onClose, onMoved, testID, children}: Props) {
  const {t} = useLingui()
  const [centre, setCentre] = useState(at)
  const [isReady, setReady] = useState(false)
  const {top, bottom} = useSafeAreaInsets()
  const {atoms} = useTheme()
  const {atEnd} = useReading()
  return (
    <View style={[StyleSheet.absoluteFill, atoms.bg]}>
      <PointMap
        at={at}
        onMoved={next => {
          setCentre(next)
          onMoved?.(next)
        }}
        onReady={setReady}
        foot={bottom + 14 + FIELD_H}
      />
      <Pressable
        testID={`${testID}Close`}
        accessibilityRole="button"
        accessibilityLabel={t`Close the map`}
        accessibilityHint=""
        hitSlop={4}
        onPress={onClose}
        style={[a.absolute, {top: top + 10, width: 40}, atEnd(14)]}
      >
        <IslandGlass height={40} lift="soft" crisp>
          <View style={[a.flex_1, a.align_center, a.justify_center]}>
            <Times size="sm" style={atoms.text} />
          </View>
        </IslandGlass>
      </Pressable>
      <View style={[styles.foot, {bottom: bottom + 14}]}>{children(centre, isReady)}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  // Beside it stands whose map it is.
  foot: {position: 'absolute', left: 56, right: 56},
})
