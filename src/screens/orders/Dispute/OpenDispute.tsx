import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {Still} from '@/components/forms/Still'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {ReasonChoice} from '@/components/orders/ReasonChoice'
import {PhotoTiles, usePhotosOnWay} from '@/components/single-image/PhotoTiles'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import {LONGEST_COMPLAINT, MOST_COMPLAINT_PHOTOS} from '@/lib/orders/limits'
import {useComplaint} from '@/state/orders/complaint'
import {useCreateDisputeMutation} from '@/state/orders/queries/disputes'
import {useTellFailure} from '@/state/shell/tell-failure'
import {REASONS, useReasonLabels} from './labels'

interface Props {
  orderId: string
  /** Gets its id. */
  onOpened: (disputeId: string) => void
  /** It may be open although nobody heard of it. */
  onFailed: () => void
}

/** Where a buyer says what is wrong with an order. */
export function OpenDispute({orderId, onOpened, onFailed}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const labels = useReasonLabels()
  const {mutateAsync} = useCreateDisputeMutation()
  const {isBusy, once} = useOnce()
  const complaint = useComplaint(orderId)
  const {reason, words, images, change, discard} = complaint
  const {onBusy, mustWait} = usePhotosOnWay()
  const [trouble, setTrouble] = useState<string>()
  const {fail} = useTellFailure(setTrouble)
  const whileSaving = useWhileSaving()
  useLeave(complaint.isBegun, discard, isBusy ? whileSaving : undefined)

  const send = async () => {
    if (!reason) return setTrouble(t`Choose a reason first.`)
    if (!words.trim()) return setTrouble(t`Say what happened.`)
    if (mustWait()) return
    setTrouble(undefined)
    try {
      const {id} = await mutateAsync({orderId, reason, description: words.trim(), images})
      discard()
      Toast.show(t`The shop knows. You will hear from them here.`, {type: 'success'})
      onOpened(id)
      return PLACED
    } catch (error) {
      fail(error, textOf(error, t`That could not be sent.`))
      onFailed()
    }
  }
  return (
    <View style={a.gap_xl}>
      <Still isOn={isBusy} style={a.gap_xl}>
        <View style={a.gap_xs}>
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
            {t`What is wrong?`}
          </Text>
          <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
            {t`The shop answers first. If you don’t agree, we decide.`}
          </Text>
        </View>
        <ReasonChoice
          label={t`What is wrong?`}
          reasons={REASONS.map(({key, emoji}) => ({key, emoji, label: labels[key]}))}
          chosen={reason}
          onChoose={reason => change({reason})}
        />
        <Field
          testID="disputeWords"
          label={t`What happened`}
          multiline
          numberOfLines={4}
          placeholder={null}
          maxLength={LONGEST_COMPLAINT}
          value={words}
          onChangeText={words => change({words})}
        />
        <View>
          <TextField.LabelText>{t`Photos (optional)`}</TextField.LabelText>
          <PhotoTiles
            photos={images}
            most={MOST_COMPLAINT_PHOTOS}
            onChange={complaint.changeImages}
            onBusy={onBusy}
          />
        </View>
      </Still>
      <FormError error={trouble} />
      <SendButton
        testID="disputeSend"
        label={t`Tell the shop`}
        isBusy={isBusy}
        onPress={() => once(send)}
      />
    </View>
  )
}
