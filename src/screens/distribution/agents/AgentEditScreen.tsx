/*
 * Opens the agent form, empty for a new agent or filled for an existing one. The route's id
 * decides which, and the agent itself is looked up in the list of all agents.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {Error as PageError} from '@/components/List/Error'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useDistributionAgents} from '@/state/distribution/queries/queries'
import type {DistributionScreenProps} from '../routes'
import {AgentForm} from './AgentForm'

/** Makes an agent of somebody who has the app, or changes one. */
export function AgentEditScreen({route}: DistributionScreenProps<'AgentEdit'>) {
  // The parameters may be left out altogether; no id means a new agent.
  const agentId = route.params?.agentId
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data, isError, refetch} = useDistributionAgents()
  const agent = data?.find(({id}) => id === agentId)
  // A new agent's form doesn't wait for the list. With an id, the form appears only once the agent
  // is found, so it never starts out empty for somebody who exists; a list without that id gives
  // the "no longer there" page.
  return (
    <View testID="agentEdit" style={[a.flex_1, atoms.bg]}>
      <ScreenHeader title={agentId ? t`Change the agent` : t`New agent`} />
      {!agentId || agent ? (
        <AgentForm agent={agent} />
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
          <Loading rows={4} />
        </View>
      )}
    </View>
  )
}
