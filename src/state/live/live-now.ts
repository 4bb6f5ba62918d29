import {useEffect} from 'react'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {LiveStreamRecord} from '@/lib/api/mirvak/streaming/streams'
import {STALE} from '@/state/queries'
import {useLiveStreamsQuery} from '@/state/queries/live/streams'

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
  const {data} = useLiveStreamsQuery({}, {enabled, every: STALE.MINUTES.ONE})
  useEffect(() => {
    const running = data?.filter(({status}) => status === 'live') ?? []
    onAir.set(new Map(running.map(stream => [stream.broadcasterDid, stream])))
  }, [data])
}
