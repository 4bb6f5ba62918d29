import {useLingui} from '@lingui/react/macro'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useLiveJob} from '@/state/rides/live-job'
import {openRidePage} from '@/state/rides/open'

/** The ride that is under way, for as long as there is one. */
export function RideLine() {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {row} = useReading()
  const job = useLiveJob()
  if (!job) return null
  return (
    <PressableScale
      testID="todayRideLine"
      accessibilityRole="button"
      accessibilityLabel={job.line}
      accessibilityHint={t`Opens your ride`}
      onPress={() => openRidePage()}
      style={[
        row,
        a.align_center,
        a.gap_md,
        a.mx_lg,
        a.px_lg,
        a.py_md,
        a.rounded_xl,
        {minHeight: 56, backgroundColor: palette.primary_50},
      ]}
    >
      <Car size="md" fill={palette.primary_700} />
      <Text
        accessibilityLiveRegion="polite"
        style={[a.flex_1, a.text_md, a.font_semi_bold, a.leading_snug, a.tabular]}
      >
        {job.line}
      </Text>
      <RowChevron />
    </PressableScale>
  )
}
