import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {DoorMark} from '@/components/glass/DoorMark'
import {Mute_Stroke2_Corner0_Rounded as Muted} from '@/components/icons/Mute'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Loud} from '@/components/icons/SpeakerVolumeFull'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Loader, PlainLoader} from '@/components/Loader/Loader'
import {clockAt} from '@/components/spine/position'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import {mediaOf} from '@/lib/records/post'
import {forceLTR} from '@/lib/strings/text'
import {firstRange, type Range, type RangePart} from '@/lib/video-editor/stitch-range'
import {logger} from '@/logger'
import {showAlert} from '@/platform/alert'
import {useSafeAreaInsets} from '@/platform/safe-area'
import type {VideoPlayer} from '@/platform/video-player'
import {useVideoPlayer, useVideoStatus} from '@/platform/video-players'
import {VideoView} from '@/platform/video-view'
import {Disc} from '@/screens/stories/StoryCamera/Disc'
import {useBlackWindow} from '@/screens/videos/VideoFeed/useBlackWindow'
import {usePostQuery} from '@/state/posts/queries/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {fetchStitchSource, parseZudiVideoUrl} from '@/state/video-editor/stitch/source'
import {followFilm} from '@/state/videos/film-focus'
import {RangeStrip} from './RangeStrip'

/** Chooses the part of somebody's video that one's own follows. */
export function StitchTrimScreen({navigation, route}: ScreenProps<'StitchTrim'>) {
  const {t} = useLingui()
  const {postUri, videoUrl} = route.params
  const isFocused = useIsFocused()
  const {data: post, isError, refetch} = usePostQuery(postUri)
  const player = useVideoPlayer(useIsVideoInFront() && videoUrl !== '')
  const status = useVideoStatus(player)
  const [lengthMs, setLengthMs] = useState(0)
  const [range, setRange] = useState<Range>({startMs: 0, endMs: 0})
  const [isMuted, setMuted] = useState(false)
  const {isBusy, once} = useOnce()
  useBlackWindow(isFocused)

  const begun = useRef<VideoPlayer>(undefined)
  const ready = useEffectEvent((now: VideoPlayer) => {
    const known = lengthMs || Math.round(now.duration * 1000)
    if (!known) return
    const part = lengthMs ? range : firstRange(known)
    setLengthMs(known)
    setRange(part)
    begun.current = now
    now.currentTime = part.startMs / 1000
    now.play()
  })
  useEffect(() => player?.replace(videoUrl), [player, videoUrl])
  useEffect(() => {
    if (!player || status === 'error') begun.current = undefined
    // It is ready anew after each jump, and each time it had to wait for more.
    else if (status === 'readyToPlay' && begun.current !== player) ready(player)
  }, [player, status])
  useEffect(() => {
    if (player) player.muted = isMuted
  }, [player, isMuted])
  useEffect(() => player && followFilm(player), [player])
  useLoop(player, range)

  const goOn = async () => {
    try {
      const isFile = !!parseZudiVideoUrl(videoUrl)
      const localPath = isFile ? await fetchStitchSource(videoUrl) : undefined
      // Whoever left meanwhile wants no camera.
      if (!navigation.isFocused()) return
      const {did, handle, displayName, avatar} = post?.author ?? {}
      navigation.push('StoryCamera', {
        mode: 'story',
        stitchSourcePostUri: postUri,
        stitchSourceVideoUrl: videoUrl,
        stitchSourceLocalPath: localPath,
        stitchSourceThumbnail: thumbnailOf(post),
        stitchStartMs: range.startMs,
        stitchEndMs: range.endMs,
        stitchAuthorDid: did,
        stitchAuthorHandle: handle,
        stitchAuthorName: displayName,
        stitchAuthorAvatar: avatar,
        stitchMuteSource: isMuted,
        stitchSourcePost: post,
      })
    } catch (error) {
      logger.error('Stitch: the source was not fetched', {safeMessage: error})
      if (!navigation.isFocused()) return
      showAlert(
        t`This video could not be fetched`,
        t`Check your connection and try again. Some videos can’t be stitched.`,
      )
    }
  }

  const hasFailed = isError || status === 'error'
  const isThere = !!post && lengthMs > 0
  return (
    <Frame>
      <View style={[a.flex_1, a.overflow_hidden, styles.video]}>
        <VideoView player={player} contentFit="contain" style={StyleSheet.absoluteFill} />
        {!isThere && !hasFailed && <MirvakLoadingAnimation />}
        {hasFailed && (
          <Failure
            onRetry={() => {
              if (isError) void refetch()
              player?.replace(undefined)
              player?.replace(videoUrl)
            }}
          />
        )}
      </View>
      {isThere && !hasFailed && (
        <Chooser
          range={range}
          lengthMs={lengthMs}
          isMuted={isMuted}
          isBusy={isBusy}
          poster={thumbnailOf(post)}
          onMute={() => setMuted(!isMuted)}
          onMove={(next, part) => {
            setRange(next)
            if (!player) return
            player.pause()
            player.currentTime = (part === 'end' ? next.endMs : next.startMs) / 1000
          }}
          onMoved={() => {
            if (!player) return
            player.currentTime = range.startMs / 1000
            player.play()
          }}
          onNext={() => once(goOn)}
        />
      )}
    </Frame>
  )
}

