/*
 * Lists the agents with a search field, a banner for a run and a button for adding somebody.
 * Agents and runs are two separate queries, renewed together; the state of the agents query alone
 * decides between list, error and placeholder. Searching filters what is already loaded, and the
 * result is then put in order.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {findByWords} from '@/lib/strings/find'
import {AgentRow} from '@/screens/distribution/kit/AgentRow'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {RunBanner} from '@/screens/distribution/kit/RunBanner'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useRenewed} from '@/screens/distribution/kit/useRenewed'
import {useDistributionAgents, useRuns} from '@/state/distribution/queries/queries'
import {useDistributionNavigation} from '../routes'
import {inOrder} from './order'

/** Everybody who registers people, and how far they are. */
export function AgentsScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const width = useContentWidth()
  const navigation = useDistributionNavigation()
  const agents = useDistributionAgents()
  // The whole query object is kept as well, because useRenewed takes it together with the one for
  // the runs.
  const {data, isError, refetch} = agents
  const runs = useRuns()
  useRenewed(agents, runs)
  // Pulling down reloads both queries, and the promise is fulfilled only when both are.
  const pull = usePull(() => Promise.all([refetch(), runs.refetch()]))
  const [query, setQuery] = useState('')
  // Goes without an agentId, unlike the Edit button in AgentHead, since there is no agent yet.
  const add = () => navigation.navigate('AgentEdit')
  const label = t`Add an agent`
  // Data is checked before the error, so a failed reload leaves the list standing. An empty list
  // has two meanings: with agents loaded, the search matched none of them; with none loaded, the
  // invitation to add the first one appears, and the search field is hidden. The banner gets the
  // first run of kind rehearsal, or undefined while the runs are missing.
  return (
    <View testID="distributionAgents" style={[a.flex_1, atoms.bg]}>
      <ScreenHeader
        title={t`Agents`}
        actions={data && <HeadButton testID="addAgent" icon={Plus} label={label} onPress={add} />}
      />
      <View style={[a.gap_sm, a.pb_sm, width]}>
        {!!data?.length && (
          <View style={a.px_lg}>
            <SearchInput label={t`Search agents`} value={query} onChangeText={setQuery} />
          </View>
        )}
        <RunBanner run={runs.data?.find(({kind}) => kind === 'rehearsal')} />
      </View>
      {data ? (
        <List
          data={inOrder(findByWords(data, query, ({name}) => name ?? ''))}
          keyExtractor={({id}) => id}
          renderItem={({item}) => (
            <View style={[a.px_lg, a.pb_sm, width]}>
              <AgentRow agent={item} />
            </View>
          )}
          keyboardDismissMode="on-drag"
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{paddingBottom: 96}}
          {...pull}
          ListEmptyComponent={
            data.length ? (
              <Empty sentence={t`No agent matches.`} />
            ) : (
              <Empty
                icon={People}
                sentence={t`Agents register people and confirm them. Add the first one.`}
                action={{label, onPress: add, primary: true}}
                page
              />
            )
          }
        />
      ) : isError ? (
        <LoadError
          variant="page"
          sentence={t`The agents could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={a.px_lg}>
          <Loading rows={7} leading="face" subtitle />
        </View>
      )}
    </View>
  )
}
