import {View} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props<Reason extends string> {
  label: string
  reasons: readonly {key: Reason; label: string; emoji?: string}[]
  chosen: Reason | undefined
  onChoose: (reason: Reason) => void
}

/** What is wrong with an order: one of the reasons. */
export function ReasonChoice<Reason extends string>({
  label,
  reasons,
  chosen,
  onChoose,
}: Props<Reason>) {
  const {atoms} = useTheme()
  return (
    <Toggle.Group
      type="radio"
      label={label}
      values={chosen ? [chosen] : []}
      onChange={([reason]) => onChoose(reason as Reason)}
    >
      <View style={a.gap_sm}>
        {reasons.map(({key, label: name, emoji}) => (
          <Toggle.Item
            key={key}
            name={key}
            label={name}
            style={[a.gap_md, a.px_lg, a.py_md, atoms.bg_contrast_25, CARD]}
          >
            <Toggle.Radio />
            <Text style={[a.flex_1, a.text_md, a.font_medium, a.leading_snug]}>{name}</Text>
            {emoji && (
              <Text emoji aria-hidden importantForAccessibility="no" style={a.text_lg}>
                {emoji}
              </Text>
            )}
          </Toggle.Item>
        ))}
      </View>
    </Toggle.Group>
  )
}

const CARD = {borderRadius: RADIUS.surface}
