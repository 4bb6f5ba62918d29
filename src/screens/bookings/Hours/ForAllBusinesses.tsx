import {useLingui} from '@lingui/react/macro'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useProjectsQuery} from '@/state/business/queries/projects'

/** The hours are the account's: whoever has several businesses changes them for each. */
export function ForAllBusinesses() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data = []} = useProjectsQuery()
  if (data.filter(({store}) => store).length < 2) return null
  return (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
      {t`These hours are for all your businesses together.`}
    </Text>
  )
}
