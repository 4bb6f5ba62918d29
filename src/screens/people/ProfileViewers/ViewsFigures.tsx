import {useLingui} from '@lingui/react/macro'
import {Stat} from '@/components/studio-kit/Stat'
import {StatGroup} from '@/components/studio-kit/StatGroup'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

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

/** Nobody learns elsewhere that it goes both ways. */
export function SeenInTurn() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Text style={[a.text_sm, a.leading_snug, a.px_xl, a.pb_md, atoms.text_contrast_medium]}>
      {t`Whoever’s profile you open sees you among theirs, too.`}
    </Text>
  )
}
