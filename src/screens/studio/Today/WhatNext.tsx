import {useLingui} from '@lingui/react/macro'
import {kindOfProject} from '@/lib/business/kind'
import {storeLinkUrl} from '@/lib/links/store'
import {useProjectChecklist} from '@/state/business/checklist/checklist'
import {useDoors} from '@/state/business/doors/doors'
import {openOwnRoom} from '@/state/business/doors/open-room'
import {useBusinessCount, useBusinessPill} from '@/state/business/pill/pill'
import {readyStep} from '@/state/business/sections'
import {openShopCard} from '@/state/business/shop-card'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {useAllLoaded} from '@/state/queries/useAllLoaded'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {NextStep} from './parts'
import {useWaitingWork, WorkStep} from './WorkStep'

const OPENS = {openRoom: openOwnRoom}

/** On a quiet day: what the business lacks, or else more people who know of it. */
export function WhatNext({isRTL, handle}: {isRTL: boolean; handle: string}) {
  const {t} = useLingui()
  const pill = useBusinessPill()
  const work = useWaitingWork()
  const project = pill?.kind === 'project' ? pill.project : undefined
  const {items} = useProjectChecklist(project?.id ?? '')
  const {rest: doors} = useDoors(OPENS)
  const {data: store} = useOwnStoreQuery()
  const isKnown = useAllLoaded()
  // A job in somebody else's shop waits, too.
  const isBusy = useBusinessCount() > 0
  if (!isKnown) return null

  if (work) return <WorkStep work={work} isRTL={isRTL} />
  if (isBusy) return null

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
  const kind = project && kindOfProject(project, project.store !== null)
  const door = doors.find(({key}) => kind && readyStep(key, project, kind))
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
      title={t`Nothing is waiting for you`}
      body={t`A good moment to show your shop to somebody new.`}
      action={t`Share your shop`}
      onPress={share}
      isRTL={isRTL}
    />
  )
}
