/*
 * Opens a post's thread from the route's name and record key, and keeps the shell minimal while
 * the screen has focus.
 */
import {useFocusEffect} from '@react-navigation/native'
import {useCallback} from 'react'
import * as Layout from '@/components/Layout'
import {makeRecordUri} from '@/lib/links/urls'
import {useSetMinimalShellMode} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {PostThread} from './PostThread'

export function PostThreadScreen({route}: ScreenProps<'PostThread'>) {
  const {name, rkey, fromHome = false} = route.params
  const setMinimalShellMode = useSetMinimalShellMode()
  useFocusEffect(
    useCallback(() => {
      // The returned function restores the shell on blur as well as on unmount. The callback is
      // memoised because a new one would rerun the effect on each render.
      setMinimalShellMode(true)
      return () => setMinimalShellMode(false)
    }, [setMinimalShellMode]),
  )
  // Also the key below, so another post starts with fresh state.
  const uri = makeRecordUri(name, 'app.zudi.feed.post', rkey)
  return (
    <Layout.Screen testID="postThreadScreen" noInsetTop>
      <PostThread key={uri} uri={uri} fromHome={fromHome} />
    </Layout.Screen>
  )
}
