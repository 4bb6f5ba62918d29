import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useTickEveryMinute} from '@/components/controls/tick'
import {StatusChip} from '@/components/creator/StatusChip'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {useRow} from '@/components/kit/row'
import {RowMenu} from '@/components/seller-list/RowMenu'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import type {ScheduledPost} from '@/lib/api/mirvak/creator/plans'
import {dateWithTime, formatScheduledDate} from '@/lib/creator/plans'
import {PLAN_STATUSES, statusIn} from '@/screens/StudioWorkspace/focused/kinds/labels'
import {getStatusColor} from './status'
import type {Planning} from './usePlanning'

interface Props {
  post: ScheduledPost
  planning: Planning
}

/** One planned post. A press changes it, or opens the post that came of it. */
export function PlanRow({post, planning}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const colors = useStatusColors()
  const row = useRow()
  const now = useTickEveryMinute()
  const {id, text, status, scheduled_at, error} = post
  const {bg, text: color} = getStatusColor(status, colors)
  const label = statusIn(PLAN_STATUSES, status, words => i18n._(words))
  const left = formatScheduledDate(scheduled_at, now, i18n)
  const date = scheduled_at ? dateWithTime(scheduled_at, i18n) : ''
  const press = planning.pressOf(post)
  const quiet = [a.text_sm, a.tabular, atoms.text_contrast_medium]
  return (
    <View style={[row, a.align_start, a.px_lg]}>
      <Pressable
        testID={`plan-${id}`}
        role={press && 'button'}
        accessibilityLabel={[text, label, date, error].filter(Boolean).join(', ')}
        accessibilityHint={press?.hint ?? ''}
        disabled={!press}
        onPress={press?.open}
        style={({pressed}) => [a.flex_1, a.gap_sm, a.py_md, pressed && {opacity: 0.6}]}
      >
        <Text emoji numberOfLines={3} style={[a.text_md, a.leading_snug]}>
          {text}
        </Text>
        <View style={[row, a.align_center, a.flex_wrap, {columnGap: 10, rowGap: 4}]}>
          <StatusChip label={label} color={color} bg={bg} />
          <View style={[row, a.align_center, a.gap_xs]}>
            <Clock size="xs" fill={atoms.text_contrast_medium.color} />
            <Text style={quiet}>{left}</Text>
          </View>
          {date !== left && <Text style={quiet}>{date}</Text>}
        </View>
        {!!error && (
          <Text style={[a.text_sm, a.leading_snug, {color: colors.danger}]}>{error}</Text>
        )}
      </Pressable>
      <View style={a.py_sm}>
        <RowMenu label={t`More about this planned post`} items={planning.menuOf(post)} />
      </View>
    </View>
  )
}
