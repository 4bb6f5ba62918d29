/*
 * Turns the sentence about a ride into a request to drivers, and into a wish to hear of drivers
 * when none is online. An ask takes the sentence as it stands now, looks up both points, checks
 * that the account is still the same, sends the request and then either finishes the sentence or
 * notes that nobody is there. Ask and watch write to one outcome, which carries the ride it
 * belongs to and is shown for that ride alone. Failures reach the same outcome through fail, so
 * each run clears it first and words of trouble are added last.
 */
import type {MessageDescriptor} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {useState} from 'react'
import {whileSamePerson} from '@/base/account-scope'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import type {ActionPlace, ActionSlots, SentenceAction} from '@/lib/actions/action'
import {keptPlace} from '@/lib/actions/memory'
import {placeOf} from '@/lib/actions/ride-point'
import {placeWord} from '@/lib/actions/words'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {withTown} from '@/lib/places/address'
import {
  type AskForRide,
  isNetworkTrouble,
  readSupply,
  roadRefusal,
  watchForDrivers,
} from '@/lib/rides/api/ride'
import {mayStand, type StandingAnswer, standingAnswer} from '@/lib/rides/standing'
import {isolated} from '@/lib/strings/text'
import {useLastKnownPoint} from '@/state/actions/sentence/last-point'
import {rememberAction} from '@/state/actions/sentence/memory'
import {sentenceNow} from '@/state/actions/sentence/sentence-now'
import {finishToolSession} from '@/state/assistant/tool-session'
import {endAction, finishCarriedOut} from '@/state/home/explore/action'
import {openAskRoom} from '@/state/home/explore/ask'
import {usePushPrePrompt} from '@/state/notifications/push/usePushPrePrompt'
import {useSavedAddress} from '@/state/places/saved'
import {giveUpUnanswered, sendAsk} from '@/state/rides/give-up'
import {openRidePage} from '@/state/rides/open'
import {awaitRoad, renewLiveJob} from '@/state/rides/renew'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'

const AGAIN_MS = 30_000

/** How many drivers wait around a place; asked anew as long as somebody looks. */
function useSupply({lat, lng}: Partial<ActionPlace> = {}) {
  // The coordinates are part of the key, so another pickup gets a count of its own. Without both
  // of them the query stays disabled, which is why queryFn may take them as present.
  return useQuery({
    queryKey: ['action', 'supply', lat, lng],
    queryFn: () => readSupply({lat: lat!, lng: lng!}),
    enabled: lat !== undefined && lng !== undefined,
    refetchInterval: AGAIN_MS,
    retry: 1,
  })
}

/** The request that stands is the answer, when that was lost or somebody had asked before. */
async function send(ask: AskForRide, hasLeft: () => boolean): Promise<StandingAnswer> {
  // Taken before the request goes out, so that it stands for whoever asked and not for whoever is
  // signed in when the answer fails.
  const isRiders = whileSamePerson()
  try {
    return await sendAsk(ask, {hasLeft})
  } catch (error) {
    // Only an error after which the request may still stand is worth waiting for the road. If
    // nothing there answers this ask, the first error is thrown on, so the caller tells why it
    // failed.
    const road = mayStand(ask, error) && (await awaitRoad(() => isRiders() && hasLeft()))
    // Whoever has the phone by then may ride, too.
    const found = isRiders() && road && standingAnswer(ask, road)
    if (found) return found
    throw error
  }
}

/** What came of an ask, or of a wish to hear of drivers. */
interface Outcome {
  /** The ride that it is about: another pickup may have other drivers. */
  ride?: string
  trouble?: string
  hasNobody?: boolean
  isWatched?: boolean
}

/**
 * Two sentences are the same ride when pickup, destination and time serialize alike. A missing
 * slot becomes null in the array, so the positions never shift.
 */
const rideOf = ({from, where, at}: ActionSlots) =>
  JSON.stringify([from?.value, where?.value, at?.value])

