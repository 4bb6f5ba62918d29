import {createTyped} from '@/base/account-scope'
import {keepTyped} from '@/state/kept-typed'

/** What is being written about an order that went wrong. Its photos lie at the backend already. */
interface Complaint {
  reason?: string
  words: string
  images: string[]
}

const NOTHING: Complaint = {words: '', images: []}

const isBegun = ({reason, words, images}: Complaint) =>
  !!reason || !!words.trim() || images.length > 0

const written = createTyped<{[about: string]: Complaint | undefined}>(() => ({}))
keepTyped('complaints', written, {isWorthKeeping: isBegun})

/** Waits under the id of its order, or of the dispute that it goes into, until it is sent or thrown away. */
export function useComplaint(about: string) {
  const complaint = written.useValue(all => all[about]) ?? NOTHING
  return {
    ...complaint,
    isBegun: isBegun(complaint),
    change: (part: Partial<Complaint>) =>
      written.set(all => ({...all, [about]: {...(all[about] ?? NOTHING), ...part}})),
    changeImages: (next: (images: string[]) => string[]) =>
      written.set(all => {
        const now = all[about] ?? NOTHING
        return {...all, [about]: {...now, images: next(now.images)}}
      }),
    discard: () => written.set(all => ({...all, [about]: undefined})),
  }
}
