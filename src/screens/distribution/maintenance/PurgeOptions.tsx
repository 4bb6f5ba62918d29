/*
 * Offers the three scopes of a deletion and reports the chosen one through onChoose, without
 * deleting anything itself. Two of them report their scope at once; the one for an agent first
 * opens a list and passes on the id and the label picked there. Whether an option is disabled or
 * busy is decided by the props from the screen.
 */
import {useLingui} from '@lingui/react/macro'
import * as Select from '@/components/Select'
import * as Toast from '@/components/Toast'
import type {PurgeWish} from '@/lib/distribution/api/types'
import {useDistributionAgents} from '@/state/distribution/queries/queries'
import {inOrder} from '../agents/order'
import {PurgeOption} from './PurgeOption'

interface Props {
  disabled: boolean
  /** The one that is looked at or carried out. */
  busyScope?: PurgeWish['scope']
  onChoose: (scope: PurgeWish['scope'], agentId?: string, agentName?: string) => void
}

/** The parts of the register that can be deleted as a whole. */
export function PurgeOptions({disabled, busyScope, onChoose}: Props) {
  const {t} = useLingui()
  // With busyScope 'agent' only the agent's option gets isBusy true, while disabled is the same
  // for each. A backup or a restore leaves busyScope undefined, so none of them spins.
  const of = (scope: PurgeWish['scope']) => ({disabled, isBusy: busyScope === scope})
  return (
    <>
      <PurgeOption
        {...of('rehearsal')}
        title={t`Delete rehearsal data`}
        body={t`Everybody and everything that was made to practise with.`}
        onPress={() => onChoose('rehearsal')}
      />
      <OfOneAgent {...of('agent')} onChoose={(id, name) => onChoose('agent', id, name)} />
      <PurgeOption
        {...of('everything')}
        title={t`Delete everything`}
        body={t`All people, and all agents but the supervisors.`}
        onPress={() => onChoose('everything')}
      />
    </>
  )
}

interface AgentProps {
  disabled: boolean
  isBusy: boolean
  onChoose: (agentId: string, name: string) => void
}

function OfOneAgent({onChoose, ...state}: AgentProps) {
  const {t} = useLingui()
  const {data, refetch} = useDistributionAgents()
  const agents = inOrder(data ?? []).map(({id, name}) => ({
    value: id,
    label: name || t`Agent without a name`,
  }))
  // The select hands back only the id, so the name is looked up in the list again. It is the label
  // with its fallback, which gives the prompt something to call an agent without a name.
  const choose = (agentId: string) =>
    onChoose(agentId, agents.find(({value}) => value === agentId)?.label ?? '')
  // The list may not have come yet, or not come at all.
  const load = async () => {
    // Pressed without data, the card fetches the list instead of opening an empty select. Once the
    // list is there, it takes another press to open it.
    const {error} = await refetch()
    if (error) Toast.showError(error)
  }
  return (
    <Select.Root onValueChange={choose} disabled={state.disabled}>
      <Select.Trigger label={t`Choose an agent`}>
        {({props}) => (
          <PurgeOption
            {...state}
            title={t`Delete an agent’s people`}
            body={t`The agent stays, with an empty register.`}
            onPress={data ? props.onPress : load}
          />
        )}
      </Select.Trigger>
      <Select.Content
        label={t`Choose an agent`}
        items={agents}
        renderItem={({value, label}) => (
          <Select.Item value={value} label={label}>
            <Select.ItemText>{label}</Select.ItemText>
          </Select.Item>
        )}
      />
    </Select.Root>
  )
}
