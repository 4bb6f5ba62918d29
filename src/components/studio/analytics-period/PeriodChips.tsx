/*
 * Pairs each period with a translated label and offers them as small pills. The choice is not kept
 * here: the caller passes the period in and stores what onChange reports.
 */
import {useLingui} from '@lingui/react/macro'
import type {Period} from '@/state/studio/period'
import {FilterPills} from './FilterPills'

/**
 * A hook because the labels are translated while rendering.
 */
export function usePeriods(): {key: Period; label: string}[] {
  const {t} = useLingui()
  return [
    {key: '7d', label: t`7 days`},
    {key: '30d', label: t`30 days`},
    {key: '90d', label: t`90 days`},
  ]
}

interface Props {
  period: Period
  onChange: (period: Period) => void
}

/** How far back figures look. */
export function PeriodChips({period, onChange}: Props) {
  const {t} = useLingui()
  return (
    <FilterPills
      size="sm"
      accessibilityLabel={t`Period of the figures`}
      options={usePeriods()}
      activeKey={period}
      onChange={onChange}
    />
  )
}
