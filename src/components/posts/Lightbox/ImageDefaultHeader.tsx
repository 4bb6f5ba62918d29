/*
 * Draws the round close button in a strip across the top of a picture. A press and the escape
 * gesture of a screen reader both call the same callback, and what closing means is left to the
 * caller.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {createHitslop} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'

interface Props {
  onRequestClose: () => void
  /**
   * The strip starts here and the button 10 below it: an inset of 47 puts its upper edge at 57.
   */
  topInset: number
}

export function ImageDefaultHeader({onRequestClose, topInset}: Props) {
  const {t} = useLingui()
  const {alignEnd, marginEnd} = useReading()
  return (
    <View style={[styles.strip, alignEnd, {top: topInset}]}>
      <Pressable
        role="button"
        accessibilityLabel={t`Close the picture`}
        accessibilityHint={t`Goes back to where you were`}
        hitSlop={createHitslop(16)}
        onPress={onRequestClose}
        onAccessibilityEscape={onRequestClose}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          {width: 44, height: 44, borderRadius: 22, marginTop: 10},
          marginEnd(10),
          {backgroundColor: '#00000077', opacity: pressed ? 0.7 : 1},
        ]}
      >
        <Close width={22} fill="#FFFFFF" />
      </Pressable>
    </View>
  )
}

/**
 * The strip spans the whole width, so box-none lets touches beside the button reach the picture.
 */
const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    pointerEvents: 'box-none',
  },
})
