/*
 * Draws a page with a video in layers: the film with its still and captions, a surface that takes
 * presses, messages and covers, then the post's frame and the scrubber. It does not start the
 * player itself. A press writes a wish to the store that the whole feed shares, and playback acts
 * on it. The still gives way once the player has drawn a frame, and while the comments open the
 * film moves and shrinks into the room above them.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import type {VideoView as VideoEmbedView} from '@/atproto/lexicon/embed'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {Button, ButtonText} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {clockAt} from '@/components/spine/position'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {Captions} from '@/components/videos/player/Captions'
import type {VideoPlayer} from '@/platform/video-player'
import {VideoView} from '@/platform/video-view'
import {Scrubber} from '@/screens/videos/VideoFeed/clip/controls/Scrubber'
import {SoundName} from '@/screens/videos/VideoFeed/clip/sound/SoundName'
import {useSoundOverlay} from '@/screens/videos/VideoFeed/clip/sound/useSoundOverlay'
import type {VideoItemEntry} from '@/state/videos/items'
import {useViewTracking} from '@/state/videos/useViewTracking'
import {toggleVideoStripImmersive, useVideoStripControl} from '@/state/videos/video-strip/strip'
import {ClipCover, ClipFrame} from './ClipFrame'
import {aboveComments, aspectOfFilm, CONTROLS_ROOM, filmRect} from './fit'
import {
  AskAboutClip,
  CentrePlayMark,
  PlaceholderFade,
  useSettledFit,
  VideoItemPlaceholder,
} from './pieces'
import {coverOf, useFeedPlace, usePlays} from './watch-state'

interface Props {
  item: VideoItemEntry
  /** Undefined until one is free. */
  player?: VideoPlayer
  post: PostView
  embed: VideoEmbedView
  /** In front, and there to be played. */
  active: boolean
  loaded: boolean
  /**
   * Next to the page in front: its frame is treated as nearby, as that of the front page is.
   */
  adjacent: boolean
  /** In front, whether it can play or not. */
  isInFront: boolean
  failed: boolean
  onRetry: () => void
  moderation: ModerationDecision
  feedContext?: string
  reqId?: string
}

/** Longer than this nobody wonders whether anything happens. */
const LONG_WAIT_MS = 700

