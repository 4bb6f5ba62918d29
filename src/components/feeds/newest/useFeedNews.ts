import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {type RefObject, useEffect, useEffectEvent, useState} from 'react'
import type {ListRef} from '@/components/List/List'
import * as Toast from '@/components/Toast'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import {detectKnownError, KnownError} from '@/lib/feeds/known-error'
import {logger} from '@/logger'
import {forgetNewPosts} from '@/state/composer/new-posts'
import {
  hasOldFallback,
  hasPostsOf,
  RQKEY,
  resetProfilePostsQueries,
} from '@/state/feeds/queries/keys'
import {pollLatest} from '@/state/feeds/queries/latest'
import type {FeedDisplayPage, FeedParams} from '@/state/feeds/queries/types'
import {useOpensAnew} from '@/state/feeds/useOpensAnew'
import {loadNewest} from '@/state/queries/truncate'
import {useAgent} from '@/state/session'
import {listenPostCreated} from '@/state/shell/navigation/events'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import type {FeedRow} from '../rows'
import {isAtTop, showsFirst, showTop} from './top'

/** So long somebody who opens a feed looks about. */
const PATIENCE_MS = 3000

interface Options {
  feed: FeedDescriptor
  feedParams?: FeedParams
  firstPage: FeedDisplayPage | undefined
  /** No looking for newer posts while it is off. */
  pollInterval: number | undefined
  isInFront?: () => boolean
  onHasNew?: (hasNew: boolean) => void
  list: RefObject<ListRef<FeedRow> | null>
  headerOffset: number
}

/** Keeps a feed up to date: looks whether newer posts wait, and loads it anew when it is asked to. */
export function useFeedNews({
  feed,
  feedParams,
  firstPage,
  pollInterval,
  isInFront = () => true,
  onHasNew,
  list,
  headerOffset,
}: Options) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const {did} = useAgent()
  const {isDiscover, subject = ''} = parseFeed(feed)
  const [isRefreshing, setIsRefreshing] = useState(false)

  const load = async (isTooLate?: () => boolean) => {
    const isLoaded = await loadNewest(queryClient, RQKEY(feed, feedParams), isTooLate)
    if (isLoaded) onHasNew?.(false)
    if (isLoaded && isDiscover) forgetNewPosts()
    return isLoaded
  }
  const refresh = async () => {
    setIsRefreshing(true)
    const isLoaded = await load()
    setIsRefreshing(false)
    if (!isLoaded) Toast.show(t`New posts could not be loaded`, {type: 'error'})
  }

  const ask = async () => {
    if (!isInFront()) return
    if (!(await pollLatest(firstPage))) return
    if (firstPage?.slices.length) onHasNew?.(true)
    else await load()
  }
  const look = useEffectEvent(() =>
    ask().catch(error => {
      logger.debug('The feed could not be asked for newer posts', {message: String(error)})
      // Whoever wrote what stands there shows it to others only.
      if (detectKnownError(feed, error) === KnownError.Block) {
        resetProfilePostsQueries(queryClient, subject)
      }
    }),
  )
  useEffect(() => {
    if (!pollInterval) return
    const timer = setInterval(look, pollInterval)
    return () => clearInterval(timer)
  }, [pollInterval])

  useOpensAnew({
    queryKey: RQKEY(feed, feedParams),
    isShown: !!pollInterval,
    readAt: firstPage?.fetchedAt,
    // On a slow network somebody has begun to read by then: they keep their post, and are offered the newer ones.
    async read() {
      const from = Date.now()
      const isReading = () =>
        Date.now() - from > PATIENCE_MS || (!!list.current && !isAtTop(list.current))
      if (!(await load(isReading))) await ask().catch(() => {})
    },
    look,
  })

  // The page stood there all the while, and whoever is deep in it keeps their place.
  useWhileInFront(() => {
    if (!firstPage || !hasOldFallback(firstPage)) return
    if (isAtTop(list.current)) void load()
    else onHasNew?.(true)
  }, !!pollInterval)

  // A post can be quoted from far down, too. Nearer to the top, the new one would come up under the bars.
  const showOwnPost = useEffectEvent(() => {
    if (!showsFirst(list.current)) return void look()
    showTop(list.current, -headerOffset)
    void load()
  })
  const hasOwnPosts = hasPostsOf(feed, did)
  useEffect(() => (hasOwnPosts ? listenPostCreated(showOwnPost) : undefined), [hasOwnPosts])

  return {isRefreshing, refresh}
}
