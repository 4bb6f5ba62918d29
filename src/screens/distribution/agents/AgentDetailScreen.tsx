/*
 * Shows one agent with a searchable list of their people. The agent is picked out of the list of
 * all agents by the id in the route, while the people come from the local register, which may
 * still be incomplete. The outer component settles whether the agent is there; `Agent` then keeps
 * the search and chooses the words for an empty list.
 */
import {useLingui} from '@lingui/react/macro'
import {useDeferredValue, useState} from 'react'
import {View} from 'react-native'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {Error as PageError} from '@/components/List/Error'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import type {DistributionAgent} from '@/lib/distribution/api/types'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useDeferredPeopleSearch, useLocalRegisterState} from '@/state/distribution/people'
import {useDistributionAgents} from '@/state/distribution/queries/queries'
import {useSyncActivity} from '@/state/distribution/sync'
import {PeopleList} from '../people/PeopleList'
import type {DistributionScreenProps} from '../routes'
import {AgentHead} from './AgentHead'

/** One agent: how far they are, and their people. */
export function AgentDetailScreen({route}: DistributionScreenProps<'AgentDetail'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const {data, isError, refetch} = useDistributionAgents()
  // Undefined both while the list loads and when the id isn't in it; the cases below tell the two
  // apart by `data`.
  const agent = data?.find(({id}) => id === route.params.agentId)
  // Order matters: an agent that was found is shown even if a later refetch failed, and "no longer
  // there" is said only when a list has arrived without them. The error page is for having no list
  // at all.
  return (
    <View testID="agentDetail" style={[a.flex_1, bg]}>
      <ScreenHeader
        title={agent ? agent.name || t`Agent without a name` : t`Agent`}
        subtitle={agent?.officeName}
      />
      {agent ? (
        <Agent agent={agent} />
      ) : data ? (
        <PageError icon={PersonX} title={t`This agent is no longer there.`} />
      ) : isError ? (
        <LoadError
          variant="page"
          sentence={t`The agent could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={a.px_lg}>
          <Loading stats={3} />
          <Loading rows={5} leading="face" subtitle />
        </View>
      )}
    </View>
  )
}

function Agent({agent}: {agent: DistributionAgent}) {
  const {t} = useLingui()
  const [typed, setTyped] = useState('')
  const people = useDeferredPeopleSearch(typed, {agentId: agent.id})
  // An empty result means "nobody" only once the register is whole; before that, the person may
  // simply not have arrived.
  const isWhole = useLocalRegisterState() === 'whole'
  const {hasFailed} = useSyncActivity()
  // In step with the people: the field would go away under the finger.
  const query = useDeferredValue(typed).trim()
  // The search field stays while there are people or a query: typing "zz" with no match leaves it
  // in place, so it can be cleared. For an empty list, an incomplete register with a query or a
  // failed sync says "so far"; a whole one names the query or says that the register is empty; an
  // incomplete one with neither shows loading rows.
  return (
    <PeopleList
      people={people}
      header={
        <View style={a.pb_sm}>
          <AgentHead agent={agent} />
          {(people.length > 0 || !!query) && (
            <View style={[a.px_lg, a.pt_lg]}>
              <SearchInput label={t`Search people`} value={typed} onChangeText={setTyped} />
            </View>
          )}
        </View>
      }
      empty={
        !isWhole && (query || hasFailed) ? (
          <Empty sentence={t`Nobody found so far. Part of your register is still to come.`} />
        ) : query ? (
          <Empty sentence={t`Nobody found for “${query}”`} />
        ) : isWhole ? (
          <Empty sentence={t`Nobody is in this agent’s register yet.`} />
        ) : (
          <View style={a.px_lg}>
            <Loading rows={5} leading="face" subtitle />
          </View>
        )
      }
    />
  )
}
