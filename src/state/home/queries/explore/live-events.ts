import {useQuery} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {date, having, id, need, or, row, rows, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {STALE} from '@/state/queries'
import {useKnownPreferences} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'

/** Something that goes on for a while, and that a feed is about. */
export interface LiveEventFeed {
  id: string
  /** The address of the feed. */
  feed: string
  title: string
  image?: string
  startsAt: string
  endsAt: string
}

const readLiveEventFeed = row<LiveEventFeed>({
  id: need(id),
  feed: need(text),
  title: or(text, ''),
  image: text,
  startsAt: need(date),
  endsAt: need(date),
})

export const liveEventsQueryKey = ['live-events']

async function fetchLiveEvents(): Promise<LiveEventFeed[]> {
  const reply = await getMirvakApiClient().get('/api/v1/feed/live-events')
  return unwrap(reply, having({events: need(rows(readLiveEventFeed))})).events
}

const isOn = ({startsAt, endsAt}: LiveEventFeed, now: number) =>
  Date.parse(startsAt) <= now && now < Date.parse(endsAt)

/** What is on now, without what the reader has hidden. */
export function useLiveEvents(): {feeds: LiveEventFeed[]; isLoading: boolean} {
  const {hasSession} = useSession()
  const {data: events = [], isLoading} = useQuery({
    queryKey: liveEventsQueryKey,
    queryFn: fetchLiveEvents,
    enabled: hasSession,
    staleTime: STALE.MINUTES.FIVE,
  })
  const hidden = useKnownPreferences(known => known.liveEventPreferences)
  const now = useTimeAt(events.flatMap(({startsAt, endsAt}) => [startsAt, endsAt]))
  const isHidden = ({id}: LiveEventFeed) =>
    hidden?.hideAllFeeds || hidden?.hiddenFeedIds.includes(id)
  return {feeds: events.filter(event => isOn(event, now) && !isHidden(event)), isLoading}
}

export function useActiveLiveEventFeedUris(): ReadonlySet<string> {
  return new Set(useLiveEvents().feeds.map(({feed}) => feed))
}

const LONGEST_TIMER_MS = 2 ** 31 - 1

/** The time, renewed when the next of these instants comes. */
function useTimeAt(instants: readonly string[]) {
  const [now, setNow] = useState(Date.now)
  const next = Math.min(...instants.map(one => Date.parse(one)).filter(one => one > now))
  useEffect(() => {
    const wait = next - Date.now()
    if (wait > LONGEST_TIMER_MS) return
    const timer = setTimeout(() => setNow(Date.now()), Math.max(0, wait))
    return () => clearTimeout(timer)
  }, [next])
  return now
}
