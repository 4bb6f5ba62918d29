import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {SendButton} from '@/components/forms/buttons'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {generateRehearsal} from '@/lib/distribution/api/requests'
import type {Run} from '@/lib/distribution/api/types'
import {Card} from '@/screens/distribution/kit/Card'
import {useDir} from '@/screens/distribution/kit/dir'
import {Notice} from '@/screens/distribution/kit/Notice'
import {Tag} from '@/screens/distribution/kit/Tag'
import {useRegisterChanged} from '@/state/distribution/useRegisterChanged'
import {useSend} from '@/state/distribution/useSend'

const REHEARSAL = {agents: 8, offices: 4, people: 500, confirmedRatio: 0.35}

/** Makes people, agents and offices to practise with. Each press makes further ones. */
export function GenerateCard({runs = []}: {runs?: Run[]}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row, text} = useDir()
  const registerChanged = useRegisterChanged()
  const {isBusy, error, send} = useSend()
  const generate = () =>
    send({
      act: async () => {
        await generateRehearsal(REHEARSAL)
        registerChanged()
      },
      failed: t`The rehearsal data could not be made.`,
    })
  const {people, agents, offices} = REHEARSAL
  return (
    <Card style={[a.p_lg, a.gap_lg]}>
      <View style={a.gap_xs}>
        <Text accessibilityRole="header" style={[a.text_lg, a.font_bold, text]}>
          {t`Practise first`}
        </Text>
        <Text style={[a.text_sm, a.leading_snug, text_contrast_medium, text]}>
          {t`Adds ${people} made-up people, ${agents} agents and ${offices} offices. Under Maintenance they can be deleted together.`}
        </Text>
      </View>
      {runs.length > 0 && (
        <View style={[row, a.flex_wrap, a.gap_sm]}>
          {runs.map(({name}) => (
            <Tag key={name} label={name} />
          ))}
        </View>
      )}
      {!!error && <Notice tone="negative" message={error} />}
      <SendButton
        testID="generateRehearsal"
        label={t`Make rehearsal data`}
        isBusy={isBusy}
        disabled={isBusy}
        onPress={generate}
      />
    </Card>
  )
}
