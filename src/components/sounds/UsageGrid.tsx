/*
 * Shows the posts and stories that use a sound, as a grid of tiles. One hook reads the uses, loads
 * the posts behind them and joins the two by URI, while moderation decides which posts drop out
 * and which only lose their picture. The grid then shows an error with a retry, a skeleton, an
 * empty note or the tiles, checked in that order.
 */
import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions, View} from 'react-native'
import {moderatePost} from '@/atproto/moderation/decide'
import type {DialogControl} from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {isCovered} from '@/components/moderation/ContentHider'
import {Empty} from '@/components/notes/Empty'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {getVideoPostCardText} from '@/components/videos/video-card/measures'
import {cleanError} from '@/lib/errors/texts'
import type {SoundPost} from '@/lib/sounds/api/sounds'
import {getPostThumbnail} from '@/lib/sounds/post-thumbnail'
import {useModerationOpts} from '@/state/moderation/options'
import {useSoundPostsQuery} from '@/state/sounds/queries/sounds'
import {useUriFeedPosts} from '@/state/videos/uri-posts'
import {isStory, UsageTile} from './UsageTile'

interface Tile {
  item: SoundPost
  thumbnail?: string
  label?: string
}

const COLUMNS = 3
const GAP = 6
const NONE: SoundPost[] = []

function useTileWidth() {
  const {width} = useWindowDimensions()
  // Rounded down so that a full row fits: with a window of 390 and an `lg` space of 16, (390 - 32
  // - 12) / 3 is 115.33 and becomes 115. Rounded up, the last tile would wrap.
  return Math.floor((width - 2 * tokens.space.lg - (COLUMNS - 1) * GAP) / COLUMNS)
}

/** The posts and stories that use a sound, as the reader may see them. */
function useUsage(soundId: string) {
  const {data, error, isFetching, refetch} = useSoundPostsQuery(soundId)
  const opts = useModerationOpts()
  const items = data?.posts ?? NONE
  // Stories are left out of the lookup, since they bring their own thumbnail and are drawn without
  // a loaded post.
  const uris = items.flatMap(item => (item.postUri && !isStory(item) ? [item.postUri] : []))
  const {posts, isPending, isError} = useUriFeedPosts(uris)
  const byUri = new Map(posts.map(post => [post.uri, post]))
  const tiles = items.flatMap((item): Tile[] => {
    if (isStory(item)) return [{item, thumbnail: item.thumbnailUrl}]
    const post = byUri.get(item.postUri ?? '')
    // What can't be read is not known to be fit for this reader: it has no picture.
    if (!post) return isError ? [{item}] : []
    const moderation = opts && moderatePost(post, opts)
    // Until the moderation options are there, a post counts as filtered, so it can't appear before
    // it has been judged.
    if (!moderation || moderation.ui('contentList').filter) return []
    const isHidden =
      isCovered(moderation.ui('contentMedia')) || isCovered(moderation.ui('contentList'))
    const thumbnail = isHidden ? undefined : (getPostThumbnail(post) ?? undefined)
    return [{item, thumbnail, label: getVideoPostCardText(post)}]
  })
  // `error` is that of the sound's own query alone. A failure to load the posts shows up as tiles
  // without a picture instead.
  return {tiles, isPending: !data || isPending, error, isFetching, refetch}
}

export function UsageGrid({soundId, control}: {soundId: string; control: DialogControl}) {
  const {t} = useLingui()
  const {row} = useReading()
  const width = useTileWidth()
  const {tiles, isPending, error, isFetching, refetch} = useUsage(soundId)
  // Must stand before the pending check: a first load that failed has no data and so counts as
  // pending, and the skeleton would hide the error and its retry.
  if (error && !isFetching) {
    return <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
  }
  if (isPending) return <UsageSkeleton />
  if (!tiles.length) return <Empty sentence={t`Nobody uses this sound yet.`} />
  return (
    <View style={[row, a.flex_wrap, {gap: GAP}]}>
      {tiles.map(({item, thumbnail, label}) => (
        <UsageTile
          key={item.postUri}
          item={item}
          label={label}
          thumbnail={thumbnail}
          width={width}
          control={control}
        />
      ))}
    </View>
  )
}

/**
 * One row of blocks in the measures of the real tiles, so that the first row doesn't shift when
 * they arrive.
 */
export function UsageSkeleton() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const width = useTileWidth()
  return (
    <View role="progressbar" accessibilityLabel={t`Loading`} style={[row, {gap: GAP}]}>
      {Array.from({length: COLUMNS}, (_, index) => (
        <View
          key={index}
          style={[atoms.bg_contrast_25, {width, height: 1.4 * width, borderRadius: 8}]}
        />
      ))}
    </View>
  )
}
