import {useRef} from 'react'
import {type Dispute, getDispute} from '@/lib/orders/api/disputes'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {useSureChange} from '@/state/trade/queries/sure'
import {useRespondToDisputeMutation, useSubmitDisputeEvidenceMutation} from './queries/disputes'

interface Tried {
  text: string
  photos: string[]
  isAnswer: boolean
  /** How often it stood there then: after a failure the page is read anew. */
  before: number
}

/** The same can have been said before. The backend may name photos anew. */
const count = (all: Dispute['messages'], text: string, photos: string[]) =>
  (all ?? []).filter(
    message => (message.text ?? '') === text && (message.images ?? []).length === photos.length,
  ).length

/** Says something in a dispute once, also where the first try was heard and its answer lost. */
export function useSayInDispute({id, messages}: Dispute) {
  const makeSure = useSureChange([[KEYS.dispute, id], KEYS.disputes])
  const respond = useRespondToDisputeMutation()
  const submit = useSubmitDisputeEvidenceMutation()
  const tried = useRef<Tried>(undefined)
  return {
    /** `isAnswer`: the seller's first one, which takes words alone. */
    async say(text: string, photos: string[], isAnswer: boolean) {
      const last = tried.current
      const isAgain = last?.text === text && last.photos.join() === photos.join()
      const before = isAgain ? last.before : count(messages, text, photos)
      tried.current = {text, photos, isAnswer, before}
      await makeSure(
        () =>
          isAnswer
            ? respond.mutateAsync({disputeId: id, text})
            : submit.mutateAsync({disputeId: id, ...(text && {text}), images: photos}),
        async () => count((await getDispute(id)).messages, text, photos) > before,
      )
      tried.current = undefined
    },
    /** Whether these words were tried as the first answer, and nobody knows what became of them. */
    wasAnswer: (text: string) => !!tried.current?.isAnswer && tried.current.text === text,
  }
}
