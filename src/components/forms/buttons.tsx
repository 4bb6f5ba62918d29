import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  testID?: string
  label: string
  onPress: () => void
}

/** Sends the form. While that takes time it shows so, and keeps its place. */
export const SendButton = ({isBusy, ...rest}: Props & {isBusy?: boolean; disabled?: boolean}) => (
  <Button {...rest} size="large" color="primary" aria-busy={isBusy}>
    <ButtonText>{rest.label}</ButtonText>
    {isBusy && <ButtonIcon icon={Loader} />}
  </Button>
)

/** A way aside from the form. */
export function QuietButton({
  icon: Icon,
  ...props
}: Props & {disabled?: boolean; icon?: IconComponent}) {
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const color = props.disabled ? atoms.text_contrast_medium.color : palette.primary_600
  return (
    <Button {...props} style={[a.py_xs, a.gap_xs, reading.selfStart]}>
      {Icon && <Icon size="sm" fill={color} />}
      <Text style={[a.text_sm, a.font_semi_bold, a.tabular, {color}]}>{props.label}</Text>
    </Button>
  )
}
