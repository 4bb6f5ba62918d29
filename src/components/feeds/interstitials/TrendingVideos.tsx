/*
 * Shows the first videos of the built-in video feed as small cards, followed by a card that leads
 * to the full video screen. The outer component reads the reader's setting, so the feed query is
 * not called from here while the videos are hidden. Placeholders stand in until the query has an
 * answer or an error. Every place that needs the videos picks them from the loaded pages with the
 * same helper, so the check for an empty strip and the cards drawn cannot disagree.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import {ChevronLeft_Stroke2_Corner0_Rounded as ChevronLeft} from '@/components/icons/ChevronLeft'
import {ChevronRight_Stroke2_Corner0_Rounded as ChevronRight} from '@/components/icons/ChevronRight'
import {VideoClip_Stroke2_Corner0_Rounded as VideoClip} from '@/components/icons/VideoClip'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {CompactVideoPostCard} from '@/components/videos/video-card/CompactVideoPostCard'
import {CompactVideoPostCardPlaceholder} from '@/components/videos/video-card/placeholders'
import {useAnalytics} from '@/state/analytics/analytics'
import {usePostFeedQuery} from '@/state/feeds/queries/query'
import type {FeedDisplayPage} from '@/state/feeds/queries/types'
import {useTrendingSettings} from '@/state/search/queries/trending'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {VideoFeedSource} from '@/state/videos/source'
import {StripRow} from './StripRow'

const CACHE_KEY = 'discover'
/**
 * Made once, so all cards get the same object on each render. Its URI is that of the feed queried
 * below; the two have to stay the same for a card to name the feed it came from.
 */
const SOURCE: VideoFeedSource = {
  type: 'feedgen',
  uri: VIDEO_FEED_URI,
  sourceInterstitial: 'discover',
}
const MOST_CARDS = 8
/**
 * Shared by cards and placeholders, so a card takes exactly the width of the placeholder before
 * it.
 */
const CARD_WIDTH = 108
const WAITING = ['a', 'b', 'c', 'd']

/** Among the posts: the first videos of the video feed. */
export function TrendingVideos() {
  const {trendingVideosDisabled} = useTrendingSettings()
  return !trendingVideosDisabled && <Videos />
}

function Videos() {
  const {t} = useLingui()
  const {setTrendingVideosDisabled} = useTrendingSettings()
  const {data, error} = usePostFeedQuery(`feedgen|${VIDEO_FEED_URI}`, {feedCacheKey: CACHE_KEY})
  // With neither data nor error it is still loading, and the strip stays for its placeholders. An
  // answer without videos, or an error before any came, removes it. If a later refetch fails while
  // videos are loaded, they stay, because the first check already fails.
  if (!videosOf(data?.pages).length && (data || error)) return null
  return (
    <StripRow
      icon={VideoClip}
      title={t`Videos people watch`}
      hideLabel={t`Hide the videos`}
      question={t`Hide the videos?`}
      onHide={() => setTrendingVideosDisabled(true)}
    >
      {data
        ? [<VideoCards key="videos" data={data} />, <ViewMoreCard key="more" />]
        : WAITING.map(key => (
            <View key={key} style={{width: CARD_WIDTH}}>
              <CompactVideoPostCardPlaceholder />
            </View>
          ))}
    </StripRow>
  )
}

/** One piece of the strip, which stacks what stands in it: the cards have a row of their own. */
function VideoCards({data}: {data: {pages: readonly FeedDisplayPage[]}}) {
  const {row} = useReading()
  return (
    <View style={[row, a.gap_sm]}>
      {videosOf(data.pages).map(video => (
        <VideoCard key={video.uri} {...video} />
      ))}
    </View>
  )
}

/**
 * The props are typed from what the helper returns, so they follow any change to the feed's items.
 */
function VideoCard({post, moderation}: ReturnType<typeof videosOf>[number]) {
  const {metric} = useAnalytics()
  return (
    <View style={{width: CARD_WIDTH}}>
      <CompactVideoPostCard
        post={post}
        moderation={moderation}
        sourceContext={SOURCE}
        onInteract={() => metric('videoCard:click', {context: 'interstitial:discover'})}
      />
    </View>
  )
}

/**
 * Takes the first item of each slice, keeps those with a video, and cuts the list last. From
 * twelve slices of which three begin without a video, nine are left and eight are shown; cutting
 * first would let the other posts use up places. A video further down in a slice is not found.
 * Missing pages count as none, which lets the caller ask before anything has loaded.
 */
const videosOf = (pages: readonly FeedDisplayPage[] = []) =>
  pages
    .flatMap(({slices}) => slices.flatMap(({items}) => items.slice(0, 1)))
    .filter(({post}) => post.embed?.$type === 'app.zudi.embed.video#view')
    .slice(0, MOST_CARDS)

function ViewMoreCard() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // The reading direction chooses the arrow, as it does the order of the words and the arrow in
  // the row.
  const Chevron = reading.either(ChevronRight, ChevronLeft)
  const navigation = useNavigationDeduped()
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={t`More videos`}
      onPress={() => navigation.push('Watch')}
      style={({pressed}) => [
        reading.row,
        a.h_full,
        a.align_center,
        a.justify_center,
        a.gap_md,
        a.rounded_lg,
        a.border,
        atoms.border_contrast_low,
        atoms.bg,
        atoms.shadow_sm,
        {width: 216},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text style={[a.text_md, a.font_semi_bold]}>{t`More videos`}</Text>
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: 28, height: 28, backgroundColor: ACCENT_RAMP.primary_600},
        ]}
      >
        <Chevron size="sm" fill="#FFFFFF" />
      </View>
    </Pressable>
  )
}
