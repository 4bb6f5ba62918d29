import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {LONGEST_REFUSAL} from '@/lib/quotes/limits'
import {quoteCustomerName} from '@/lib/quotes/quotes'
import {isolated} from '@/lib/strings/text'
import {useOpenState} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSureSellerDeclineQuoteMutation} from '@/state/quotes/queries/quotes'

interface Props {
  control: Dialog.DialogControl
  request?: QuoteRequest
}

/** Where the seller says no to a job, also after a price was sent. */
export function SellerDeclineSheet({control, request}: Props) {
  const {t} = useLingui()
  return (
    <EditSheet fits control={control} testID="sellerDecline">
      <Dialog.ScrollableInner label={t`Decline the request`}>
        <Body request={request} />
      </Dialog.ScrollableInner>
    </EditSheet>
  )
}

function Body({request}: Pick<Props, 'request'>) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {textStart} = useReading()
  const {close} = Dialog.useDialogContext()
  const playHaptic = useHaptics()
  const decline = useSureSellerDeclineQuoteMutation()
  const {isBusy, once} = useOnce({rests: 600})
  const [reason, setReason] = useOpenState(`no to quote ${request?.id}`, '')
  useEditUnsaved(!!reason.trim(), true, isBusy)
  const name = request ? isolated(quoteCustomerName(request, i18n)) : ''
  const label = isBusy ? t`Declining…` : t`Decline the request`

  const submit = async () => {
    if (!request) return
    playHaptic('Light')
    try {
      await decline.mutateAsync({id: request.id, reason: reason.trim() || null})
      close(() => Toast.show(t`${name} knows that you can’t take it`))
    } catch (error) {
      Toast.showError(error, textOf(error, t`The request could not be declined.`))
    }
  }

  return (
    <View style={a.gap_lg}>
      <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.leading_snug, textStart]}>
        {t`Decline the request`}
      </Text>
      <Text style={[a.text_md, a.leading_snug, textStart, atoms.text_contrast_medium]}>
        {request?.status === 'quoted'
          ? t`${name} can no longer accept the price that you sent.`
          : t`${name} will be told that you can’t take this job.`}
      </Text>
      <Field
        testID="quoteSellerDeclineReason"
        optional
        multiline
        numberOfLines={3}
        label={t`Reason`}
        helper={t`${name} reads it.`}
        maxLength={LONGEST_REFUSAL}
        editable={!isBusy}
        value={reason}
        onChangeText={setReason}
      />
      <View style={a.gap_sm}>
        <Button
          testID="quoteSellerDeclineConfirm"
          label={label}
          color="negative"
          size="large"
          aria-busy={isBusy}
          disabled={isBusy || !request}
          onPress={() => once(submit)}
        >
          <ButtonText>{label}</ButtonText>
        </Button>
        <Button label={t`Cancel`} color="secondary" size="large" onPress={() => close()}>
          <ButtonText>{t`Cancel`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}
