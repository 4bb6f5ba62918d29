import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {DialogForm, useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {LONGEST_REVIEW_ANSWER} from '@/lib/shop/limits'
import type {ProductReview} from '@/lib/trade/api/types'
import {useOpenState} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useReplyToReviewMutation} from '@/state/shop/queries/reviews'

interface Props {
  review: ProductReview
  onClose: () => void
}

/** What the seller says to a buyer, for everybody to read. */
export function AnswerForm({review, onClose}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {mutateAsync} = useReplyToReviewMutation()
  const {isBusy, error, send} = useSending()
  const before = review.reply ?? ''
  const [typed, setTyped] = useOpenState(`answer to review ${review.id}`, before)
  const [isMissing, setMissing] = useState(false)
  useEditUnsaved(typed.trim() !== before.trim(), true, isBusy)
  const save = () => {
    const text = typed.trim()
    if (!text) return setMissing(true)
    playHaptic('Light')
    send(async () => {
      await mutateAsync({reviewId: review.id, text})
      Toast.show(t`Your answer appears under the review`, {type: 'success'})
    }, onClose)
  }
  return (
    <DialogForm
      title={t({message: 'Your answer', context: 'To a review'})}
      note={t`Everybody who looks at the product can read it.`}
      error={error}
      label={t`Save`}
      isBusy={isBusy}
      onSend={save}
    >
      <Field
        testID="reviewAnswer"
        autoFocus
        multiline
        label={t({message: 'Your answer', context: 'To a review'})}
        value={typed}
        maxLength={LONGEST_REVIEW_ANSWER}
        error={isMissing ? t`Write a few words.` : undefined}
        editable={!isBusy}
        style={{minHeight: 96}}
        onChangeText={text => {
          setTyped(text)
          setMissing(false)
        }}
      />
    </DialogForm>
  )
}
