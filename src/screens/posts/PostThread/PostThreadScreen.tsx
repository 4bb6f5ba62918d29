import {useIsFocused} from '@react-navigation/native'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import * as Layout from '@/components/Layout'
import {makeRecordUri} from '@/lib/links/urls'
import {useAppState} from '@/platform/app-state'
import {renewThread} from '@/state/posts/queries/thread/renew'
import {useSetMinimalShellMode} from '@/state/shell/minimal-mode'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {PostThread} from './PostThread'

export function PostThreadScreen({route}: ScreenProps<'PostThread'>) {
  const {name, rkey, fromHome = false} = route.params
  const setMinimalShellMode = useSetMinimalShellMode()
  const isInFront = useIsFocused()
  // Not on the focus events: a thread opened from a thread has its turn before the covered one lets go.
  useEffect(() => {
    if (!isInFront) return
    setMinimalShellMode(true)
    return () => setMinimalShellMode(false)
  }, [isInFront, setMinimalShellMode])
  const uri = makeRecordUri(name, 'app.zudi.feed.post', rkey)
  // The page stood there all the while, and notifications tell of what has come since.
  const queryClient = useQueryClient()
  const isAwake = useAppState() === 'active'
  useWhileInFront(() => void renewThread(queryClient, uri), isAwake)
  return (
    <Layout.Screen testID="postThreadScreen" noInsetTop>
      <PostThread key={uri} uri={uri} fromHome={fromHome} />
    </Layout.Screen>
  )
}
