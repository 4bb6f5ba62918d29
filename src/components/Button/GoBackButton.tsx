import {useLingui} from '@lingui/react/macro'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {useReading} from '@/components/kit/reading'
import {useTheme} from '@/components/theme'
import {Button, type ButtonProps} from './Button'

/** The round arrow that leads back, at the top of a page. */
export function GoBackButton(props: Partial<ButtonProps>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <Button
      label={t`Go back`}
      size="small"
      variant="ghost"
      color="secondary"
      shape="round"
      {...props}
    >
      <ArrowLeft width={22} fill={atoms.text.color} style={reading.mirror} />
    </Button>
  )
}
