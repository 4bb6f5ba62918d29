/*
 * One line that tells how many people are in the shop at the moment, with a dot before it. An
 * unknown count leaves the row empty but keeps its height, 0 gives a faint dot and a sentence of
 * its own, and more gives the success colour and a plural. The live region is off, so a changing
 * count is not announced.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {useLiveVisitorsQuery} from '@/state/studio/queries/analytics/sales'
import {useInFront} from '@/state/studio/rooms/tab-focus'

/** Who looks round the shop right now. Nobody asks while another page is in front. */
export function LiveVisitors() {
  const {t} = useLingui()
  const {text_contrast_low, text_contrast_medium} = useTheme().atoms
  const {success} = useStatusColors()
  const {row} = useReading()
  // Undefined means no answer yet, while 0 is an answer. The check below is therefore against
  // undefined; a plain truth test would hide the sentence for an empty shop.
  const count = useLiveVisitorsQuery(useInFront()).data?.count
  return (
    // Its place is kept: what stands below must not jump.
    <View
      testID="liveVisitors"
      accessibilityLiveRegion="none"
      style={[row, a.align_center, a.gap_sm, a.px_xs, {minHeight: 20}]}
    >
      {count !== undefined && (
        <>
          <View
            aria-hidden
            style={[
              a.rounded_full,
              {width: 8, height: 8, backgroundColor: count > 0 ? success : text_contrast_low.color},
            ]}
          />
          <Text style={[a.text_sm, a.font_medium, a.tabular, text_contrast_medium]}>
            {count > 0
              ? t`${plural(count, {one: '# person is in your shop now', other: '# people are in your shop now'})}`
              : t`Nobody is in your shop right now`}
          </Text>
        </>
      )}
    </View>
  )
}
