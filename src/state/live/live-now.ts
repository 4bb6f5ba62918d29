import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import {LIVE_LISTS} from '@/state/live/queries/keys'
import {useLiveStreamsQuery} from '@/state/live/queries/streams'
import {together} from '@/state/queries/together'

const EVERY_MINUTE = together(1)

/** The running streams by their hosts. Each picture follows its own account alone. */
const onAir = createStore<ReadonlyMap<string, LiveStreamRecord>>(new Map())

registerAccountReset('live streams', () => onAir.set(new Map()))

export const useLiveStreamOf = (did: string | undefined) =>
  onAir.useValue(streams => streams.get(did ?? ''))

/** All of them, in the order of the backend. */
export const useLiveNow = () => onAir.useValue()

/** Of somebody who is blocked, nothing is announced. */
export const useIsLiveNow = ({did, viewer}: Pick<AnyProfileView, 'did' | 'viewer'>) =>
  onAir.useValue(streams => streams.has(did)) && !viewer?.blocking && !viewer?.blockingByList

/** Keeps the store up to date, for as long as the app is in front. */
export function useFollowLiveStreams(enabled: boolean) {
  const {data} = useLiveStreamsQuery({}, {enabled, every: EVERY_MINUTE})
  useEffect(() => {
    const running = data?.filter(({status}) => status === 'live') ?? []
    onAir.set(new Map(running.map(stream => [stream.broadcasterDid, stream])))
  }, [data])
}

/** A live that is over marks nobody any more, whenever the next look at all of them is due. */
export const forgetLive = (queryClient: QueryClient, streamId: string) =>
  queryClient.setQueriesData<LiveStreamRecord[]>({queryKey: LIVE_LISTS}, streams =>
    streams?.filter(({id}) => id !== streamId),
  )

/** One's own picture has its ring from the beginning of a live to its end. */
export function useOwnRing(streamId: string | undefined, isOnAir: boolean) {
  const queryClient = useQueryClient()
  useEffect(() => {
    if (!isOnAir || !streamId) return
    void queryClient.invalidateQueries({queryKey: LIVE_LISTS})
    return () => void forgetLive(queryClient, streamId)
  }, [isOnAir, streamId, queryClient])
}
