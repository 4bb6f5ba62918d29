import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button} from '@/components/Button/Button'
import {MinusIcon} from '@/components/icons/MinusIcon'
import {PlusSmall_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusSmall'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {readNumber} from '@/lib/numbers/read'
import {Field} from './kit'

interface Props {
  label: string
  value: string
  least: number
  disabled: boolean
  onChange: (value: string) => void
}

/** A count that is typed, or taken a step up or down. */
export function CountField({label, value, least, disabled, onChange}: Props) {
  const {t} = useLingui()
  const {color} = useTheme().atoms.text
  const count = readNumber(value) ?? Math.max(0, least)
  const button = {color: 'secondary', size: 'large', shape: 'round'} as const
  return (
    <View style={[useReading().row, a.align_end, a.gap_sm]}>
      <Button
        {...button}
        label={t`One less`}
        disabled={disabled || count <= least}
        onPress={() => onChange(String(count - 1))}
      >
        <MinusIcon size={18} style={{color}} />
      </Button>
      <Field
        label={label}
        keyboardType="numbers-and-punctuation"
        editable={!disabled}
        value={value}
        onChangeText={onChange}
      />
      <Button
        {...button}
        label={t`One more`}
        disabled={disabled}
        onPress={() => onChange(String(count + 1))}
      >
        <Plus size="sm" fill={color} />
      </Button>
    </View>
  )
}
