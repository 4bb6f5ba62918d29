import {useKeptForm} from '../kept-forms'

/** What is being written about an order that went wrong. Its photos lie at the backend already. */
interface Complaint {
  reason?: string
  words: string
  images: string[]
}

const NOTHING: Complaint = {words: '', images: []}

/** Waits under the id of its order, or of the dispute that it goes into, until it is sent or thrown away. */
export function useComplaint(about: string) {
  const {form, change, discard} = useKeptForm(`complaint ${about}`, NOTHING)
  const {reason, words, images} = form
  return {
    ...form,
    isBegun: !!reason || !!words.trim() || images.length > 0,
    change,
    changeImages: (next: (images: string[]) => string[]) =>
      change(now => ({images: next(now.images)})),
    discard,
  }
}
