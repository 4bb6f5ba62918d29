import type {MessageDescriptor} from '@lingui/core'
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Dimensions, StyleSheet, View} from 'react-native'
import {useIsOnItsWay} from '@/base/useOnce'
import {PickDeck} from '@/components/actions/pickers/PickDeck'
import {ActionConfirm} from '@/components/actions/stage/ActionConfirm'
import {CallRows} from '@/components/actions/stage/CallRows'
import {WorkingLine} from '@/components/actions/stage/WorkingLine'
import {Button, ButtonText} from '@/components/Button/Button'
import {usePayWords, useTermsOf} from '@/components/bookings/service/deposit'
import {Still} from '@/components/forms/Still'
import {SHEET} from '@/components/MirvakSheet'
import {bookedWords, chosenOf} from '@/components/stays/booked'
import {nightPrice} from '@/components/stays/price'
import {StayPhoto} from '@/components/stays/StayPhoto'
import {stayTerms} from '@/components/stays/terms'
import {useBookStay} from '@/components/stays/useBookStay'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {money} from '@/components/trade/money'
import {type SentenceAction, townOf} from '@/lib/actions/action'
import {isThisWeek} from '@/lib/actions/words'
import type {Booking} from '@/lib/bookings/api/record'
import {countNights, type Nights, nightsWord, sumOfNights} from '@/lib/stays/nights'
import type {Stay} from '@/lib/stays/stay'
import {isolated} from '@/lib/strings/text'
import {isOnlySaid} from '@/state/actions/sentence/handed'
import {rememberAction} from '@/state/actions/sentence/memory'
import {sentenceNow} from '@/state/actions/sentence/sentence-now'
import {finishToolSession} from '@/state/assistant/tool-session'
import {editSlot, finishCarriedOut, setSlots} from '@/state/home/explore/action'
import {useRequireAuth, useSession} from '@/state/session'
import {useStayCityPoint} from '@/state/stays/queries/around'
import {useWholeStay} from '@/state/stays/queries/search'
import {openRoomView} from '@/state/stays/room-view'
import {guestsOf, useStayTiles} from '@/state/stays/tiles'
import {type StageProps, useTellSending} from './useTellSending'

const SHOWN = 3

/** Three beds for the sentence, and the way to have the one in sight. */
export function StayStage({action, onSending}: StageProps) {
  const {t, i18n} = useLingui()
  const {slots} = action
  const isFinding = slots.where && isOnlySaid(slots.where.value)
  const tiles = useStayTiles(isFinding ? undefined : action, '')
  // Those of the last town are no answer for this one.
  const isLooking = isFinding || tiles.loading || tiles.isRefreshing
  const town = townOf(slots)
  // Who has no price is asked first, and not booked in two seconds.
  const stays = tiles.stays.filter(({price}) => price !== null).slice(0, SHOWN)
  const isNone = !isLooking && !tiles.isError && !stays.length
  const {data: at} = useStayCityPoint(town, isNone)
  const [index, setIndex] = useState(0)
  const stay = stays[Math.min(index, stays.length - 1)]
  const isBooking = useIsOnItsWay(`booking ${stay?.id}`)
  useTellSending(isBooking, onSending)

  if (!slots.where) {
    return <ActionConfirm quiet label={t`Choose a town`} onConfirm={() => editSlot('where')} />
  }
  if (!slots.nights) {
    return (
      <ActionConfirm quiet label={t`Choose your nights`} onConfirm={() => editSlot('nights')} />
    )
  }
  const again = () => {
    const {name, lat, id} = slots.where!.value
    if (lat !== undefined || id) return void tiles.refetch()
    // Without a network its name was not looked up, either.
    setSlots({where: {value: {name, said: name}, weak: false}})
  }
  if (isLooking) return <WorkingLine text={t`Looking for free beds…`} working />
  if (tiles.isError && !stays.length) {
    return (
      <View style={a.gap_md}>
        <WorkingLine text={t`The beds could not be loaded.`} working={false} />
        <Button label={t`Try again`} color="secondary" size="large" onPress={again}>
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      </View>
    )
  }
  const {name, asTyped} = slots.where.value
  if (!stay && asTyped) {
    return (
      <View style={a.gap_md} testID="stayUnknown">
        <WorkingLine text={t`The map doesn’t know “${isolated(name)}”.`} working={false} />
        <ActionConfirm quiet label={t`Choose a town`} onConfirm={() => editSlot('where')} />
      </View>
    )
  }
  if (!stay) {
    return (
      <View style={a.gap_lg} testID="stayNone">
        <Text style={[a.text_md, a.leading_snug]}>
          {t`No bed is free for these nights. Try others, or call somebody nearby.`}
        </Text>
        <CallRows at={at} kind="stay" title={t`Places to call`} />
      </View>
    )
  }
  return (
    <View style={a.gap_lg} testID="stayStage">
      <Still isOn={isBooking} style={styles.deck}>
        <PickDeck
          picks={stays.map(one => ({
            id: one.id,
            picture: <StayPhoto stay={one} style={StyleSheet.absoluteFill} />,
            title: one.title,
            line: [nightPrice(one, i18n), isolated(one.area)].filter(Boolean).join('\n'),
            stay: one,
          }))}
          shown={stays.indexOf(stay)}
          onShow={setIndex}
          hint={t`Opens the room`}
          onOpen={pick => openRoomView({stay: pick.stay, from: MIDDLE})}
        />
      </Still>
      <Book key={`${stay.id} ${JSON.stringify(slots)}`} stay={stay} action={action} />
    </View>
  )
}

