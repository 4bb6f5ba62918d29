import {lazy, Suspense, useEffect, useSyncExternalStore} from 'react'
import {readMirvakDob, registerMirvakDobHost, subscribeMirvakDob} from '@/state/age/dob-gate'

/** Loaded when somebody is first asked. */
const MirvakDobSheet = lazy(() => import('./MirvakDobSheet'))

/** Asks for the date of birth wherever a call needs it. Mounted once, above all screens. */
export function MirvakDobSheetHost() {
  const ask = useSyncExternalStore(subscribeMirvakDob, readMirvakDob)
  useEffect(registerMirvakDobHost, [])
  if (!ask) return null
  return (
    <Suspense fallback={null}>
      <MirvakDobSheet key={ask.id} ask={ask} />
    </Suspense>
  )
}
