import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {Icon, type KitIcon} from '@/components/studio-kit/Icon'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  testID: string
  icon: KitIcon
  line: string
  hint: string
  onPress: () => void
}

/** Something that is on its way to the user at this moment. */
export function UnderWay({testID, icon, line, hint, onPress}: Props) {
  const {palette} = useTheme()
  const {row} = useReading()
  return (
    <PressableScale
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={line}
      accessibilityHint={hint}
      onPress={onPress}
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
      <Icon icon={icon} size="md" tone="accent" />
      <Text
        emoji
        accessibilityLiveRegion="polite"
        style={[a.flex_1, a.text_md, a.font_semi_bold, a.leading_snug, a.tabular]}
      >
        {line}
      </Text>
      <RowChevron />
    </PressableScale>
  )
}
