/*
 * Lists the orders that are still to be shipped and lets the seller mark one as shipped without
 * leaving the list. One record holds the chosen order and all that is typed for it, so at most one
 * order is unfolded at a time. A press on a row fills that record, the step below the row edits
 * it, and sending reads it and clears it once the order has left. The age of an order, the duty
 * somebody has on it and the parcel's details come from queries of their own and fill in when they
 * arrive.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {AgreedLines} from '@/components/orders/Agreed'
import {useDutyLabel} from '@/components/orders/useDutyLabel'
import {Field} from '@/components/studio-kit/Field'
import {Pill} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {agreedOf} from '@/lib/orders/agreed'
import {LONGEST_TRACKING_NUMBER} from '@/lib/orders/limits'
import {isolated} from '@/lib/strings/text'
import {useTickEveryMinute} from '@/state/device/tick'
import {useOpenState} from '@/state/kept-forms'
import {useOrderQuery} from '@/state/orders/queries/orders'
import {CARRIERS, type Carrier} from '@/state/studio/duties/ship'
import {type UnfulfilledOrder, useUnfulfilledOrdersData} from '@/state/studio/duties/to-ship'
import {useShip} from '@/state/studio/duties/useShip'
import {useStoreJobsQuery} from '@/state/team/queries/jobs'
import {DutyList} from './DutyList'
import {DutyRow} from './DutyRow'
import {useDutyInk} from './ink'
import {BuyerAvatar} from './pictures'
import {formatRelative} from './relative'
import {Sliding, Step, StepAction, StepActions} from './Step'

/**
 * Chosen and open are two things: a chosen order with the form closed still shows its parcel, with
 * a button that opens the form again.
 */
interface Typed {
  /** The order that is chosen. */
  orderId?: string
  /** It is asked how the order is sent. */
  isOpen: boolean
  trackingNumber: string
  carrier?: Carrier
}

/**
 * Nothing chosen and nothing typed. Each reset starts from here, so a new field of the record
 * needs its empty value in this place.
 */
const NONE: Typed = {isOpen: false, trackingNumber: ''}

/** The orders that wait to be sent. */
export function UnfulfilledOrdersCard() {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const {data, isLoading, error, refetch} = useUnfulfilledOrdersData()
  const {ship, isShipping} = useShip()
  // Called once for the whole card, because hooks may not run inside the callback that draws the
  // rows.
  const noteOf = useNote()
  const {strong} = useDutyInk()
  // The record is kept under this name by the store of open forms, and not in plain component
  // state.
  const [typed, setTyped] = useOpenState('orders to ship', NONE)
  // Merges into the newest record. A key that is given as undefined still overwrites, which is how
  // a carrier is taken back.
  const change = (next: Partial<Typed>) => setTyped(now => ({...now, ...next}))

  // Choosing an order opens its form at once, and pressing it again folds it. Moving from one
  // order to another starts from the empty record, so a tracking number typed for the first can't
  // end up on the second.
  const press = ({orderId}: UnfulfilledOrder) =>
    setTyped(now => (now.orderId === orderId ? NONE : {...NONE, orderId, isOpen: true}))
  // The record is cleared only when shipping reports success; after a failure the typed number and
  // carrier stay for another try. If order B was chosen while A was on its way, the check finds B
  // and leaves its record alone.
  const send = async ({orderId}: UnfulfilledOrder) => {
    // Taken at the moment of the tap: what is typed while the request runs is not part of it.
    const {trackingNumber, carrier} = typed
    // Another order can be chosen by the time this one has left.
    if (await ship({orderId, trackingNumber, carrier}))
      setTyped(now => (now.orderId === orderId ? NONE : now))
  }

  return (
    <DutyList
      items={data?.items ?? []}
      isLoading={isLoading}
      isError={!!error}
      refetch={refetch}
      empty={t`No orders to ship`}
      failed={t`Your orders could not be loaded.`}
      keyOf={({id}) => id}
    >
      {order => {
        const {orderId, buyerName, buyerAvatar, productTitle, currency} = order
        // The number is written in the reader's locale with the currency behind it. The row shows
        // it isolated, while the spoken label takes the plain text.
        const total = `${i18n.number(order.total)} ${currency}`
        // Compared by orderId, though the list keys its rows by id. If the chosen order leaves the
        // list, no row is unfolded.
        const isChosen = typed.orderId === orderId
        return (
          <Sliding>
            <DutyRow
              testID={`ship-${orderId}`}
              picture={<BuyerAvatar avatar={buyerAvatar} name={buyerName} />}
              title={buyerName}
              detail={productTitle}
              note={noteOf(order)}
              end={
                <Text style={[a.tabular, {fontSize: 13, color: strong}]}>{isolated(total)}</Text>
              }
              label={listed([buyerName, productTitle, total])}
              hint={t`Selects this order`}
              selected={isChosen}
              onPress={() => press(order)}
            />
            {isChosen && (
              <ShipStep
                order={order}
                typed={typed}
                isBusy={isShipping(orderId)}
                onChange={change}
                onCancel={() => setTyped(typed.isOpen ? {...NONE, orderId} : NONE)}
                onSend={() => void send(order)}
              />
            )}
          </Sliding>
        )
      }}
    </DutyList>
  )
}

