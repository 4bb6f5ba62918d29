import {useLingui} from '@lingui/react/macro'
import {useIsHere} from '@/base/useIsHere'
import {bookedWords, chosenOf} from '@/components/stays/booked'
import {useBookStay} from '@/components/stays/useBookStay'
import * as Toast from '@/components/Toast'
import type {SentenceAction} from '@/lib/actions/action'
import type {Booking} from '@/lib/bookings/api/record'
import type {Nights} from '@/lib/stays/nights'
import type {Stay} from '@/lib/stays/stay'
import {rememberAction} from '@/state/actions/sentence/memory'
import {bringUpToDate, endAction, finishCarriedOut} from '@/state/home/explore/action'
import {useExploreTabs} from '@/state/home/explore/list'
import {tabAim} from '@/state/home/explore/scroll'
import {STAYS} from '@/state/home/explore/tabs'
import {useRequireAuth, useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {pickedStay} from '@/state/stays/picked'
import {useWholeStay} from '@/state/stays/queries/search'
import {guestsOf} from '@/state/stays/tiles'

/** Books what was picked, and lets the sentence tell what came of it. */
export function useBookPicked(
  action: SentenceAction | undefined,
  isInFront: boolean,
  onDone: () => void,
) {
  const {i18n} = useLingui()
  // Its price can change while it is picked.
  const picked = useWholeStay(pickedStay.useValue())
  const requireAuth = useRequireAuth()
  const navigation = useNavigationDeduped()
  const isHere = useIsHere(isInFront)
  const did = useSession().currentAccount?.did
  const tabs = useExploreTabs()
  const finish = (sentence: SentenceAction, stay: Stay, nights: Nights, booking: Booking) => {
    const label = bookedWords(i18n, stay, nights, booking)
    // While another tab comes in, this one is still in front and on its way out.
    const isStaying = isHere() && tabs[tabAim.to] === STAYS
    const isTold = finishCarriedOut(sentence, {id: booking.id, label}) && isStaying
    if (!isTold) Toast.show(label, {type: 'success'})
    rememberAction(did, {stay: chosenOf(sentence.slots)})
    pickedStay.set(undefined)
    onDone()
  }
  const booking = useBookStay({
    stay: picked,
    isInFront,
    onBooked(made, {ask}) {
      if (action && picked) finish(action, picked, ask, made)
    },
  })
  const nights = action?.slots.nights?.value
  const book = async () => {
    // Whatever is said meanwhile is another sentence.
    const sentence = action
    if (!sentence || !picked || !nights) return
    // Past midnight the nights are others: they are seen before they are paid for.
    if (bringUpToDate()) return
    const ask = booking.paid?.ask ?? {...nights, guests: guestsOf(sentence.slots)}
    const made = await booking.book(picked, ask)
    if (made) finish(sentence, picked, ask, made)
  }
  const take = (stay: Stay) => {
    // The bar and the sentence tell of the room that is being booked.
    if (booking.busy) return
    // Its host names one first.
    if (stay.price === null) return navigation.navigate('BookService', {serviceId: stay.id})
    booking.clearTrouble()
    // A sentence that has its booking takes no other room.
    if (action?.done) endAction()
    pickedStay.set(stay)
  }
  return {...booking, picked, nights, take, onBook: () => requireAuth(() => void book())}
}
