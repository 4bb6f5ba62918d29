import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {FormError} from '@/components/forms/FormError'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {H3, P} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'

interface Props {
  title: string
  /** Stand above the page's own text. */
  instructions?: ReactNode[]
  text?: ReactNode
  error?: string
  /** What the page is sent with. */
  footer?: ReactNode
  children?: ReactNode
}

/** A page of a dialog in which somebody changes their account. */
export function DialogPage({title, instructions = [], text, error, footer, children}: Props) {
  const {atoms} = useTheme()
  return (
    <Dialog.ScrollableInner label={title}>
      <View style={a.gap_lg}>
        <View style={a.gap_sm}>
          <H3>{title}</H3>
          {instructions.map((line, index) => (
            <P key={index}>{line}</P>
          ))}
          {text && <P style={atoms.text_contrast_high}>{text}</P>}
        </View>
        {children}
        <FormError error={error} />
        {footer}
      </View>
    </Dialog.ScrollableInner>
  )
}

interface DoneProps {
  title: string
  text?: ReactNode
  /** The dialog closes by itself. */
  closes?: boolean
}

/** The last page: what was changed. */
export function DonePage({title, text, closes = false}: DoneProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  const {close} = Dialog.useDialogContext()
  return (
    <Dialog.ScrollableInner label={title}>
      <View style={[a.gap_md, a.align_center, a.pb_lg]}>
        <CircleCheck size={56} style={{color: success}} />
        <H3 style={a.text_center}>{title}</H3>
        {text && <P style={[a.text_center, atoms.text_contrast_high]}>{text}</P>}
      </View>
      {!closes && (
        <Button label={t`Done`} size="large" color="primary" onPress={() => close()}>
          <ButtonText>{t`Done`}</ButtonText>
        </Button>
      )}
    </Dialog.ScrollableInner>
  )
}