/** How long an order has waited, and what somebody is doing with it. */
function useNote() {
  const {i18n} = useLingui()
  // The clock ticks for all rows together, so their ages are measured from the same moment.
  const now = useTickEveryMinute()
  const reading = useReading()
  const dutyLabel = useDutyLabel()
  // Until the jobs are there the list is empty, and a note is the age alone.
  const {data: jobs = []} = useStoreJobsQuery()
  return ({orderId, createdAt}: UnfulfilledOrder) => {
    // The first job on the order is the one that is named.
    const job = jobs.find(one => one.orderId === orderId)
    const age = formatRelative(createdAt, undefined, {now, i18n})
    return reading.inLine(age, job?.duty && dutyLabel(job.duty))
  }
}

/** What is written on the parcel, and how much goes into it. */
function Parcel({order: {orderId, quantity}}: {order: UnfulfilledOrder}) {
  // The number of pieces comes from the row, and the address from the full order, which is fetched
  // only once a row has unfolded.
  const {t, i18n} = useLingui()
  const {textStart} = useReading()
  const {data: order} = useOrderQuery(orderId)
  // The step stays usable without it: the form and the buttons do not wait for the order.
  if (!order) return null
  const name = order.shippingAddress?.name
  // The recipient's name goes on a line of its own above the place, as on a parcel. Other entries,
  // and a place without a name, pass through unchanged.
  const agreed = agreedOf(order, i18n).map(one =>
    one.key === 'place' && name ? {...one, text: `${name}\n${one.text}`} : one,
  )
  return (
    <View testID="shipParcel" style={a.gap_2xs}>
      <Text style={[a.text_sm, a.font_semi_bold, textStart]}>
        {t`${plural(quantity, {one: '# piece', other: '# pieces'})}`}
      </Text>
      <AgreedLines agreed={agreed} />
    </View>
  )
}

interface StepProps {
  order: UnfulfilledOrder
  typed: Typed
  isBusy: boolean
  /**
   * Takes just the fields that change; the card merges them into the record.
   */
  onChange: (next: Partial<Typed>) => void
  /**
   * Goes back one stage at a time: with the form open it drops what was typed and keeps the order
   * chosen, and with the form closed it lets go of the order.
   */
  onCancel: () => void
  onSend: () => void
}

/**
 * Keeps no state of its own, so what it shows is always the card's record. Neither field is
 * required here: the number may be empty, and a second press on the chosen carrier clears it.
 */
function ShipStep({order, typed, isBusy, onChange, onCancel, onSend}: StepProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {isOpen, trackingNumber, carrier} = typed
  // Carriers are shown by their own names; only "Other" is a word to translate.
  const nameOf = (one: Carrier) =>
    one === 'Other' ? t({message: 'Other', context: 'Who carries a parcel'}) : one
  return (
    <Step>
      <Parcel order={order} />
      {isOpen && (
        <>
          <Field
            testID="shipTracking"
            label={t`Tracking number`}
            optional
            placeholder={null}
            maxLength={LONGEST_TRACKING_NUMBER}
            autoCapitalize="characters"
            autoCorrect={false}
            value={trackingNumber}
            onChangeText={text => onChange({trackingNumber: text})}
          />
          <View role="group" aria-label={t`Who carries it`} style={[row, a.flex_wrap, a.gap_sm]}>
            {CARRIERS.map(one => (
              <Pill
                key={one}
                label={nameOf(one)}
                selected={one === carrier}
                onPress={() => onChange({carrier: one === carrier ? undefined : one})}
              />
            ))}
          </View>
        </>
      )}
      <StepActions>
        <StepAction testID="shipCancel" isQuiet label={t`Cancel`} onPress={onCancel} />
        {isOpen ? (
          // Two buttons, and not one that changes: only then is the second of two quick taps caught.
          <StepAction
            key="confirm"
            testID="shipConfirm"
            label={t`Mark as shipped`}
            isBusy={isBusy}
            onPress={onSend}
          />
        ) : (
          <StepAction
            key="open"
            testID="shipOpen"
            label={t({message: 'Send it', context: 'A parcel'})}
            onPress={() => onChange({isOpen: true})}
          />
        )}
      </StepActions>
    </Step>
  )
}
