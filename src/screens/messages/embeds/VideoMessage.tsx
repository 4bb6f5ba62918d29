import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useAnimatedRef} from 'react-native-reanimated'
import {attempt} from '@/base/attempt'
import {useIsHere} from '@/base/useIsHere'
import {useReading} from '@/components/kit/reading'
import {PlainLoader} from '@/components/Loader/Loader'
import {useStopsOutOfSight} from '@/components/posts/embeds/players/useStopsOutOfSight'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import {useVideo} from '@/components/videos/player/useVideo'
import {VideoFailure} from '@/components/videos/player/VideoFailure'
import {minuteClock} from '@/lib/strings/clock'
import type {VideoPlayer} from '@/platform/video-player'
import {useIsVideoPlaying} from '@/platform/video-players'
import {VideoView} from '@/platform/video-view'
import {VIDEO_FOLDER} from '@/state/messages/file-folders'
import {type ChatFile, keepChatFile} from '@/state/messages/files/chat-files'
import {videoCacheName} from '@/state/messages/files/names'
import {usePoster} from '@/state/messages/files/poster'
import {stopVoice} from '@/state/messages/voice/player'
import {keepPlace} from '@/state/videos/left-at'
import {useMessageChat} from '../message/context'
import {HELD} from '../message/held'
import type {BubbleCorners} from '../message/look'
import {frameOf, type Media, waitsForPress} from './media'
import {PlayGlyph, VideoScrim} from './VideoFrame'

interface Props {
  media: Media
  file: ChatFile
  corners: BubbleCorners
  isPending: boolean
}

/** A film that plays in its place, from a copy on this phone. */
export function VideoMessage({media, file, corners, isPending}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const isHere = useIsHere()
  const {url, isLocal, aspectRatio = 1.78, duration} = media
  // What one has just sent is still here.
  const [own] = useState(isLocal ? url : undefined)
  const {isRequest} = useMessageChat()
  const poster = usePoster(own ?? (waitsForPress(media, isRequest) ? '' : url))
  const [share, setShare] = useState<number>()
  const [film, setFilm] = useState<string>()

  const show = (path: string) => {
    keepPlace(path, {isPaused: false})
    setFilm(path)
  }
  const play = async () => {
    if (share !== undefined) return
    stopVoice()
    if (own) return show(own)
    setShare(0)
    await attempt(
      async () => {
        const path = `${VIDEO_FOLDER}/${videoCacheName(url)}`
        const kept = await keepChatFile({...file, url}, path, setShare)
        if (isHere()) show(kept)
      },
      () => isHere() && Toast.show(t`The video could not be loaded.`, {type: 'error'}),
    )
    setShare(undefined)
  }
  return (
    <View
      style={[
        a.overflow_hidden,
        corners,
        frameOf(aspectRatio),
        {backgroundColor: palette.black, opacity: isPending ? 0.7 : 1},
      ]}
    >
      {film ? (
        <Film uri={film} poster={poster} onEnd={() => setFilm(undefined)} />
      ) : (
        <Pressable
          {...HELD}
          accessibilityRole="button"
          accessibilityLabel={t`Play the video`}
          aria-busy={share !== undefined}
          onPress={() => void play()}
          style={[StyleSheet.absoluteFill, a.align_center, a.justify_center]}
        >
          {poster && (
            <Image
              accessibilityIgnoresInvertColors
              source={poster}
              contentFit="cover"
              transition={200}
              style={StyleSheet.absoluteFill}
            />
          )}
          <VideoScrim />
          {share === undefined ? <PlayGlyph /> : <PlainLoader size="xl" fill={palette.white} />}
          <Corner
            text={
              share
                ? `${Math.round(share * 100)} %`
                : duration
                  ? minuteClock(Math.max(1, duration))
                  : undefined
            }
          />
        </Pressable>
      )}
    </View>
  )
}

function Corner({text}: {text?: string}) {
  const {palette} = useTheme()
  const reading = useReading()
  if (!text) return null
  return (
    <Text
      style={[
        a.absolute,
        a.text_xs,
        a.font_semi_bold,
        a.tabular,
        reading.atStart(10),
        {bottom: 8, color: palette.white},
      ]}
    >
      {text}
    </Text>
  )
}

interface FilmProps {
  uri: string
  poster: string | undefined
  onEnd: () => void
}

/** With sound, and no longer than it can be seen. */
function Film({uri, poster, onEnd}: FilmProps) {
  const {player, hasFailed, retry} = useVideo(uri, useIsVideoInFront(), {hasControls: true})
  const [drawn, setDrawn] = useState<VideoPlayer>()
  useEffect(() => {
    const listener = player?.addListener('playToEnd', onEnd)
    return () => listener?.remove()
  })
  const box = useAnimatedRef<View>()
  useStopsOutOfSight(box, !!player, onEnd)
  const isPlaying = useIsVideoPlaying(player)
  const {onWatch} = useMessageChat()
  useEffect(() => (isPlaying ? onWatch?.() : undefined), [isPlaying, onWatch])
  return (
    <View ref={box} collapsable={false} style={StyleSheet.absoluteFill}>
      <VideoView
        player={player}
        nativeControls
        onFirstFrameRender={() => setDrawn(player)}
        style={StyleSheet.absoluteFill}
      />
      {(!player || drawn !== player) && poster && (
        <Image
          accessibilityIgnoresInvertColors
          source={poster}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
      )}
      {hasFailed && <VideoFailure onRetry={retry} />}
    </View>
  )
}
