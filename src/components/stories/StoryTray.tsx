import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {moderateProfile} from '@/atproto/moderation/decide'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateCounterClockwise'
import {atoms as a, useTheme} from '@/components/theme'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import type {StoryAuthorSummary, StoryRecord} from '@/lib/stories/api/stories'
import {openHomeCamera} from '@/state/home/camera'
import {useLiveNow} from '@/state/live/live-now'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {useOwnStoryReady, useStoriesReady} from '@/state/stories/ready'
import type {ClusterFace} from '@/state/stories/stories-flight/cluster'
import {STORIES_ROW_H} from '@/state/stories/stories-flight/tray-metrics'
import {type TrayAuthor, useSteady, useTray} from '@/state/stories/tray'
import {FlightAside, FlightFaces} from './handover'
import {LiveItem} from './LiveItem'
import {OwnItem} from './OwnItem'
import {StoriesSkeleton} from './StoriesSkeleton'
import {StoryFace} from './StoryFace'
import {TrayItem, TrayRow} from './TrayRow'
import {TraySuggestions} from './TraySuggestions'
import {useTrayStyles} from './tray-styles'
import {useStoryFaceFlight} from './useStoryFaceFlight'

const isWebAddress = (text: string | null) => /^https?:\/\//.test(text ?? '')

type TrayEntry =
  | {type: 'own'; data?: StoryAuthorSummary}
  | {type: 'live'; data: LiveStreamRecord}
  | {type: 'author'; data: StoryAuthorSummary; author: TrayAuthor}
  | {type: 'retry'}

/** Who is live can have stories, too, and stands in the tray twice then. */
const keyOf = (entry: TrayEntry) =>
  entry.type === 'live' ? `live ${entry.data.broadcasterDid}` : didOf(entry)

function didOf(entry: TrayEntry) {
  if (entry.type === 'own') return 'you'
  if (entry.type === 'live') return entry.data.broadcasterDid
  return entry.type === 'author' ? entry.data.authorDid : entry.type
}

/** The faces as the flight into the header draws them. */
function storyFaces(entries: readonly TrayEntry[]): ClusterFace[] {
  return entries.flatMap((entry, at): ClusterFace[] => {
    if (entry.type === 'retry') return []
    if (entry.type === 'live') {
      const avatar = entry.data.broadcasterAvatar
      return [{did: didOf(entry), at, unseen: true, live: true, avatar}]
    }
    const {data} = entry
    const did = didOf(entry)
    const unseen = !!data?.hasUnread
    if (entry.type === 'own') return [{did, at, unseen, fades: true}]
    const {thumbnailKey} = entry.data
    const thumb = isWebAddress(thumbnailKey) ? thumbnailKey! : undefined
    return [{did, at, unseen, thumb, avatar: entry.author.avatar}]
  })
}

function ownSummary(stories: readonly StoryRecord[] | undefined): StoryAuthorSummary | undefined {
  const latest = stories?.at(-1)
  return (
    latest && {
      authorDid: latest.authorDid,
      latestStoryAt: latest.createdAt,
      thumbnailKey: latest.thumbnailKey,
      mediaType: latest.mediaType,
      storyCount: stories!.length,
      hasUnread: stories!.some(({isViewed}) => !isViewed),
      isOwnStory: true,
    }
  )
}

/**
 * The row of faces at the top of the explore page: one's own, then everybody who has something to show.
 * It asks for what is more than faces only while it is in front.
 */
export function StoryTray({isInFront}: {isInFront: boolean}) {
  const {authors, isQuiet, isLoading, isIncomplete, retry} = useTray(isInFront)
  const own = ownSummary(useOwnStoryReady(isQuiet))
  const live = useLiveInTray()
  const wanted: TrayEntry[] = [
    {type: 'own', data: own},
    ...live.map(data => ({type: 'live' as const, data})),
    ...(isIncomplete && !isLoading ? [{type: 'retry' as const}] : []),
    ...authors.map(author => ({type: 'author' as const, data: author.summary, author})),
  ]
  const places = useSteady(wanted.map(keyOf), isInFront)
  const entries = places.map(key => wanted.find(entry => keyOf(entry) === key)!)
  const isEmpty = !authors.length && !live.length
  return (
    <View testID="storyTray" style={{height: STORIES_ROW_H}}>
      <FlightAside>
        {isEmpty && !isLoading && !isIncomplete ? (
          <TraySuggestions own={own} onCamera={openHomeCamera} />
        ) : (
          <>
            {!isEmpty && <FlightFaces faces={storyFaces(entries)} />}
            <TrayRow
              entries={entries}
              keyOf={keyOf}
              render={entry =>
                entry.type === 'own' ? (
                  <OwnItem story={entry.data} onCamera={openHomeCamera} />
                ) : entry.type === 'live' ? (
                  <LiveItem stream={entry.data} />
                ) : entry.type === 'author' ? (
                  <AuthorItem author={entry.author} isQuiet={isQuiet} />
                ) : (
                  <Retry onPress={retry} />
                )
              }
              end={isEmpty && isLoading ? <StoriesSkeleton /> : undefined}
            />
          </>
        )}
      </FlightAside>
    </View>
  )
}

/** Whoever is live, but those whom the reader has blocked, muted or hidden. One's own is the way back to it. */
function useLiveInTray() {
  const streams = [...useLiveNow().values()]
  const hosts = streams.map(({broadcasterDid}) => broadcasterDid)
  const {data} = useProfilesQuery({handles: hosts.sort(), maintainData: true})
  const opts = useModerationOpts()
  const known = new Map(data?.profiles.map(profile => [profile.did, profile]))
  return streams.flatMap(stream => {
    const host = known.get(stream.broadcasterDid)
    const decision = host && opts && moderateProfile(host, opts)
    if (decision?.ui('profileList').filter) return []
    return decision?.ui('avatar').blur ? {...stream, broadcasterAvatar: undefined} : stream
  })
}

function AuthorItem({author, isQuiet}: {author: TrayAuthor; isQuiet: boolean}) {
  const {t} = useLingui()
  const {m} = useTrayStyles()
  const {name, avatar, isHost, summary} = author
  const {authorDid, hasUnread, storyCount} = summary
  const thumb = summary.thumbnailKey ?? undefined
  const {faceRef, open} = useStoryFaceFlight(authorDid, thumb, avatar)
  useStoriesReady(authorDid, `${storyCount} ${hasUnread}`, isHost && isQuiet)
  return (
    <TrayItem
      label={name}
      name={hasUnread ? t`New: ${name}’s stories` : t`${name}’s stories`}
      onPress={open}
    >
      <StoryFace
        did={authorDid}
        thumb={thumb}
        avatar={avatar}
        ring={m.ring}
        seen={!hasUnread}
        pictureRef={faceRef}
      />
    </TrayItem>
  )
}

function Retry({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {styles} = useTrayStyles()
  return (
    <TrayItem label={t`Try again`} name={t`Load the stories again`} onPress={onPress}>
      <View
        style={[
          atoms.bg_contrast_50,
          a.rounded_full,
          a.align_center,
          a.justify_center,
          styles.ring,
        ]}
      >
        <Again width={24} fill={atoms.text.color} />
      </View>
    </TrayItem>
  )
}
