import {type ReactNode, Suspense} from 'react'
import {late} from '@/components/late'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'

/** The network's age assurance holds in the games edition alone: the main app loads none of it. */
const Data = late(() => import('@/state/age/network-data'), 'AgeAssuranceDataProvider')

if (!MIRVAK_AGE_POLICY) void Data.preload().catch(() => undefined)

/** Stands above everything that asks what an account may see on account of its age. */
export function NetworkAgeProvider({children}: {children: ReactNode}) {
  if (MIRVAK_AGE_POLICY) return children
  return (
    <Suspense>
      <Data>{children}</Data>
    </Suspense>
  )
}