/** Asks for the ride of a sentence, and for word of drivers where none is online. */
export function useRideAsk({slots}: SentenceAction) {
  const {t, i18n} = useLingui()
  const translate = (message: MessageDescriptor) => i18n._(message)
  const point = useLastKnownPoint() ?? null
  const did = useSession().currentAccount?.did
  const asking = useOnce()
  const watching = useOnce()
  const [last, setLast] = useState<Outcome>({})
  const ride = rideOf(slots)
  const offerPush = usePushPrePrompt('rides')
  // Words of trouble are added to the outcome that stands, so its ride and hasNobody are kept.
  const {fail, isInSight} = useTellFailure(words => setLast(now => ({...now, trouble: words})), {
    title: t`Your ride`,
    open: () => openRidePage(),
  })
  // An outcome for another ride counts as none: once the pickup is changed, the trouble and the
  // missing drivers of the old one are no longer shown.
  const {trouble, hasNobody, isWatched}: Outcome = last.ride === ride ? last : {}
  const {from, where} = slots
  const supply = useSupply(from?.value)
  const online = supply.data?.online
  // Without a point there is nothing to ask about.
  const lookAgain = async () => {
    if (from?.value.lat !== undefined) await supply.refetch()
  }
  const addressed = useSavedAddress()
  // Without words, drivers read of a place on the map in their own language.
  const pointFor = (place: ActionPlace) =>
    placeOf({place: withTown(addressed(place)), point, hereLabel: ''})
  const offline = t`Check your connection and try again.`

  const onStands = (why?: string) =>
    Toast.show(why ?? t`We could not cancel your ride. The driver may still come.`, {type: 'error'})

  // Closes the sentence once a request stands. A ride for now is also given up if it stays
  // unanswered; a scheduled one is not, as its driver is chosen later. If finishCarriedOut reports
  // that it did not tell the person, a toast does, and neither the push prompt nor the ask room
  // opens.
  const finish = (answer: StandingAnswer, sentence: SentenceAction, drop: ActionPlace) => {
    const {verdict, request, elsewhere} = answer
    const {session} = sentence
    const isLater = verdict === 'scheduled'
    // Read before the sentence is ended below, for the push offer at the end.
    const isSeen = isInSight()
    if (!isLater) void giveUpUnanswered({onStands})
    const place = isolated((elsewhere ?? placeWord(translate, drop)) || t`The place on the map`)
    const label = isLater
      ? t`Your ride to ${place} is booked. You choose a driver shortly before.`
      : t`You have asked for a ride to ${place}`
    finishToolSession(session, label, {action: 'ride'})
    rememberAction(did, {ride: {where: keptPlace(drop)}})
    const isTold = finishCarriedOut(sentence, {id: request?.id ?? `ride-${Date.now()}`, label})
    if (!isTold) {
      Toast.show(label, {type: 'success'})
      return void renewLiveJob()
    }
    if (isLater) return void (isSeen && offerPush())
    endAction()
    openAskRoom('', {name: 'ride', session})
  }

  const go = async () => {
    // Read at the moment of asking, as the slots this hook was rendered with may be older.
    const sentence = sentenceNow('ride')
    const {from, where, at} = sentence?.slots ?? {}
    if (!sentence || !from || !where) return
    // Replaces the whole outcome, and with it any trouble from the last try. The ride is that of
    // the sentence being sent, even if the slots change meanwhile.
    const tell = (outcome: Outcome) => setLast({ride: rideOf(sentence.slots), ...outcome})
    tell({})
    const checkAccount = getMirvakApiClient().staysAccount()
    await attempt(
      async () => {
        const [pickup, drop] = await Promise.all([from.value, where.value].map(pointFor))
        // The phone's maps take a while, and a driver would come for whoever is here by then.
        checkAccount()
        const scheduledFor = at?.value.iso
        const places = {pickup: pickup!, drop: drop!}
        const answer = await send(
          {...places, ...(scheduledFor && {scheduledFor})},
          () => !isInSight(),
        )
        // Any other verdict means that a request stands, be it new, scheduled or found again.
        if (answer.verdict !== 'none_online') return finish(answer, sentence, where.value)
        // Has to come before fail: tell replaces the outcome and would wipe out the words that
        // fail adds.
        tell({hasNobody: true})
        fail(null, t`No driver is online near you.`)
        void lookAgain()
      },
      error => {
        const otherwise = isNetworkTrouble(error) ? offline : t`The ride could not be requested.`
        // A reason given by the road goes before the general words.
        fail(error, roadRefusal(error) ?? otherwise)
      },
    )
  }

  const watch = async () => {
    if (!from) return
    // Keeps hasNobody, unlike the one in go: the wish to hear of drivers belongs to the answer
    // that nobody is online.
    const tell = (outcome: Outcome) => setLast({ride, hasNobody, ...outcome})
    tell({})
    const checkAccount = getMirvakApiClient().staysAccount()
    const pickup = await pointFor(from.value)
    // A pickup without coordinates ends it here, before anything is sent.
    if (pickup.lat === undefined) return fail(null, t`Choose a pickup point on the map first.`)
    await attempt(
      async () => {
        // The destination is optional here and is left out of the request when the sentence has
        // none.
        const drop = where && (await pointFor(where.value))
        checkAccount()
        await watchForDrivers({pickup, ...(drop && {drop})})
        tell({isWatched: true})
        if (isInSight()) void offerPush()
        await lookAgain()
      },
      error => {
        const otherwise = t`We could not set that up. Please try again.`
        fail(error, isNetworkTrouble(error) ? offline : otherwise)
      },
    )
  }

  return {
    ride,
    trouble,
    hasNobody,
    isWatched,
    online,
    isLooking: supply.isLoading,
    isAsking: asking.isBusy,
    isWatching: watching.isBusy,
    ask: () => asking.once(go),
    watch: () => watching.once(watch),
  }
}
