/*
 * Shows how far one agent has come, with a row for calling and buttons that lead on to other
 * screens. Everything is worked out from the agent passed in, and nothing is loaded or changed
 * here. The buttons come from one list and hand the agent's id to the next screen.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {CallRow} from '@/components/studio-kit/CallRow'
import {atoms as a} from '@/components/theme'
import {type DistributionAgent, isAtWork} from '@/lib/distribution/api/types'
import {Card} from '@/screens/distribution/kit/Card'
import {useContentWidth, useDir} from '@/screens/distribution/kit/dir'
import {ProgressTrack} from '@/screens/distribution/kit/ProgressTrack'
import {Stat} from '@/screens/distribution/kit/Stat'
import {useDistributionNavigation} from '../routes'

/** An agent's figures, and what can be done for them. */
export function AgentHead({agent}: {agent: DistributionAgent}) {
  const {t} = useLingui()
  const {row} = useDir()
  const width = useContentWidth()
  const navigation = useDistributionNavigation()
  const {id, name, phone, peopleCount, confirmedCount} = agent
  // Without people the division would be 0 / 0 and show NaN%, so a dash stands in. With 3
  // confirmed of 8 it is 37.5, rounded to 38%.
  const rate = peopleCount ? `${Math.round((confirmedCount / peopleCount) * 100)}%` : '–'
  // The labels double as React keys below, so no two may be alike. Editing passes the id as
  // agentId, the other two as targetAgentId.
  const ways = [
    {label: t`Edit`, onPress: () => navigation.navigate('AgentEdit', {agentId: id})},
    {
      label: t`Add a person`,
      onPress: () => navigation.navigate('PersonEdit', {targetAgentId: id}),
    },
    {label: t`Import`, onPress: () => navigation.navigate('Import', {targetAgentId: id})},
  ]
  return (
    <View style={[a.px_lg, a.pt_sm, a.gap_md, width]}>
      <Card style={[a.p_lg, a.gap_lg]}>
        <View style={[row, a.gap_lg, a.flex_wrap, a.justify_between]}>
          <Stat label={t`People`} value={peopleCount} />
          <Stat
            label={t({message: 'Confirmed', context: 'People'})}
            value={confirmedCount}
            positive
          />
          <Stat label={t`Rate`} value={rate} />
        </View>
        <ProgressTrack value={confirmedCount} total={peopleCount} muted={!isAtWork(agent)} />
        <CallRow showsNumber testID="agentCall" name={name || t`Agent`} phone={phone} />
      </Card>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {ways.map(({label, onPress}) => (
          <Button key={label} label={label} color="secondary" size="small" onPress={onPress}>
            <ButtonText>{label}</ButtonText>
          </Button>
        ))}
      </View>
    </View>
  )
}
