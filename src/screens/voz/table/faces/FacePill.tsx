import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {PILL_MAX_W, type PillSpot, pillLeft} from '@/lib/voz/table/pills'

interface Props {
  tone: 'lost' | 'left'
  /** The middle of the seat. */
  x: number
  spot: PillSpot
  /** What the buttons beside the table leave. */
  box: {x: number; width: number; height: number}
  label: string
}

/** Tells under a face why nobody plays there. */
export function FacePill({tone, x, spot, box, label}: Props) {
  const [width, setWidth] = useState(0)
  const right = 'right' in spot && spot.right !== undefined ? spot.right - box.x : undefined
  const edge = box.x + pillLeft(x - box.x, width, box.width, right)
  const left = edge - (PILL_MAX_W - width) / 2
  const place = 'top' in spot ? {top: spot.top} : {bottom: box.height - spot.foot}
  const isLost = tone === 'lost'
  return (
    <Animated.View
      entering={FadeIn.duration(160)}
      exiting={FadeOut.duration(120)}
      style={[styles.slot, {left, ...place}]}
    >
      <View
        testID="sigFacePill"
        onLayout={({nativeEvent: {layout}}) => {
          const drawn = Math.round(layout.width)
          if (drawn > 0 && drawn !== width) setWidth(drawn)
        }}
        style={[styles.pill, isLost ? styles.lost : styles.left]}
      >
        <Text
          numberOfLines={2}
          maxFontSizeMultiplier={1.6}
          style={[styles.word, isLost && {color: S.ink}]}
        >
          {label}
        </Text>
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  slot: {position: 'absolute', width: PILL_MAX_W, alignItems: 'center', pointerEvents: 'none'},
  pill: {maxWidth: PILL_MAX_W, minHeight: 18, paddingHorizontal: 8, borderRadius: scap(18)},
  lost: {backgroundColor: S.emberBright},
  left: {backgroundColor: S.duskDeep, borderWidth: 1, borderColor: S.glassLine},
  word: {
    color: S.text,
    fontSize: SFONT.small,
    lineHeight: 17,
    fontWeight: '800',
    textAlign: 'center',
  },
})
