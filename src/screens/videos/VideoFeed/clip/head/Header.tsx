/*
 * Draws the head of the full-screen feed by the type of its source: a feed's avatar and title, the
 * name of a series or playlist, or no title. Header chooses, FeedHeader holds back feeds that need
 * no name, and FeedTitle loads the rest with a placeholder meanwhile. The colours are fixed to
 * white instead of following the theme, since a video lies behind them.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import {DoorMark} from '@/components/glass/DoorMark'
import {useRow} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {sanitizeHandle} from '@/lib/strings/handles'
import {useFeedInfo} from '@/state/feeds/queries/source/queries'
import {closeVideoLightbox} from '@/state/videos/lightbox'
import type {VideoFeedSource} from '@/state/videos/source'
import {clipGoBack} from '@/state/videos/video-strip/clip-navigation'

interface Props {
  sourceContext: VideoFeedSource
  /** Of a series or a playlist. */
  dramaSeriesName?: string
  /**
   * Takes the place of the usual way back; nothing else is closed or left after it.
   */
  onPressBack?: () => void
  /** It stands in no screen: the way back closes what lies over one. */
  doorElsewhere?: boolean
  /** Home's room has a head of its own. */
  isEmbedded?: boolean
  /** The title of a series leads to what it holds. */
  onPressTitle?: () => void
}

/** Over the pages of the full-screen feed: the way back, and what is watched. */
export function Header(props: Props) {
  const {sourceContext, dramaSeriesName, isEmbedded, onPressTitle} = props
  const isSeries = sourceContext.type === 'drama' || sourceContext.type === 'playlist'
  // A missing or empty name draws no title and keeps the content at the left. The slot at the far
  // end depends on the type alone, so it is there before the name is.
  const hasName = isSeries && Boolean(dramaSeriesName)
  return (
    <Layout.Header.Outer noBottomBorder>
      {isEmbedded ? <Layout.Header.Slot /> : <BackDoor {...props} />}
      <Layout.Header.Content align={hasName ? 'center' : 'left'}>
        {sourceContext.type === 'feedgen' && <FeedHeader sourceContext={sourceContext} />}
        {hasName && <PlaylistHeader seriesName={dramaSeriesName!} onPress={onPressTitle} />}
      </Layout.Header.Content>
      {isSeries && <Layout.Header.Slot />}
    </Layout.Header.Outer>
  )
}

/**
 * The first that applies wins: the caller's own handler, then closing the lightbox for a door that
 * stands elsewhere, then going back from the clip.
 */
function BackDoor({onPressBack, doorElsewhere}: Props) {
  const {t} = useLingui()
  return (
    <Pressable
      testID="videoFeedBack"
      role="button"
      accessibilityLabel={t`Go back`}
      accessibilityHint={t`Leaves the videos`}
      hitSlop={12}
      onPress={onPressBack ?? (doorElsewhere ? closeVideoLightbox : clipGoBack)}
      style={({pressed}) => [styles.door, pressed && {opacity: 0.6}]}
    >
      <DoorMark face="back" color="#FFFFFF" />
    </Pressable>
  )
}

/**
 * Narrowed to the one kind of source that carries a feed's uri, so Header must check the type
 * before it draws FeedHeader.
 */
type FeedgenSource = Extract<VideoFeedSource, {type: 'feedgen'}>

/** The videos that are picked for the reader need no name. */
export function FeedHeader({sourceContext: {uri}}: {sourceContext: FeedgenSource}) {
  // The check sits outside FeedTitle because the query is a hook there: with no uri, or the
  // built-in feed's, FeedTitle is not mounted and asks for nothing.
  return uri && uri !== VIDEO_FEED_URI ? <FeedTitle uri={uri} /> : null
}

function FeedTitle({uri}: {uri: string}) {
  const {t} = useLingui()
  const {data: feed, error} = useFeedInfo(uri)
  const row = useRow()
  // Known data comes before an error, so a title stays when a later load fails. With neither, the
  // placeholder shows; an error alone leaves the place empty.
  if (!feed) return error ? null : <HeaderPlaceholder />
  const {avatar, displayName, creatorHandle} = feed
  const by = sanitizeHandle(creatorHandle, '@')
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      <UserAvatar type="algo" size={36} avatar={avatar} name={displayName} />
      <View style={a.flex_1}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_bold, a.leading_tight, styles.ink]}>
          {displayName}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, styles.line]}>
          {t`Feed by ${by}`}
        </Text>
      </View>
    </View>
  )
}

/**
 * The first block is 36 points square, like the avatar, and the gap is the same, so the text does
 * not shift sideways when the feed arrives.
 */
export function HeaderPlaceholder() {
  return (
    <View style={[useRow(), a.align_center, a.gap_sm]}>
      <View style={[styles.bone, {width: 36, height: 36, opacity: 0.8}]} />
      <View style={a.gap_xs}>
        <View style={[styles.bone, {width: 80, height: 14, opacity: 0.8}]} />
        <View style={[styles.bone, {width: 140, height: 10, opacity: 0.6}]} />
      </View>
    </View>
  )
}

interface PlaylistProps {
  seriesName: string
  /**
   * Without it the name is still drawn, but the press is disabled, and so the name does not dim
   * under a finger.
   */
  onPress?: () => void
}

export function PlaylistHeader({seriesName, onPress}: PlaylistProps): ReactNode {
  const {t} = useLingui()
  return (
    <Pressable
      role="button"
      accessibilityLabel={seriesName}
      accessibilityHint={t`Shows all videos of this playlist`}
      disabled={!onPress}
      hitSlop={8}
      onPress={onPress}
      style={({pressed}) => [a.w_full, pressed && {opacity: 0.6}]}
    >
      <Text
        emoji
        numberOfLines={1}
        style={[a.text_md, a.font_bold, a.leading_tight, a.text_center, styles.ink]}
      >
        {seriesName}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  door: {width: 40, height: 40, alignItems: 'center', justifyContent: 'center'},
  ink: {color: '#FFFFFF'},
  line: {color: 'rgba(255,255,255,0.75)'},
  bone: {borderRadius: 8, backgroundColor: '#FFFFFF'},
})
