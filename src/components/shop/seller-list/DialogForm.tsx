import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {FormTitle} from '@/components/forms/FormTitle'
import {Still} from '@/components/forms/Still'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useTellFailure} from '@/state/shell/tell-failure'

/**
 * Sends a dialog's form once. What fails stands in the form, and nothing typed is lost. Where the form was
 * closed meanwhile, a toast tells it.
 */
export function useSending() {
  const {isBusy, once} = useOnce()
  const [error, setError] = useState<string>()
  const {isHere, fail} = useTellFailure(setError)
  return {
    isBusy,
    error,
    /** `close` is left out when the form was closed meanwhile: another one may stand there. */
    send: (act: () => Promise<unknown>, close?: () => void) =>
      once(async () => {
        setError(undefined)
        try {
          await act()
          if (isHere()) close?.()
          return PLACED
        } catch (failure) {
          fail(failure)
        }
      }),
  }
}

interface Props {
  title: string
  /** What it is about. */
  note?: string
  error?: string
  /** Of the button. */
  label: string
  isBusy: boolean
  onSend: () => void
  children: ReactNode
}

/** A short form in a dialog, with what went wrong above its button. */
export function DialogForm({title, note, error, label, isBusy, onSend, children}: Props) {
  const {atoms} = useTheme()
  return (
    <Dialog.ScrollableInner label={title}>
      <View style={a.gap_xl}>
        <View style={a.gap_xs}>
          <FormTitle>{title}</FormTitle>
          {!!note && (
            <Text emoji style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
              {note}
            </Text>
          )}
        </View>
        <Still isOn={isBusy} style={a.gap_xl}>
          {children}
        </Still>
        <FormError error={error} />
        <SendButton testID="dialogSend" label={label} isBusy={isBusy} onPress={onSend} />
      </View>
    </Dialog.ScrollableInner>
  )
}
