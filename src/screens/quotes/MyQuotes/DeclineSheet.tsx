import {useLingui} from '@lingui/react/macro'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {LONGEST_REFUSAL} from '@/lib/quotes/limits'
import {quoteSellerName} from '@/lib/quotes/quotes'
import {isolated} from '@/lib/strings/text'
import {useOpenState} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  control: Dialog.DialogControl
  request?: QuoteRequest
  sellerName?: string
  onDecline: (requestId: string, reason: string | null) => Promise<unknown>
}

/** Where the buyer says no to a price, and why if they like. */
export function DeclineSheet({control, ...rest}: Props) {
  const {t} = useLingui()
  return (
    <EditSheet fits control={control} testID="declineQuote">
      <Dialog.ScrollableInner label={t`Decline the price`} contentContainerStyle={a.gap_lg}>
        <Body {...rest} />
      </Dialog.ScrollableInner>
    </EditSheet>
  )
}

function Body({request, sellerName, onDecline}: Omit<Props, 'control'>) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {textStart} = useReading()
  const playHaptic = useHaptics()
  const {close} = Dialog.useDialogContext()
  const {isBusy, once} = useOnce({rests: 600})
  const [reason, setReason] = useOpenState(`no to quote ${request?.id}`, '')
  useEditUnsaved(!!reason.trim(), true, isBusy)
  const seller = isolated(sellerName ?? (request ? quoteSellerName(request, i18n) : ''))

  const submit = async () => {
    if (!request) return
    playHaptic('Light')
    await attempt(async () => {
      await onDecline(request.id, reason.trim() || null)
      close(() => Toast.show(t`You have declined ${seller}’s price`, {type: 'success'}))
    }, Toast.showError)
  }
  const label = isBusy ? t`Declining…` : t`Decline`
  return (
    <>
      <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.leading_snug, textStart]}>
        {t`Decline the price`}
      </Text>
      <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>
        {t`${seller} will be told that you have declined it. A word about why helps them with the next one.`}
      </Text>
      <Field
        optional
        multiline
        numberOfLines={3}
        label={t`Why`}
        value={reason}
        onChangeText={setReason}
        maxLength={LONGEST_REFUSAL}
        editable={!isBusy}
      />
      <Button
        testID="declineQuoteConfirm"
        label={label}
        color="negative"
        size="large"
        disabled={isBusy || !request}
        onPress={() => once(submit)}
      >
        <ButtonText>{label}</ButtonText>
      </Button>
      <Button label={t`Cancel`} color="secondary" size="large" onPress={() => close()}>
        <ButtonText>{t`Cancel`}</ButtonText>
      </Button>
    </>
  )
}
