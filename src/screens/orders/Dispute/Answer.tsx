import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {useLeave} from '@/components/forms/useLeave'
import {PhotoTiles, usePhotosOnWay} from '@/components/single-image/PhotoTiles'
import {Field} from '@/components/studio-kit/Field'
import {atoms as a} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import {type Dispute, getDispute} from '@/lib/orders/api/disputes'
import {LONGEST_COMPLAINT, MOST_COMPLAINT_PHOTOS} from '@/lib/orders/limits'
import {
  useRespondToDisputeMutation,
  useSubmitDisputeEvidenceMutation,
} from '@/state/orders/queries/disputes'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {useSureChange} from '@/state/trade/queries/sure'

interface Props {
  dispute: Dispute
  isBuyer: boolean
}

/** Where each side says more, and shows it. What was sent before a failure isn't sent again. */
export function Answer({dispute, isBuyer}: Props) {
  const {t} = useLingui()
  const {id, status} = dispute
  const {isBusy, once} = useOnce()
  const makeSure = useSureChange([[KEYS.dispute, id], KEYS.disputes])
  const respond = useRespondToDisputeMutation()
  const submit = useSubmitDisputeEvidenceMutation()
  const [words, setWords] = useState('')
  const [images, setImages] = useState<string[]>([])
  const {onBusy, mustWait} = usePhotosOnWay()
  const [trouble, setTrouble] = useState<string>()
  useLeave(!!words.trim() || images.length > 0)
  const isFirst = !isBuyer && status !== 'seller_responded'

  /** How often it stands there: the same can have been said before. The backend may name photos anew. */
  const count = (all: Dispute['messages'], text: string, photos: string[]) =>
    (all ?? []).filter(
      message => (message.text ?? '') === text && (message.images ?? []).length === photos.length,
    ).length

  /** What was tried last, and how things stood then: after a failure the page is read anew. */
  const tried = useRef<{text: string; photos: string[]; isAnswer: boolean; before: number}>(
    undefined,
  )

  /** Says it once, also where the first try was heard and its answer lost. */
  const say = async (text: string, photos: string[], isAnswer: boolean) => {
    const last = tried.current
    const isAgain = last?.text === text && last.photos.join() === photos.join()
    const before = isAgain ? last.before : count(dispute.messages, text, photos)
    tried.current = {text, photos, isAnswer, before}
    await makeSure(
      () =>
        isAnswer
          ? respond.mutateAsync({disputeId: id, text})
          : submit.mutateAsync({disputeId: id, ...(text && {text}), images: photos}),
      async () => count((await getDispute(id)).messages, text, photos) > before,
    )
    tried.current = undefined
  }

  const send = async () => {
    const text = words.trim()
    if (!text && !images.length) return setTrouble(t`Write something, or add a photo.`)
    if (mustWait()) return
    setTrouble(undefined)
    const wasAnswer = tried.current?.isAnswer && tried.current.text === text
    await attempt(
      async () => {
        if (text && (isFirst || wasAnswer)) {
          // An answer takes words alone: the photos follow it.
          await say(text, [], true)
          setWords('')
          if (images.length) await say('', images, false)
        } else {
          await say(text, images, false)
          setWords('')
        }
        setImages([])
      },
      error => setTrouble(textOf(error, t`That could not be sent.`)),
    )
  }
  return (
    <View style={[a.gap_md, isBusy && a.pointer_events_none]}>
      <Field
        testID="disputeAnswer"
        label={isFirst ? t({message: 'Your answer', context: 'A dispute'}) : t`Anything to add?`}
        multiline
        numberOfLines={3}
        placeholder={null}
        maxLength={LONGEST_COMPLAINT}
        value={words}
        onChangeText={setWords}
      />
      <PhotoTiles
        photos={images}
        most={MOST_COMPLAINT_PHOTOS}
        onChange={setImages}
        onBusy={onBusy}
      />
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