function thumbnailOf(post: PostView | undefined): string | undefined {
  const media = post && mediaOf(post)
  return media?.type === 'video' ? media.view.thumbnail : undefined
}

/** The chosen part plays over and over. */
function useLoop(player: VideoPlayer | undefined, {startMs, endMs}: Range) {
  useEffect(() => {
    if (!player || !endMs) return
    const again = () => {
      player.currentTime = startMs / 1000
      player.play()
    }
    const listeners = [
      player.addListener('timeUpdate', ({currentTime}) => {
        if (player.playing && currentTime * 1000 >= endMs) again()
      }),
      player.addListener('playToEnd', again),
    ]
    return () => {
      for (const listener of listeners) listener.remove()
    }
  }, [player, startMs, endMs])
}

function Frame({children}: {children: ReactNode}) {
  const {t} = useLingui()
  const goBack = useGoBack()
  const {row} = useReading()
  return (
    <ThemeProvider theme="dark">
      <Layout.Screen testID="stitchTrimScreen" style={{backgroundColor: '#000000'}}>
        <View style={[row, a.align_center, styles.head]}>
          <Disc label={t`Go back`} tint="#212428" onPress={goBack}>
            <DoorMark face="back" color="#FFFFFF" />
          </Disc>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {t`Choose a part`}
          </Text>
          <View style={styles.balance} />
        </View>
        {children}
      </Layout.Screen>
    </ThemeProvider>
  )
}

interface ChooserProps {
  range: Range
  lengthMs: number
  poster: string | undefined
  isMuted: boolean
  isBusy: boolean
  onMute: () => void
  onMove: (range: Range, part: RangePart) => void
  onMoved: () => void
  onNext: () => void
}

function Chooser({range, isMuted, isBusy, onMute, onNext, ...strip}: ChooserProps) {
  const {t} = useLingui()
  const haptics = useHaptics()
  const {row} = useReading()
  const {bottom} = useSafeAreaInsets()
  const clock = (ms: number) => clockAt(1, ms / 1000)
  const from = clock(range.startMs)
  const to = clock(range.endMs)
  const count = Math.round((range.endMs - range.startMs) / 100) / 10
  return (
    <View style={[styles.foot, {paddingBottom: 16 + bottom}]}>
      <View style={[row, a.align_center, a.gap_md]}>
        <View style={a.flex_1}>
          <Text
            style={styles.length}
          >{t`${plural(count, {one: '# second', other: '# seconds'})}`}</Text>
          {/* The film runs from the left in every language. */}
          <Text style={[a.tabular, styles.times]}>{forceLTR(`${from} – ${to}`)}</Text>
        </View>
        <Disc
          label={isMuted ? t`With its sound` : t`Without its sound`}
          icon={isMuted ? Muted : Loud}
          tint="#212428"
          onPress={() => {
            haptics('Light')
            onMute()
          }}
        />
      </View>
      <RangeStrip range={range} {...strip} />
      <Button
        label={t`Next`}
        color="primary"
        size="large"
        disabled={isBusy}
        onPress={() => {
          haptics('Medium')
          onNext()
        }}
      >
        <ButtonText>{isBusy ? t`Fetching the video…` : t`Next: your own part`}</ButtonText>
        {isBusy && <ButtonIcon icon={Loader} />}
      </Button>
    </View>
  )
}

const MirvakLoadingAnimation = () => (
  <View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, styles.veil]}>
    <PlainLoader size={40} fill="#FFFFFF" />
  </View>
)

function Failure({onRetry}: {onRetry: () => void}) {
  const {t} = useLingui()
  return (
    <View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, a.gap_md, a.px_2xl]}>
      <Text style={[a.text_md, a.font_semi_bold, a.text_center]}>
        {t`This video could not be opened.`}
      </Text>
      <Button label={t`Try again`} color="secondary_inverted" size="small" onPress={onRetry}>
        <ButtonText>{t`Try again`}</ButtonText>
      </Button>
    </View>
  )
}

const styles = StyleSheet.create({
  head: {height: 60, gap: 12, paddingHorizontal: 12},
  title: {...a.flex_1, ...a.text_center, color: '#FFFFFF', fontSize: 16, fontWeight: '700'},
  balance: {width: 44},
  video: {marginHorizontal: 8, borderRadius: 14, backgroundColor: '#0D0E10'},
  veil: {backgroundColor: '#0D0E10'},
  foot: {gap: 16, paddingHorizontal: 16, paddingTop: 16},
  length: {color: '#FFFFFF', fontSize: 18, lineHeight: 24, fontWeight: '700'},
  times: {color: '#A3AAB4', fontSize: 14, lineHeight: 18},
})
