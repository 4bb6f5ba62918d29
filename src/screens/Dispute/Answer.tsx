/*
 * Lets either side of a dispute send words, photos or both, and keeps a retry from doubling words
 * that had arrived. `send` remembers in `tried` how often the words stood there before the first
 * attempt, and `isThere` compares that with a fresh read of the dispute. Each part of the form is
 * emptied as soon as it is sent, so a failure leaves just the rest to send.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/components/controls/useOnce'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {useLeave} from '@/components/forms/useLeave'
import {PhotoTiles, usePhotosOnWay} from '@/components/single-image/PhotoTiles'
import {Field} from '@/components/studio/studio-kit/Field'
import {atoms as a} from '@/components/theme'
import {type Dispute, getDispute} from '@/lib/api/mirvak/commerce/disputes'
import {textOf} from '@/lib/errors/texts'
import {
  useRespondToDisputeMutation,
  useSubmitDisputeEvidenceMutation,
} from '@/state/queries/commerce/disputes'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/queries/commerce/keys'
import {useSureChange} from '@/state/queries/commerce/sure'
import {LONGEST, MOST_PHOTOS, waitsForSeller} from './labels'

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
  // Only the seller, and only while the status waits for them, answers through `respond`;
  // everybody else adds to the dispute through `submit`.
  const isFirst = !isBuyer && waitsForSeller(status)

  /** How often it stands there: the same words can have been said before. */
  const count = (all: Dispute['messages'], text: string) =>
    (all ?? []).filter(message => (message.text ?? '') === text).length

  /** What was tried last, and how often it stood there before: after a failure the page is read anew. */
  const tried = useRef<{text: string; before: number}>(undefined)

  const send = async () => {
    const text = words.trim()
    // Photos alone are enough; only words of white space without photos are turned away.
    if (!text && !images.length) return setTrouble(t`Write something, or add a photo.`)
    if (mustWait()) return
    setTrouble(undefined)
    // The count is kept when the same words are tried again. Say they stood there 0 times, arrived
    // unheard, and the page now shows 1: `before` stays 0, and 1 > 0 says they are there. Counted
    // anew it would be 1, and 1 > 1 would have them sent twice.
    if (tried.current?.text !== text) tried.current = {text, before: count(dispute.messages, text)}
    const {before} = tried.current
    const isThere = async () => count((await getDispute(id)).messages, text) > before
    try {
      // The first answer carries only text, so its photos follow in a second request.
      if (isFirst && text) {
        await makeSure(() => respond.mutateAsync({disputeId: id, text}), isThere)
        // Cleared before the photos go out: if those fail, the words are gone from the field and
        // the next press sends photos alone. It also lets the same words be sent again on purpose,
        // with a new count.
        tried.current = undefined
        setWords('')
        if (images.length) await submit.mutateAsync({disputeId: id, images})
      } else {
        // Empty text is left out of the request. `count` reads a missing text as '', so messages
        // with photos alone are compared with each other.
        await makeSure(
          () => submit.mutateAsync({disputeId: id, ...(text && {text}), images}),
          isThere,
        )
        tried.current = undefined
        setWords('')
      }
      setImages([])
    } catch (error) {
      setTrouble(textOf(error, t`That could not be sent.`))
    }
  }
  return (
    <View style={[a.gap_md, isBusy && a.pointer_events_none]}>
      <Field
        testID="disputeAnswer"
        label={isFirst ? t({message: 'Your answer', context: 'A dispute'}) : t`Anything to add?`}
        multiline
        numberOfLines={3}
        placeholder={null}
        maxLength={LONGEST}
        value={words}
        onChangeText={setWords}
      />
      <PhotoTiles photos={images} most={MOST_PHOTOS} onChange={setImages} onBusy={onBusy} />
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
