import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {useIslandWhole} from '@/components/island/grow'
import {moneyText} from '@/components/studio-kit/Money'
import * as Toast from '@/components/Toast'
import {RABAT, searchPlaces} from '@/lib/places/geocode'
import {soonText} from '@/lib/strings/dates'
import {useAppState} from '@/platform/app-state'
import {useToolNotes} from '@/state/assistant/tool-session'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {usePlaceMemory} from '@/state/places/memory'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {RideHands} from '@/state/rides/core'
import {createRideFlow} from '@/state/rides/flow'
import {onRideRequest, openRidePage, takeRideRequest} from '@/state/rides/open'
import {showsRide} from '@/state/rides/shown'
import {renewRider, startRide} from '@/state/rides/start'
import type {HubPages} from '@/state/shell/hub/entries'
import {useHubPage} from '@/state/shell/hub/page'
import {tellLeft} from '@/state/shell/tell-failure'

/** The flow of a ride, for as long as its page is shown. */
export function useRide({to, requestId, session}: HubPages['ride']) {
  const {t, i18n} = useLingui()
  const haptic = useHaptics()
  const whole = useIslandWhole()
  const {back, isTop} = useHubPage()
  const {note, finish} = useToolNotes(session)
  const {city} = usePlaceMemory()
  const [centre, setCentre] = useState(RABAT)

  const hands: RideHands = {
    haptic,
    note,
    leave: back,
    expand: () => whole?.expand(),
    finish: text => finish(text, 'ride'),
    money: (amount, currency = '') => moneyText(amount, currency, i18n.locale).shown,
    time: at => soonText(i18n, at),
    onStands: why =>
      Toast.show(why ?? t`We could not cancel your ride. The driver may still come.`, {
        type: 'error',
      }),
    onFailed: words => void tellLeft(words, {title: t`Your ride`, open: () => openRidePage()}),
    isBlocked: useIsBlocked(),
  }
  // What the flow does much later it does as the page is by then.
  const latest = useRef(hands)
  useEffect(() => {
    latest.current = hands
  })

  const [flow] = useState(() =>
    createRideFlow({
      haptic: style => latest.current.haptic(style),
      expand: () => latest.current.expand(),
      leave: () => latest.current.leave(),
      note: (role, text) => latest.current.note(role, text),
      finish: text => latest.current.finish(text),
      money: (amount, currency) => latest.current.money(amount, currency),
      time: at => latest.current.time(at),
      onStands: why => latest.current.onStands(why),
      onFailed: words => latest.current.onFailed(words),
      isBlocked: did => latest.current.isBlocked(did),
    }),
  )

  const begin = useEffectEvent(() => {
    const town = city
      ? searchPlaces(city, {scope: 'area', limit: 1}).then(([place]) => {
          if (place && !flow.isClosed()) setCentre(place)
          return place ?? RABAT
        })
      : Promise.resolve(RABAT)
    void startRide({flow, to, requestId, centre: () => town})
  })
  // What is handed over while another page lies over this one is for the page that opens now.
  const takeUp = useEffectEvent(() => {
    const id = isTop && takeRideRequest()
    if (id) void flow.resumeRequest(id)
  })
  useEffect(() => {
    const stops = [showsRide(), onRideRequest(() => takeUp()), flow.close]
    begin()
    return () => {
      for (const stop of stops) stop()
    }
  }, [flow])
  const isLooking = useAppState() === 'active' && isTop
  useEffect(() => {
    if (isLooking) void renewRider(flow)
  }, [flow, isLooking])
  return {flow, centre}
}
