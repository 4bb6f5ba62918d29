/*
 * Shows a courier one delivery and carries out what can be done with it: moving it on to its next
 * status or handing it back. Both changes go through run in useErrand, which shares one busy state
 * between the two buttons and turns an error into a toast and a fresh read. A change whose answer
 * was lost is first looked up in the courier's own list. After a pick-up the card stays and is
 * refreshed; after a delivery or a hand-back onDone is called instead.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import * as Prompt from '@/components/Prompt'
import {moneyText} from '@/components/studio-kit/Money'
import * as Toast from '@/components/Toast'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {
  type CourierDelivery,
  handBackDelivery,
  moveCourierDelivery,
  readCourier,
} from '@/lib/rides/api/courier'
import {isNetworkTrouble} from '@/lib/rides/api/ride'
import {settleWithin} from '@/platform/settle'
import {useHaptics} from '@/state/preferences/useHaptics'
import {forgetErrand} from '@/state/rides/drive/errand'
import {NOT_MOVED} from '@/state/rides/drive/lines'
import {whileHandedBack} from '@/state/rides/drive/meals'
import {GoButton, NextOrInstead, QuietButton} from './buttons'
import {Card} from './Card'
import {CourierWorking} from './CourierWorking'

/**
 * Picks the message in run: a 409 gets the text about a delivery that has changed meanwhile,
 * anything else the general one.
 */
const isConflict = (error: unknown) => error instanceof MirvakApiError && error.status === 409

/** Whoever pressed has been waiting already. */
const LOOKS_FOR_MS = 4000

/** Whether a delivery has this status by now; nothing stands for one that is in other hands. */
async function hasStatus(id: string, status?: string) {
  // With no status given this is true when find comes back empty, as undefined equals undefined.
  // So hasStatus(id) asks whether the delivery has left the list, while hasStatus(id, 'picked_up')
  // needs it to be there with that status.
  const {deliveries} = await readCourier()
  return deliveries.find(one => one.id === id)?.status === status
}

/** The answer to a change can get lost although it was made. */
async function surely(change: Promise<void>, isMade: () => Promise<boolean>) {
  try {
    await change
  } catch (error) {
    // Only network trouble leaves it open whether the change was made, so another error is thrown
    // on without a look. The look gets LOOKS_FOR_MS, and unless it finds the change made, the
    // first error is the one that run sees.
    if (!isNetworkTrouble(error) || !(await settleWithin(LOOKS_FOR_MS, isMade(), false)))
      throw error
  }
}

interface Props {
  delivery: CourierDelivery
  /** It has left the courier's hands. */
  onDone: () => void
  /** Settles once everything was read anew. */
  onRefresh: () => Promise<void>
}

/** A meal that this courier brings, with what is to be done next. */
export function CourierDeliveryCard({delivery, onDone, onRefresh}: Props) {
  const {t} = useLingui()
  const prompt = Prompt.usePromptControl()
  const {isBusy, move, handBack} = useErrand({delivery, onDone, onRefresh})
  // Any status other than picked_up counts as not fetched yet: the button then leads to picked_up,
  // and handing back is still offered.
  const hasIt = delivery.status === 'picked_up'
  return (
    <Card testID={`courier-${delivery.id}`}>
      <CourierWorking delivery={delivery} />
      <NextOrInstead
        next={
          <GoButton
            testID="courierMove"
            label={hasIt ? t`Delivered` : t`I have the meal`}
            hint={hasIt ? t`The buyer has it` : t`The buyer hears that you are on your way`}
            busy={isBusy}
            onPress={() => move(hasIt ? 'delivered' : 'picked_up')}
          />
        }
        instead={
          !hasIt && (
            <QuietButton
              testID="courierHandBack"
              label={t`Hand back`}
              hint={t`Asks first`}
              busy={isBusy}
              danger
              onPress={prompt.open}
            />
          )
        }
      />
      <Prompt.Basic
        control={prompt}
        title={t`Hand this delivery back?`}
        description={t`The kitchen will look for somebody else.`}
        confirmButtonCta={t`Hand back`}
        confirmButtonColor="negative"
        cancelButtonCta={t`Keep it`}
        onConfirm={() => handBack()}
      />
    </Card>
  )
}

function useErrand({delivery, onDone, onRefresh}: Props) {
  const {t, i18n} = useLingui()
  const haptic = useHaptics()
  // The button is the next step's by the time of a second tap.
  const {isBusy, once} = useOnce({rests: 600})
  const {id, fee = 0, settle = 0, currency = ''} = delivery
  const money = (amount: number) => moneyText(amount, currency, i18n.locale).shown

  const run = (
    action: () => Promise<void>,
    conflict: MessageDescriptor,
    failure: MessageDescriptor,
  ) =>
    once(async () => {
      haptic('Medium')
      // Comes before the request, so it has happened even where the change then fails.
      forgetErrand()
      try {
        await action()
      } catch (error) {
        Toast.show(t(isConflict(error) ? conflict : failure), {type: 'error'})
        await onRefresh()
      }
    })

  const move = (status: 'picked_up' | 'delivered') =>
    run(
      async () => {
        // Decides what the look after a lost answer expects: a delivered meal has to be gone from
        // the list, a fetched one has to be in it as picked_up.
        const isEnd = status === 'delivered'
        await surely(moveCourierDelivery(id, status), () =>
          hasStatus(id, isEnd ? undefined : status),
        )
        if (!isEnd) {
          Toast.show(t`The buyer knows that you are on your way.`, {type: 'success'})
          return onRefresh()
        }
        // With a fee of 15 and a settle of 60 the toast says that 15 is the courier's and 60 goes
        // to the kitchen. With a settle of 0 there is nothing to pass on, and it only gives
        // thanks.
        const own = money(fee)
        const due = money(settle)
        const text =
          settle > 0
            ? t`Delivered. ${own} is yours, ${due} goes to the kitchen.`
            : t`Delivered. Thank you!`
        Toast.show(text, {type: 'success'})
        onDone()
      },
      msg`This delivery has moved on in the meantime.`,
      NOT_MOVED,
    )

  const handBack = () =>
    run(
      () =>
        whileHandedBack(id, async () => {
          // The toast and onDone belong to the work that whileHandedBack is given, so that work
          // settles after both. Where surely throws, neither of them runs.
          await surely(handBackDelivery(id), () => hasStatus(id))
          Toast.show(t`Handed back. The kitchen is looking for somebody else.`, {type: 'info'})
          onDone()
        }),
      msg`This delivery can’t be handed back any more.`,
      msg`It could not be handed back. Please try again.`,
    )
  return {isBusy, move, handBack}
}
