/*
 * Draws small dark badges in a lower corner of a picture, at the end of the reading direction: an
 * arrow mark where part of the picture is cut off, and ALT where it has a description. Each
 * depends on its own prop, and one preference makes both larger.
 */
import {Trans} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {ArrowsDiagonalOut_Stroke2_Corner0_Rounded as Grow} from '@/components/icons/ArrowsDiagonalOut'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useLargeAltBadgeEnabled} from '@/state/preferences'

/** Says that a picture is described, and that there is more of it than is shown. */
export function PictureBadges({hasAlt, cropped}: {hasAlt: boolean; cropped: boolean}) {
  const large = useLargeAltBadgeEnabled()
  const reading = useReading()
  return (
    <View style={[styles.corner, reading.atEnd(8)]}>
      {cropped && (
        <View style={[styles.badge, large && styles.large]}>
          <Grow width={large ? 16 : 11} fill="#FFFFFF" />
        </View>
      )}
      {hasAlt && (
        <View style={[styles.badge, large && styles.large]}>
          <Text allowFontScaling={false} style={[styles.text, large && a.text_sm]}>
            <Trans comment="Short for alternative text, on a picture that has one">ALT</Trans>
          </Text>
        </View>
      )}
    </View>
  )
}

/**
 * Heights are fixed at 17 and 28, and the ALT text opts out of the system's font scaling, so it
 * cannot outgrow them. The large entry follows badge in the style arrays and overrides its size,
 * padding and radius.
 */
const styles = StyleSheet.create({
  corner: {position: 'absolute', bottom: 8, flexDirection: 'row', gap: 4},
  badge: {
    height: 17,
    minWidth: 17,
    paddingHorizontal: 5,
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.48)',
  },
  large: {height: 28, minWidth: 28, paddingHorizontal: 8, borderRadius: 8},
  text: {color: '#FFFFFF', fontSize: 11, lineHeight: 13, fontWeight: '700'},
})
