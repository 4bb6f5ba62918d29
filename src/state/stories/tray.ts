import {useEffect, useState} from 'react'
import {moderateProfile} from '@/atproto/moderation/decide'
import {idle} from '@/base/idle'
import type {StoryAuthorSummary} from '@/lib/stories/api/stories'
import {nameOrHandle} from '@/lib/strings/display-names'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useFollowedQuery} from '@/state/stories/queries/followed'
import {type StoryHosts, useHostsWithStoriesQuery} from '@/state/stories/queries/stories'
import {usePopularStoryAuthors} from './popular'

/** Somebody in the tray besides oneself. */
export interface TrayAuthor {
  name: string
  avatar?: string
  summary: StoryAuthorSummary
  /** The stories are the service's own. */
  isHost: boolean
}

/** Longer than that the faces made of posts don't wait for those who come before them. */
const PATIENCE_MS = 1500
/** More faces nobody scrolls through. */
const MOST_HOSTS = 100
const NOBODY: string[] = []

/** Whether the app has found a quiet moment since the tray came in front. */
function useQuietMoment(isInFront: boolean) {
  const [hasCome, setHasCome] = useState(false)
  useEffect(() => {
    if (!isInFront || hasCome) return
    let isOver = false
    void idle().then(() => isOver || setHasCome(true))
    return () => {
      isOver = true
    }
  }, [isInFront, hasCome])
  return hasCome
}

function useIsOutOfPatience(isInFront: boolean) {
  const [isOut, setIsOut] = useState(false)
  useEffect(() => {
    if (!isInFront) return
    const timer = setTimeout(() => setIsOut(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [isInFront])
  return isOut
}

/** More faces than a phone shows side by side. */
const IN_SIGHT = 5

/** Nobody changes places under the finger. Who is new comes after those in sight, and where they are wanted. */
export function steady(before: readonly string[], now: readonly string[]): string[] {
  const places = before.filter(one => now.includes(one))
  now.forEach((one, at) => {
    if (places.includes(one)) return
    const wanted = places.indexOf(now[at - 1]!) + 1
    places.splice(Math.max(wanted, IN_SIGHT), 0, one)
  })
  return places
}

/** Those with something new come first. */
export const unseenFirst = (hosts: StoryHosts): string[] => {
  const dids = [...hosts.keys()]
  const isNew = (did: string) => hosts.get(did)!.unseen > 0
  return [...dids.filter(isNew), ...dids.filter(did => !isNew(did))]
}

/** The order of the tray while somebody looks at it. With each visit it begins anew. */
export function useSteady(wanted: string[], isInFront: boolean) {
  const [places, setPlaces] = useState(NOBODY)
  const now = isInFront ? steady(places, wanted) : wanted
  if (now.join() !== places.join()) setPlaces(now)
  return now
}

/** Whom one follows, as far as they have stories of the service. */
function useHosts(isInFront: boolean, isQuiet: boolean) {
  const opts = useModerationOpts()
  const followed = useFollowedQuery(isInFront && isQuiet)
  const asked = useHostsWithStoriesQuery(followed.data ?? NOBODY, isInFront && isQuiet)
  const hosts = asked.data
  const dids = hosts ? unseenFirst(hosts).slice(0, MOST_HOSTS) : NOBODY
  const profiles = useProfilesQuery({handles: [...dids].sort(), maintainData: true})
  const known = new Map(profiles.data?.profiles.map(profile => [profile.did, profile]))
  const authors = dids.flatMap((did): TrayAuthor[] => {
    const profile = known.get(did)
    const counts = hosts?.get(did)
    if (!profile || !counts || !opts) return []
    const decision = moderateProfile(profile, opts)
    if (decision.ui('profileList').filter) return []
    const summary: StoryAuthorSummary = {
      authorDid: did,
      latestStoryAt: '',
      thumbnailKey: null,
      mediaType: 'image',
      storyCount: counts.count,
      hasUnread: counts.unseen > 0,
      isOwnStory: false,
    }
    const avatar = decision.ui('avatar').blur ? undefined : profile.avatar
    return [{name: nameOrHandle(profile) ?? '', avatar, summary, isHost: true}]
  })
  const queries = [followed, ...(followed.data?.length ? [asked] : []), profiles]
  // What was known of nobody stands in for the first profiles.
  const isMeeting = dids.length > 0 && !known.size && !profiles.isError
  return {
    authors,
    isPending: isMeeting || queries.some(({isPending, isError}) => isPending && !isError),
    isError: queries.some(({isLoadingError}) => isLoadingError),
    retry() {
      for (const query of queries) if (query.isError) void query.refetch()
    },
  }
}

/** Everybody in the tray: whom one follows, then those who have posted something worth seeing. */
export function useTray(isInFront: boolean) {
  const {hasSession} = useSession()
  const isQuiet = useQuietMoment(isInFront)
  const hosts = useHosts(isInFront, isQuiet)
  const popular = usePopularStoryAuthors()
  const isOutOfPatience = useIsOutOfPatience(isInFront)
  const taken = new Set(hosts.authors.map(({summary}) => summary.authorDid))
  const others = popular.authors.flatMap(({face, summary}): TrayAuthor[] => {
    const {did, avatar} = face
    const name = nameOrHandle(face) ?? ''
    return taken.has(did) ? [] : [{name, avatar, summary, isHost: false}]
  })
  const isWaiting = hasSession && hosts.isPending && !isOutOfPatience
  return {
    isQuiet,
    authors: isWaiting ? [] : [...hosts.authors, ...others],
    isLoading: hosts.isPending || (popular.isLoading && !popular.isError),
    /** Somebody is missing whom the reader looks for: those whom they follow, or everybody. */
    isIncomplete: hosts.isError || (popular.isError && !hosts.authors.length),
    retry() {
      hosts.retry()
      if (popular.isError) popular.retry()
    },
  }
}
