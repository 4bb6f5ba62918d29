/*
 * Lays a small translucent label over the top of a cover, at the end side of the reading direction
 * that isArabic gives, whatever the app's language.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, Text, View} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {getContentTypeLabel} from '@/lib/library/look'
import {grownUpTo} from '@/platform/text-box'
import {useCoverFace} from './face'

/** The kind of a text, in the corner of its cover. */
export function CoverBadge({type, isArabic}: {type: string; isArabic: boolean}) {
  const {i18n} = useLingui()
  const {atEnd} = readingOf(isArabic)
  // The face follows the label's own letters, not isArabic: a translated label may be in another
  // script than the cover.
  const faceFor = useCoverFace()
  const label = getContentTypeLabel(words => i18n._(words), type)
  return (
    <View style={[styles.badge, atEnd(8)]}>
      <Text
        allowFontScaling={false}
        style={[faceFor(label, {fontWeight: '700'}), styles.kind, grownUpTo(1)]}
      >
        {label}
      </Text>
    </View>
  )
}

/**
 * One line of 11 with 2 of padding above and below is 15 points high, so the badge ends 23 below
 * the top.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 8,
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 5,
    backgroundColor: 'rgba(0,0,0,0.35)',
  },
  kind: {
    fontSize: 8,
    lineHeight: 11,
    letterSpacing: 0.5,
    color: 'rgba(255,255,255,0.9)',
    textTransform: 'uppercase',
  },
})
