import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Easing, ReduceMotion, type SharedValue, withTiming} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {LateLoader} from '@/components/Loader/LateLoader'
import {storyViewerReady} from '@/components/stories/flight'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {rememberAspect} from '@/lib/media/aspects'
import type {StoryRecord} from '@/lib/stories/api/stories'
import type {VideoPlayer} from '@/platform/video-player'
import {VideoView} from '@/platform/video-view'
import {pictureKeyOf} from '@/state/stories/opening'
import {useStoryMediaUrlQuery} from '@/state/stories/queries/stories'

interface Props {
  story: StoryRecord
  /** Those that are not lie ready behind the one that is. */
  isShown: boolean
  look: number
  /** Given to a video that is on show, or the next one. */
  player: VideoPlayer | undefined
  plays: boolean
  progress: SharedValue<number>
  /** The story itself is there, no longer its poster. */
  onReady: () => void
  onEnd: () => void
}

/** A story's picture or video, whole, on black. */
export function StoryMedia(props: Props) {
  const {story, isShown, look, player, onReady} = props
  const isFilm = story.mediaType === 'video'
  const [state, setState] = useState<'loading' | 'there' | 'failed'>('loading')
  const [attempt, setAttempt] = useState(0)
  const picture = useStoryMediaUrlQuery(pictureKeyOf(story))
  const film = useStoryMediaUrlQuery(isFilm && player ? story.mediaKey : undefined)
  const {isDrawn, hasFailed: isBroken, reload, draw} = useStoryFilm(props, film.data)

  const isReady = isFilm ? isDrawn : state === 'there'
  const hasFailed = isFilm ? isBroken || film.isError : state === 'failed' || picture.isError
  const ready = useEffectEvent(onReady)
  useEffect(() => {
    if (isShown && isReady) ready()
  }, [isShown, isReady, look])
  const isInSight = isReady || hasFailed || state === 'there'
  useEffect(() => {
    if (isShown && isInSight) storyViewerReady()
  }, [isShown, isInSight])

  const retry = () => {
    setState('loading')
    setAttempt(now => now + 1)
    for (const query of [picture, film]) if (query.isError) void query.refetch()
    reload()
  }
  return (
    <View
      testID={isShown ? 'story' : undefined}
      aria-hidden={!isShown}
      style={[StyleSheet.absoluteFill, isShown ? styles.shown : styles.waits]}
    >
      <View style={[StyleSheet.absoluteFill, a.pointer_events_none]}>
        {player && film.data && !hasFailed && (
          <VideoView player={player} onFirstFrameRender={draw} style={StyleSheet.absoluteFill} />
        )}
        {picture.data && (
          <Image
            key={attempt}
            accessibilityIgnoresInvertColors
            source={picture.data}
            contentFit="contain"
            onLoad={({source}) => rememberAspect(picture.data, source.width, source.height)}
            onDisplay={() => setState('there')}
            onError={() => setState('failed')}
            style={[StyleSheet.absoluteFill, isDrawn && {opacity: 0}]}
          />
        )}
      </View>
      {isShown && hasFailed && <Failure onRetry={retry} />}
      {isShown && !hasFailed && !isReady && (
        <View
          style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, a.pointer_events_none]}
        >
          <LateLoader size="xl" fill="#FFFFFF" />
        </View>
      )}
    </View>
  )
}

export function Failure({onRetry}: {onRetry: () => void}) {
  const {t} = useLingui()
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, a.gap_md, styles.failure]}
    >
      <Text style={[a.text_md, a.font_semi_bold, a.text_center, a.pointer_events_none, styles.ink]}>
        {t`This story can’t be shown right now.`}
      </Text>
      <Button label={t`Try again`} color="secondary" size="small" onPress={onRetry}>
        <ButtonText>{t`Try again`}</ButtonText>
      </Button>
    </View>
  )
}

const LINE = {duration: 250, easing: Easing.linear, reduceMotion: ReduceMotion.Never}

/** Lets the player show this video, from its start with each look. */
function useStoryFilm({story, isShown, look, player, plays, progress, onEnd}: Props, uri?: string) {
  const isSilent = !!story.soundId
  const [drawnBy, setDrawnBy] = useState<VideoPlayer>()
  const [hasFailed, setFailed] = useState(false)
  if (drawnBy && drawnBy !== player) setDrawnBy(undefined)
  const end = useEffectEvent(onEnd)

  useEffect(() => {
    if (player && uri && player.uri !== uri) player.replace(uri)
  }, [player, uri])

  useEffect(() => {
    if (!player || !uri || !isShown) return
    if (player.status === 'error') setFailed(true)
    if (player.currentTime > 0) player.currentTime = 0
    player.muted = isSilent
    const listeners = [
      player.addListener('timeUpdate', ({currentTime}) => {
        const {duration} = player
        if (duration > 0) progress.set(withTiming(Math.min(1, currentTime / duration), LINE))
      }),
      player.addListener('playToEnd', end),
      player.addListener('statusChange', ({status}) => setFailed(status === 'error')),
    ]
    return () => {
      for (const listener of listeners) listener.remove()
      player.pause()
    }
  }, [player, uri, isShown, isSilent, look, progress])

  useEffect(() => {
    if (!player || !uri || !isShown) return
    if (plays) player.play()
    else player.pause()
  }, [player, uri, isShown, look, plays])

  return {
    isDrawn: drawnBy !== undefined && drawnBy === player,
    hasFailed,
    draw: () => setDrawnBy(player),
    reload() {
      if (!player || !hasFailed) return
      setFailed(false)
      player.replace(uri)
      if (plays) player.play()
    },
  }
}

const styles = StyleSheet.create({
  shown: {pointerEvents: 'box-none'},
  waits: {pointerEvents: 'none', opacity: 0},
  failure: {
    paddingHorizontal: 32,
    pointerEvents: 'box-none',
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  ink: {color: '#FFFFFF'},
})
