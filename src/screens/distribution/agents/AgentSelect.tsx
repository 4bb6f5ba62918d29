/*
 * Offers the loaded agents in a drop-down and reports the id of the chosen one. The choice itself
 * belongs to the caller, who passes it back in as value. Until the agents are there the field is
 * locked, and a failed first load puts a row with a retry in its place.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import * as Select from '@/components/Select'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import {useDistributionAgents} from '@/state/distribution/queries/queries'
import {inOrder} from './order'

interface Props {
  value: string | undefined
  onChange: (agentId: string) => void
  disabled?: boolean
}

/** For whom something is done, where those who look after agents do it. */
export function AgentSelect({value, onChange, disabled}: Props) {
  const {t} = useLingui()
  const {data, isError, refetch} = useDistributionAgents()
  // A failed reload with agents still at hand doesn't end here: the list stays usable.
  if (isError && !data) {
    return (
      <LoadError
        variant="row"
        sentence={t`The agents could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  const label = t`Agent`
  // Agents who are not at work can be chosen too, but stand at the end. An empty name gets the
  // substitute label just like a missing one.
  const agents = inOrder(data ?? []).map(({id, name}) => ({
    value: id,
    label: name || t`Agent without a name`,
  }))
  return (
    <View>
      <TextField.LabelText>{label}</TextField.LabelText>
      <Select.Root value={value} onValueChange={onChange} disabled={disabled || !data}>
        <View style={a.flex_row}>
          <Select.Trigger label={label}>
            <Select.ValueText placeholder={data ? t`Choose an agent` : t`Loading…`} />
            <Select.Icon />
          </Select.Trigger>
        </View>
        <Select.Content
          label={label}
          items={agents}
          renderItem={agent => (
            <Select.Item value={agent.value} label={agent.label}>
              <Select.ItemIndicator />
              <Select.ItemText>{agent.label}</Select.ItemText>
            </Select.Item>
          )}
        />
      </Select.Root>
    </View>
  )
}