/** A page with a video. */
export function VideoItem(props: Props) {
  const {item, player, post, embed, active, loaded, adjacent, isInFront, failed, onRetry, ...rest} =
    props
  const {moderation, feedContext, reqId} = rest
  const {t} = useLingui()
  const place = useFeedPlace()
  const {wish, commentsProgress, miniVideoHeight, top} = place
  const isBare = useVideoStripControl('immersive') ?? false
  // Whether this clip is to run, from the shared wish. It can be true for a page that is not in
  // front, which is why it is joined with the active flag below.
  const plays = usePlays(wish, item)
  // Filled in by the scrubber. While it is 0 the press surface has no length to read out.
  const [duration, setDuration] = useState(0)
  const cover = coverOf(item)
  const [isRevealed, setRevealed] = useState(false)
  // A cover counts until it is lifted. Meanwhile there is no video view, no captions and no press
  // surface, and the still is blurred.
  const isHidden = cover !== undefined && !isRevealed
  // The still stays until the video's own first picture is there.
  const [isDrawn, setDrawn] = useState(false)
  // Set while rendering, not in an effect: when the stream is taken away, the still is back before
  // an empty film is painted. The check for a drawn frame keeps this from repeating.
  if (isDrawn && !loaded) setDrawn(false)

  // The sound overlay waits for the cover to be lifted, while view tracking goes by the active
  // flag alone.
  const mayPlay = active && !isHidden
  useSoundOverlay({postUri: post.uri, videoUrl: embed.playlist, player, active: mayPlay})
  useViewTracking(active, {post, feedContext, reqId, feedDescriptor: place.feedDescriptor})
  // The wish carries the key of this item, and playback drops it as soon as a page with another
  // key is in front. A pause therefore ends when one moves on.
  const want = (next: boolean) => wish.set({key: item._reactKey, plays: next})
  // Lifting the cover also asks for playing, and putting it back asks for a stop, so the film does
  // not run on unseen.
  const reveal = (isShown: boolean) => {
    setRevealed(isShown)
    want(isShown)
  }

  const fit = useSettledFit(embed.aspectRatio, embed)
  const film = filmRect(aspectOfFilm(embed.aspectRatio, embed.thumbnail), fit, place)
  // The free space above the comments. With a top of 103 and a small video height of 290 it is 187
  // high.
  const room = {top, height: miniVideoHeight - top}
  // Reads the progress as a shared value, so the film follows the sheet without a render for each
  // step.
  const moved = useAnimatedStyle(() => {
    const {translateY, scale} = aboveComments(film, place, room, commentsProgress.get())
    return {transform: [{translateY}, {scale}]}
  })
  const isPlaying = active && plays
  // A clip presented as a GIF is played muted, so it gets no sound name and its frame is told that
  // there is no sound.
  const isHeard = embed.presentation !== 'gif'
  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      <Animated.View style={[StyleSheet.absoluteFill, moved]}>
        {player && loaded && !isHidden && (
          <VideoView
            player={player}
            contentFit={fit}
            onFirstFrameRender={() => setDrawn(true)}
            style={StyleSheet.absoluteFill}
          />
        )}
        {!isDrawn && (
          <PlaceholderFade commentsProgress={loaded ? commentsProgress : undefined}>
            <VideoItemPlaceholder embed={embed} blur={isHidden} />
          </PlaceholderFade>
        )}
        {active && player && !isHidden && (
          <Captions
            player={player}
            playlist={embed.playlist}
            langs={(post.record as Post).langs}
            style={{bottom: film.y + film.height * 0.3}}
          />
        )}
      </Animated.View>
      {!isHidden && (
        <Pressable
          testID="clip"
          role="button"
          accessibilityLabel={embed.alt || t`Video`}
          accessibilityHint={isPlaying ? t`Stops the video` : t`Plays the video`}
          accessibilityValue={duration ? {text: clockAt(1, duration)} : undefined}
          onPress={() => (isBare ? toggleVideoStripImmersive() : want(!plays))}
          style={StyleSheet.absoluteFill}
        />
      )}
      {isInFront && !loaded && !failed && !isHidden && <LongWait />}
      {failed && isInFront && (
        <View style={[StyleSheet.absoluteFill, styles.failed]}>
          <Text style={[a.text_md, a.font_semi_bold, a.text_center, styles.ink]}>
            {t`This video can’t be played right now.`}
          </Text>
          <Button label={t`Try again`} color="secondary" size="small" onPress={onRetry}>
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        </View>
      )}
      {active && !plays && !isHidden && <CentrePlayMark onPress={() => want(true)} />}
      {cover && <ClipCover cover={cover} isRevealed={isRevealed} onReveal={reveal} />}
      <ClipFrame
        post={post}
        moderation={moderation}
        isHidden={isHidden}
        feedContext={feedContext}
        reqId={reqId}
        nearby={isInFront || adjacent}
        sounds={isHeard}
        below={isHeard && <SoundName post={post} videoUrl={embed.playlist} />}
        onPressComments={() => place.openComments(item)}
      />
      {active && player && (
        <View style={[styles.line, {bottom: place.foot - LINE_DROP}]}>
          <Scrubber
            key={embed.playlist}
            player={player}
            post={post}
            mirrorToSpine={place.mirrorToSpine}
            width={place.width}
            setDuration={setDuration}
          />
        </View>
      )}
      <AskAboutClip target={place.askTarget} post={post} active={isInFront} />
    </View>
  )
}

/**
 * Mounted just while the page in front is loading, so each wait starts its own count. A clip that
 * is there after 300 ms never shows the loader.
 */
function LongWait() {
  const [isLong, setLong] = useState(false)
  useEffect(() => {
    const timer = setTimeout(setLong, LONG_WAIT_MS, true)
    // The clip may load or the page may leave before the time is up; the timer must not outlive
    // either.
    return () => clearTimeout(timer)
  }, [])
  // Lets presses through, so the clip can be stopped or started while the loader turns.
  return isLong ? (
    <View style={[StyleSheet.absoluteFill, styles.failed, a.pointer_events_none]}>
      <Loader size="xl" />
    </View>
  ) : null
}

/**
 * Lowers the scrubber below the foot of the page: a foot of 16 puts it 8 above the lower edge.
 */
const LINE_DROP = 8

/**
 * The failed box covers the whole page, but "box-none" keeps it from taking presses itself: its
 * button gets them, and the rest fall to what lies beneath.
 */
const styles = StyleSheet.create({
  failed: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    paddingHorizontal: CONTROLS_ROOM,
    pointerEvents: 'box-none',
  },
  ink: {
    color: '#FFFFFF',
    textShadowColor: 'rgba(0,0,0,0.6)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 4,
  },
  line: {position: 'absolute', left: 0, right: 0, height: 2},
})
