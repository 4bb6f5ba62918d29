/*
 * Offers a single next step, trying three sources in turn: the first checklist item that isn't
 * done, then a door that `readyStep` accepts for the project's kind, then sharing the shop.
 * Nothing is drawn before `useAllLoaded` agrees, or when there is no store to share either. The
 * component's hooks all stand above the early returns, so they run in the same order on each
 * render.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFetching} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {storeLinkUrl} from '@/lib/links/store'
import {kindOfProject} from '@/lib/projects/kind'
import {readyStep} from '@/screens/Home/explore/business/sections'
import {useProjectChecklist} from '@/state/projects/checklist/checklist'
import {type OpenRoom, useDoors} from '@/state/projects/doors/doors'
import {useBusinessPill} from '@/state/projects/pill/pill'
import {openShopCard} from '@/state/projects/shop-card'
import {useOwnStoreQuery} from '@/state/queries/money/seller'
import {navigate} from '@/state/shell/navigation/ref'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {NextStep} from './parts'

/**
 * Only 'hours' has a place of its own; any other room leads to MoneyHub.
 */
const openRoom: OpenRoom = (_, {name}) =>
  name === 'hours' ? navigate('BookingsHub', {tab: 'hours'}) : navigate('MoneyHub')

/** On a quiet day: what the business lacks first, or else more people who know of it. */
export function WhatNext({isRTL, handle}: {isRTL: boolean; handle: string}) {
  const {t} = useLingui()
  const pill = useBusinessPill()
  const project = pill?.kind === 'project' ? pill.project : undefined
  const {items} = useProjectChecklist(project?.id ?? '')
  const {rest: doors} = useDoors({openRoom})
  const {data: store} = useOwnStoreQuery()
  const isKnown = useAllLoaded()
  if (!isKnown) return null

  const lacks = items.find(({done}) => !done)
  if (lacks) {
    return (
      <NextStep
        testID="todayNext"
        title={lacks.label}
        body={lacks.why}
        action={t`Do it now`}
        onPress={() => openSheetPage(lacks.route)}
        isRTL={isRTL}
      />
    )
  }
  // Without a project this stays undefined, no door matches, and the choice falls through to
  // sharing.
  const kind = project && kindOfProject(project, project.store !== null)
  const door = doors.find(({key}) => kind && readyStep(key, project.id, kind))
  if (door) {
    return (
      <NextStep
        testID="todayNext"
        title={door.label}
        body={door.trailing}
        action={t`Do it now`}
        onPress={door.onPress}
        isRTL={isRTL}
      />
    )
  }
  if (!store) return null
  // `||` gives an empty store name the fallback too, which `??` would not.
  const share = () =>
    openShopCard({
      name: store.storeName || t`Your shop`,
      link: storeLinkUrl({...store, handle}),
      city: store.city,
      photos: [store.coverImageUrl],
    })
  return (
    <NextStep
      testID="todayShare"
      title={t`Nothing waits for you`}
      body={t`A good moment to show your shop to somebody new.`}
      action={t`Share your shop`}
      onPress={share}
      isRTL={isRTL}
    />
  )
}

/** One answer can lead to the next question. */
const PAUSE_MS = 200

/** Whether all has come that may name a step: none takes the place of another that is read already. */
function useAllLoaded() {
  // Without a filter this counts the fetches of the whole query client, not just those started
  // here.
  const isCalm = useIsFetching() === 0
  const [isKnown, setKnown] = useState(false)
  // Needs 200 ms without a fetch. If one starts after 150 ms, the cleanup cancels the timer and
  // the wait begins anew when it ends. Once true, the answer stays true, so a later refetch
  // doesn't hide the step.
  useEffect(() => {
    if (!isCalm) return
    const timer = setTimeout(() => setKnown(true), PAUSE_MS)
    return () => clearTimeout(timer)
  }, [isCalm])
  return isKnown
}
