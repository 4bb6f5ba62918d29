import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {ActionCalendar} from '@/components/actions/pickers/ActionCalendar'
import type {Span} from '@/lib/bookings/month'
import {dateFromKey} from '@/lib/days'
import {useOpenState} from '@/state/kept-forms'
import {setAskBarOffer} from '@/state/messages/inbox-island/bar-offer'

interface Props {
  saving: boolean
  onSave: (from: string, to: string, reason: string) => void
}

/** Days on which the store closes. Why, and the press that closes it, are on the home's bar. */
export function ClosureCard({saving, onSave}: Props) {
  const {t, i18n} = useLingui()
  const [{from, to}, setSpan] = useOpenState<Span>('shop is closed: days', {})
  const [reason, setReason] = useOpenState('shop is closed: why', '')

  const write = (day: string) => i18n.date(dateFromKey(day), {day: 'numeric', month: 'short'})
  const first = from && write(from)
  const last = to && write(to)
  const hint = !first
    ? t`Pick the day on which you close`
    : !last || to === from
      ? t`Closed on ${first}`
      : t`Closed from ${first} to ${last}`

  const press = useEffectEvent(() => {
    if (from) onSave(from, to ?? from, reason)
  })
  const words = {placeholder: t`Why, if you like`, label: t`Reason`, action: t`Close the shop`}
  const {placeholder, label, action} = words
  const ready = !!from
  useEffect(() => {
    setAskBarOffer(
      {
        kind: 'form',
        value: reason,
        onChangeText: setReason,
        onPress: () => press(),
        placeholder,
        label,
        action,
        hint,
        ready,
        busy: saving,
      },
      'home',
    )
  }, [reason, placeholder, label, action, hint, ready, saving])
  useEffect(() => () => setAskBarOffer(null, 'home'), [])

  return <ActionCalendar wholeDays from={from} to={to} onPick={(from, to) => setSpan({from, to})} />
}
