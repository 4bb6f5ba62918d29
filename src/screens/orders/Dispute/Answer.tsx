import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {Still} from '@/components/forms/Still'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {PhotoTiles, usePhotosOnWay} from '@/components/single-image/PhotoTiles'
import {Field} from '@/components/studio-kit/Field'
import {atoms as a} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import type {Dispute} from '@/lib/orders/api/disputes'
import {LONGEST_COMPLAINT, MOST_COMPLAINT_PHOTOS} from '@/lib/orders/limits'
import {announce} from '@/platform/accessibility'
import {useComplaint} from '@/state/orders/complaint'
import {useSayInDispute} from '@/state/orders/useSayInDispute'
import {useTellFailure} from '@/state/shell/tell-failure'

interface Props {
  dispute: Dispute
  isBuyer: boolean
}

/** Where each side says more, and shows it. What was sent before a failure isn't sent again. */
export function Answer({dispute, isBuyer}: Props) {
  const {t} = useLingui()
  const {status} = dispute
  const {isBusy, once} = useOnce()
  const {say, wasAnswer} = useSayInDispute(dispute)
  const {words, images, isBegun, change, changeImages, discard} = useComplaint(dispute.id)
  const {onBusy, mustWait} = usePhotosOnWay()
  const [trouble, setTrouble] = useState<string>()
  const {fail} = useTellFailure(setTrouble)
  const whileSaving = useWhileSaving()
  useLeave(isBegun, discard, isBusy ? whileSaving : undefined)
  const isFirst = !isBuyer && status !== 'seller_responded'

  const send = async () => {
    const text = words.trim()
    if (!text && !images.length) return setTrouble(t`Write something, or add a photo.`)
    if (mustWait()) return
    setTrouble(undefined)
    await attempt(
      async () => {
        if (text && (isFirst || wasAnswer(text))) {
          // An answer takes words alone: the photos follow it.
          await say(text, [], true)
          change({words: ''})
          if (images.length) await say('', images, false)
        } else {
          await say(text, images, false)
        }
        discard()
        announce(t`Sent`)
      },
      error => fail(error, textOf(error, t`That could not be sent.`)),
    )
  }
  return (
    <View style={a.gap_md}>
      <Still isOn={isBusy} style={a.gap_md}>
        <Field
          testID="disputeAnswer"
          label={isFirst ? t({message: 'Your answer', context: 'A dispute'}) : t`Anything to add?`}
          multiline
          numberOfLines={3}
          placeholder={null}
          maxLength={LONGEST_COMPLAINT}
          value={words}
          onChangeText={words => change({words})}
        />
        <PhotoTiles
          photos={images}
          most={MOST_COMPLAINT_PHOTOS}
          onChange={changeImages}
          onBusy={onBusy}
        />
      </Still>
      <FormError error={trouble} />
      <SendButton
        testID="disputeAnswerSend"
        label={isFirst ? t`Send the answer` : t`Send`}
        isBusy={isBusy}
        onPress={() => once(send)}
      />
    </View>
  )
}
