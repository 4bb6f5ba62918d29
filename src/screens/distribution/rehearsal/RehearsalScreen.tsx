import {useLingui} from '@lingui/react/macro'
import {RefreshControl, View} from 'react-native'
import * as Layout from '@/components/Layout'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {atoms as a, useTheme} from '@/components/theme'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useImportBatches, useRuns} from '@/state/distribution/queries/queries'
import {Batches} from '../import/Batches'
import {GenerateCard} from './GenerateCard'

/** Everybody's imported files, and people to practise with. */
export function RehearsalScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const width = useContentWidth()
  const imports = useImportBatches()
  const runs = useRuns()
  const pull = usePull(() => Promise.all([imports.refetch(), runs.refetch()]))
  return (
    <View testID="distributionRehearsal" style={[a.flex_1, atoms.bg]}>
      <ScreenHeader title={t`Imports and rehearsals`} />
      <Layout.Content
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_xl, width]}
        refreshControl={
          <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
        }
      >
        <GenerateCard runs={runs.data?.filter(({kind}) => kind === 'rehearsal')} />
        <Batches
          label={t`Imports`}
          query={imports}
          empty={<Empty sentence={t`Nobody has imported a file yet.`} />}
        />
      </Layout.Content>
    </View>
  )
}
