import {useLingui} from '@lingui/react/macro'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {useKitRTL} from '@/components/kit/direction'
import {useTheme} from '@/components/theme'
import {Button, type ButtonProps} from './Button'

const mirrored = {transform: [{scaleX: -1}]}

/** The round arrow that leads back, at the top of a page. */
export function GoBackButton(props: Partial<ButtonProps>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const rtl = useKitRTL()
  return (
    <Button
      label={t`Go back`}
      size="small"
      variant="ghost"
      color="secondary"
      shape="round"
      {...props}
    >
      <ArrowLeft width={22} fill={atoms.text.color} style={rtl && mirrored} />
    </Button>
  )
}
