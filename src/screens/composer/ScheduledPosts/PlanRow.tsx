import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {useReading} from '@/components/kit/reading'
import {StatusChip} from '@/components/studio-kit/StatusChip'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import type {ScheduledPost} from '@/lib/composer/api/plans'
import {dateWithTime, formatScheduledDate} from '@/lib/composer/plans'
import {PLAN_STATUSES, statusIn} from '@/screens/studio/StudioWorkspace/focused/kinds/labels'
import {useTickEveryMinute} from '@/state/device/tick'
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
  const {listed, row, inLine} = useReading()
  const now = useTickEveryMinute()
  const {id, text, status, scheduled_at, error} = post
  const {bg, text: color} = getStatusColor(status, colors)
  const label = statusIn(PLAN_STATUSES, status, words => i18n._(words))
  const left = formatScheduledDate(scheduled_at, now, i18n)
  const hasTime = !Number.isNaN(Date.parse(scheduled_at ?? ''))
  const date = hasTime ? dateWithTime(scheduled_at!, i18n) : ''
  const press = planning.pressOf(post)
  return (
    <View style={[row, a.align_start, a.px_lg]}>
      <Pressable
        testID={`plan-${id}`}
        role={press && 'button'}
        accessibilityLabel={listed([text, label, date, error])}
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
          <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
            {inLine(left, date !== left && date)}
          </Text>
        </View>
        {!!error && (
          <Text style={[a.text_sm, a.leading_snug, {color: colors.danger}]}>{error}</Text>
        )}
      </Pressable>
      {planning.hasMenu(post) && (
        <Button
          label={t`More about this planned post`}
          size="small"
          variant="ghost"
          color="secondary"
          shape="round"
          hitSlop={6}
          style={a.mt_sm}
          onPress={() => planning.openMenu(post)}
        >
          <ButtonIcon icon={Dots} />
        </Button>
      )}
    </View>
  )
}
