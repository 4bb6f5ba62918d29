import {type ReactNode, Suspense, useState} from 'react'
import {late} from '@/components/late'

const HubSheet = late(() => import('./HubSheet'), 'HubSheet')

/** The way from a title to the other rooms. The sheet loads when it is first opened. */
export function useHubSheet(): {openSheet: () => void; sheet: ReactNode} {
  const [state, setState] = useState<'new' | 'open' | 'closed'>('new')
  return {
    openSheet: () => setState('open'),
    sheet: state !== 'new' && (
      <Suspense fallback={null}>
        <HubSheet open={state === 'open'} onClose={() => setState('closed')} />
      </Suspense>
    ),
  }
}