/** A room grows out of the middle of the screen. */
const {width, height} = Dimensions.get('window')
const MIDDLE = {x: width / 2 - 60, y: height / 2 - 60, width: 120, height: 120}

function Book({stay, action}: {stay: Stay; action: SentenceAction}) {
  const {t, i18n} = useLingui()
  const translate = (message: MessageDescriptor) => i18n._(message)
  const did = useSession().currentAccount?.did
  const requireAuth = useRequireAuth()
  const nights = action.slots.nights?.value
  const finish = (sentence: SentenceAction, span: Nights, booking: Booking) => {
    const label = bookedWords(i18n, stay, span, booking)
    finishToolSession(sentence.session, label, {action: 'book'})
    rememberAction(did, {stay: chosenOf(sentence.slots)})
    const isTold = finishCarriedOut(sentence, {id: booking.id, label})
    if (!isTold) Toast.show(label, {type: 'success'})
  }
  const booking = useBookStay({
    stay,
    onBooked: (made, {ask}) => finish(action, ask, made),
  })
  const book = async () => {
    const sentence = sentenceNow('stay')
    const span = sentence?.slots.nights?.value
    if (!sentence || !span) return
    const ask = booking.paid?.ask ?? {...span, guests: guestsOf(sentence.slots)}
    const made = await booking.book(stay, ask)
    if (made) finish(sentence, ask, made)
  }
  const count = nights ? countNights(nights) : 0
  const total = sumOfNights(stay, nights)
  const sum = money(total, stay.currency)
  const deposit = usePayWords()(useTermsOf(stay), total)
  const whole = useTermsOf(useWholeStay(stay))
  // Where nothing is taken before they come, cancelling takes nothing.
  const terms = whole.paymentMode === 'on_arrival' ? [] : stayTerms(whole)
  const isPaid = booking.paid !== undefined
  const words = deposit ?? t({message: 'Book', context: 'To reserve a time'})
  return (
    <ActionConfirm
      // A price that changes in the two seconds is seen before it is booked.
      key={total}
      testID="bookStay"
      label={isPaid ? t`Finish the booking` : words}
      busy={booking.busy}
      note={[
        // The sentence names the days only, and not their dates.
        nights && isThisWeek(nights, new Date()) && nightsWord(translate, i18n.locale, nights),
        t`${plural(count, {one: '# night', other: '# nights'})}, ${sum}`,
        ...terms.map(translate),
      ]
        .filter(Boolean)
        .join('\n')}
      trouble={booking.trouble}
      gate={requireAuth}
      onConfirm={() => void book()}
    />
  )
}

const styles = StyleSheet.create({
  // The cards run from side to side of the screen.
  deck: {marginHorizontal: -SHEET.SIDE},
})
