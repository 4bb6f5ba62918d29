import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {interests, useInterestsDisplayNames} from '@/state/interests'
import {useOnboardingChoice} from './choice'

interface Props {
  chosen: string[]
  onChange: (chosen: string[]) => void
}

/** Every interest, to be chosen or not. */
export function InterestChips({chosen, onChange}: Props) {
  const {t} = useLingui()
  const row = useRow()
  const names = useInterestsDisplayNames()
  return (
    <Toggle.Group label={t`Your interests`} values={chosen} onChange={onChange}>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {interests.map(interest => (
          <Toggle.Item
            key={interest}
            testID={`interest-${interest}`}
            name={interest}
            label={names[interest]}
            hitSlop={0}
          >
            <InterestButton interest={interest} />
          </Toggle.Item>
        ))}
      </View>
    </Toggle.Group>
  )
}

function InterestButton({interest}: {interest: string}) {
  const {box, ink} = useOnboardingChoice()
  const names = useInterestsDisplayNames()
  return (
    <View style={box}>
      <Text style={[a.font_semi_bold, a.user_select_none, {color: ink}]}>{names[interest]}</Text>
    </View>
  )
}
