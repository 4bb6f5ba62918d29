import {useLingui} from '@lingui/react/macro'
import {Stat} from '@/components/studio-kit/Stat'
import {StatGroup} from '@/components/studio-kit/StatGroup'

interface Props {
  views?: number
  visitors?: number
}

/** How often one's profile was looked at, and by how many. */
export function ViewsFigures({views, visitors}: Props) {
  const {t} = useLingui()
  return (
    <StatGroup>
      <Stat label={t`Views`} count={views} />
      <Stat label={t`Visitors`} count={visitors} />
    </StatGroup>
  )
}
