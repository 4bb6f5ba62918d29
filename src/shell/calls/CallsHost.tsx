import {type PropsWithChildren, Suspense} from 'react'
import {late} from '@/components/late'
import {IS_GAMES_APP} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'

const MirvakCallProvider = late(
  () => import('@/screens/calls/MirvakCallProvider'),
  'MirvakCallProvider',
)

/** The games edition has no calls. */
export const CallProvider = ({children}: PropsWithChildren) =>
  IS_GAMES_APP ? (
    children
  ) : (
    <Suspense>
      <MirvakCallProvider>{children}</MirvakCallProvider>
    </Suspense>
  )

/** Nor has the main one. */
export const CallsHost = ({children}: PropsWithChildren) =>
  IS_MIRVAK_V1 ? children : <CallProvider>{children}</CallProvider>
