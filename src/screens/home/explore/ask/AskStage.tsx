import {Suspense, useEffect, useState} from 'react'
import {idle} from '@/base/idle'
import {late} from '@/components/late'
import {useStage} from '@/state/shell/spine/stage'

const HomeConversation = late(() => import('./HomeConversation'), 'HomeConversation')

/** The assistant over the explore page, from its first greeting on. */
export function AskStage(props: {active: boolean; top: number}) {
  const isWanted = useStage(({hold, conversing}) => hold === 'ask' || conversing)
  const [isThere, setThere] = useState(isWanted)
  if (isWanted && !isThere) setThere(true)
  // It is there by the time somebody asks.
  useEffect(() => void idle().then(() => HomeConversation.preload().catch(() => {})), [])
  return (
    isThere && (
      <Suspense>
        <HomeConversation {...props} />
      </Suspense>
    )
  )
}
