/*
 * Draws one agent as a pressable card: initials, name with tags, office, and how many of their
 * people are confirmed. The fields go straight to the kit's smaller parts; what is worked out here
 * is whether the agent is at work and which words stand in for a missing name. The row keeps no
 * state, and a press passes on nothing but the id.
 */
import {useLingui} from '@lingui/react/macro'
import {type NavigationProp, useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type DistributionAgent, isAtWork} from '@/lib/distribution/api/types'
import {Card} from './Card'
import {useDir} from './dir'
import {InitialsAvatar} from './InitialsAvatar'
import {CountPair} from './Numeral'
import {ProgressTrack} from './ProgressTrack'
import {Tag} from './Tag'

/** An agent with what became of their people. A press opens the agent's page. */
export function AgentRow({agent}: {agent: DistributionAgent}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row, text, alignStart} = useDir()
  // The compiler checks the route and its parameters against this literal, not against the
  // navigator's own list: if the route is renamed there, it has to be renamed here, too.
  const navigation = useNavigation<NavigationProp<{AgentDetail: {agentId: string}}>>()
  // With no people the pair still reads 0 / 0, but the bar is left out.
  const {name, officeName, confirmedCount, peopleCount} = agent
  const isMuted = !isAtWork(agent)
  // `||` and not `??`, because an empty name counts as missing, too. The avatar gets the raw name,
  // or its initials would be those of the placeholder.
  const agName = name || t`Agent without a name`
  return (
    <Card
      label={t`Open ${agName}`}
      style={[a.p_lg, a.gap_md]}
      onPress={() => navigation.navigate('AgentDetail', {agentId: agent.id})}
    >
      <View style={[row, a.align_center, a.gap_md]}>
        <InitialsAvatar name={name} />
        <View style={[a.flex_1, a.gap_2xs, alignStart]}>
          <View style={[row, a.align_center, a.gap_xs, a.max_w_full]}>
            <Text
              numberOfLines={1}
              style={[a.text_md, a.font_bold, a.flex_shrink, text, isMuted && text_contrast_medium]}
            >
              {agName}
            </Text>
            {agent.role === 'super_agent' && <Tag tone="accent" label={t`Supervisor`} />}
            {isMuted && <Tag label={t`Inactive`} />}
          </View>
          {!!officeName && (
            <Text numberOfLines={1} style={[a.text_sm, text_contrast_medium, text]}>
              {officeName}
            </Text>
          )}
        </View>
        <CountPair value={confirmedCount} total={peopleCount} />
      </View>
      {peopleCount > 0 && (
        <ProgressTrack value={confirmedCount} total={peopleCount} muted={isMuted} />
      )}
    </Card>
  )
}
