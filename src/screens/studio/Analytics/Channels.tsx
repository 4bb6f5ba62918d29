import {useLingui} from '@lingui/react/macro'
import {Bars} from '@/components/studio/charts/Bars'
import {HBar} from '@/components/studio/charts/HBar'
import {moneyText} from '@/components/studio-kit/Money'
import type {SalesChannel} from '@/lib/studio/api/analytics-reports'
import {sourceColor, sourceLabel} from './sources'

interface Props {
  channels: readonly SalesChannel[]
  currency: string
}

/** What each source brought, as a bar against the best of them. */
export function Channels({channels, currency}: Props) {
  const {t, i18n} = useLingui()
  const best = Math.max(0, ...channels.map(({revenue = 0}) => revenue))
  return (
    <Bars>
      {channels.map(({source, revenue = 0}) => (
        <HBar
          key={source}
          label={sourceLabel(source, t)}
          value={moneyText(revenue, currency, i18n.locale).shown}
          share={best ? revenue / best : 0}
          color={sourceColor(source)}
        />
      ))}
    </Bars>
  )
}
