import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {Image} from 'expo-image'
import {useVideoPlayer, VideoView} from 'expo-video'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {PlainLoader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {useIsHere} from '@/components/useIsHere'
import {clock} from '@/lib/messages/times'
import {HELD} from '../message/held'
import type {BubbleCorners} from '../message/look'
import {stopVoice} from '../voice/player'
import {type ChatFile, keepChatFile, VIDEO_FOLDER} from './chat-files'
import {frameOf, type Media} from './media'
import {videoCacheName} from './names'
import {usePoster} from './poster'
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
  const poster = usePoster(own ?? url)
  const [share, setShare] = useState<number>()
  const [film, setFilm] = useState<string>()

  const play = async () => {
    if (share !== undefined) return
    stopVoice()
    if (own) return setFilm(own)
    setShare(0)
    try {
      const path = `${VIDEO_FOLDER}/${videoCacheName(url)}`
      const kept = await keepChatFile({...file, url}, path, setShare)
      if (isHere()) setFilm(kept)
    } catch {
      if (isHere()) Toast.show(t`The video could not be loaded.`, {type: 'error'})
    } finally {
      setShare(undefined)
    }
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
        <Film uri={film} onEnd={() => setFilm(undefined)} />
      ) : (
        <Pressable
          {...HELD}
          accessibilityRole="button"
          accessibilityLabel={t`Play the video`}
          accessibilityState={{busy: share !== undefined}}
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
                  ? clock(Math.max(1, duration))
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

/** With sound, and no longer than its page is in front. */
function Film({uri, onEnd}: {uri: string; onEnd: () => void}) {
  const isInFront = useIsFocused()
  const player = useVideoPlayer(uri)
  useEffect(() => player.play(), [player])
  useEffect(() => {
    if (!isInFront) player.pause()
  }, [player, isInFront])
  useEffect(() => {
    const listener = player.addListener('playToEnd', onEnd)
    return () => listener.remove()
  })
  return (
    <VideoView player={player} nativeControls contentFit="contain" style={[a.w_full, a.h_full]} />
  )
}
