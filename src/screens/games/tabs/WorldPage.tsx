import {Suspense} from 'react'
import {late} from '@/components/late'
import {Guard} from '../world/Guard'

/** Only those who have a world pay for it. */
const WorldScreen = late(() => import('../world/WorldScreen'), 'WorldScreen')

/** The world that one walks through. When it can't be loaded or drawn, the plain pages take its place. */
export function WorldPage({onFailed}: {onFailed: () => void}) {
  return (
    <Guard onFailed={onFailed}>
      <Suspense fallback={null}>
        <WorldScreen onFailed={onFailed} />
      </Suspense>
    </Guard>
  )
}
