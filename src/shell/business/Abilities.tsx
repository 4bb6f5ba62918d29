/*
 * Draws a switch for each of two abilities of a business and sends a change to the backend. The
 * bundle says what is on, `useAsked` stands between it and the switches, and `useOnce` supplies
 * the busy flag that disables both rows while a change runs. A failure ends in a toast.
 */
import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {useWhyNot} from '@/components/business/why-not'
import {CalendarAddIcon} from '@/components/icons/CalendarAddIcon'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {SheetGroup, SheetSwitchRow} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import type {ProjectBundle} from '@/state/business/bundle'
import {useToggleCapability} from '@/state/business/queries/manage'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAsked} from './asked'
import {useLeftOnOffer} from './on-offer'

/** What the business does. The first thing that it sells opens its shop. */
export function Abilities({id, bundle}: {id: string; bundle: ProjectBundle}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const whyNot = useWhyNot()
  const {isBusy, once} = useOnce()
  const {caps, hasStore} = bundle
  const {mutateAsync: toggle} = useToggleCapability(id)
  const left = useLeftOnOffer(id, bundle)
  // The switches read `shown` and not `caps`, so what they show goes through the same hook as the
  // change that was asked for.
  const {shown, ask} = useAsked({
    'services-booking': caps.includes('services-booking'),
    commerce: caps.includes('commerce'),
  })
  // `as const` keeps each capability a literal, so it can index `shown`. A note changes when
  // something is left on offer for that ability, to tell that switching it off doesn't withdraw
  // those things.
  const rows = [
    {
      capability: 'services-booking',
      icon: CalendarAddIcon,
      label: t`Take bookings`,
      note: left['services-booking']
        ? t`Everything under “What you offer” can still be booked.`
        : t`People reserve a time with you`,
    },
    {
      capability: 'commerce',
      icon: StorefrontIcon,
      label: t`Sell things`,
      note: left.commerce
        ? t`Everything under “What you offer” can still be bought.`
        : t`A catalogue with prices`,
    },
  ] as const
  return (
    <SheetGroup>
      {rows.map(({capability, ...words}) => (
        <SheetSwitchRow
          key={capability}
          testID={`projectDoes-${capability}`}
          {...words}
          value={shown[capability]}
          disabled={isBusy}
          onChange={on => {
            haptic('Light')
            // The failure is caught inside, so the promise given to `once` settles normally after
            // the toast. `makeStore` is true as long as the bundle has no store.
            once(() =>
              ask({[capability]: on}, () => toggle({capability, on, makeStore: !hasStore})).catch(
                error =>
                  Toast.showError(
                    error,
                    whyNot(error, t`The change did not go through. Please try again.`),
                  ),
              ),
            )
          }}
        />
      ))}
    </SheetGroup>
  )
}
