import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {Image} from 'expo-image'
import {useEffect, useState} from 'react'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {Button, ButtonText} from '@/components/Button/Button'
import {ArrowLeft_Stroke2_Corner0_Rounded as ArrowLeft} from '@/components/icons/ArrowLeft'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import {isOwnFile} from '@/platform/files'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {frameAt} from '@/platform/video-files'
import {useVideoPlayer, useVideoStatus} from '@/platform/video-players'
import {VideoView} from '@/platform/video-view'
import {useBlackWindow} from '@/screens/videos/VideoFeed/useBlackWindow'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {getWantedCover, type VideoCover} from '@/state/video-editor/cover'
import {useFrames} from './frames'

/** Chooses the frame that stands for a video. */
export function VideoCoverSelectScreen() {
  const {t} = useLingui()
  const haptics = useHaptics()
  const goBack = useGoBack()
  const isHere = useIsHere()
  const {row, mirror} = useReading()
  const {bottom} = useSafeAreaInsets()
  useBlackWindow(useIsFocused())
  const [wanted] = useState(getWantedCover)
  // Only what was taken or picked here may go out.
  const videoUri = wanted && isOwnFile(wanted.videoUri) ? wanted.videoUri : ''
  const {frames, retry} = useFrames(videoUri)
  const [index, setIndex] = useState(0)
  const [isMaking, setMaking] = useState(false)
  const chosen = frames?.[index]
  const label = wanted?.label ?? t`Done`
  const isOff = !chosen || isMaking

  const finish = async () => {
    if (!chosen) return
    haptics('Medium')
    setMaking(true)
    try {
      // Those of the strip are small.
      const {path} = await frameAt(videoUri, chosen.timeMs / 1000)
      // Whoever went back has thought better of it.
      if (!isHere()) return
      wanted?.onChosen({uri: path, timeMs: chosen.timeMs})
      goBack()
    } catch (error) {
      if (!isHere()) return
      setMaking(false)
      Toast.showError(error, t`This frame could not be taken. Try another one.`)
    }
  }
  return (
    <ThemeProvider theme="dark">
      <Layout.Screen testID="videoCoverScreen" style={styles.screen}>
        <View style={[row, styles.bar]}>
          <Pressable
            role="button"
            accessibilityLabel={t`Go back`}
            hitSlop={4}
            onPress={goBack}
            style={({pressed}) => [styles.back, pressed && {opacity: 0.7}]}
          >
            <ArrowLeft size={18} fill="#fff" style={mirror} />
          </Pressable>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {t`Cover`}
          </Text>
          <Pressable
            role="button"
            accessibilityLabel={label}
            disabled={isOff}
            hitSlop={4}
            onPress={() => void finish()}
            style={({pressed}) => [styles.done, {opacity: isOff ? 0.4 : pressed ? 0.8 : 1}]}
          >
            <Text style={styles.doneText}>{label}</Text>
          </Pressable>
        </View>
        <Preview videoUri={videoUri} frame={chosen} />
        <View style={[styles.section, {paddingBottom: 16 + bottom}]}>
          <Text style={styles.label}>{t`Choose a frame`}</Text>
          {!frames && (
            <View style={[row, styles.waiting]}>
              <Loader size="sm" />
              <Text style={styles.note}>{t`Looking through the video…`}</Text>
            </View>
          )}
          {frames?.length === 0 && (
            <>
              <Text
                style={[styles.note, styles.none]}
              >{t`No frame could be taken from this video.`}</Text>
              <Button label={t`Try again`} color="secondary" size="small" onPress={retry}>
                <ButtonText>{t`Try again`}</ButtonText>
              </Button>
            </>
          )}
          {!!frames?.length && (
            // Time runs from left to right in every language.
            <ScrollView
              horizontal
              showsHorizontalScrollIndicator={false}
              contentContainerStyle={styles.strip}
            >
              {frames.map(({uri, timeMs}, at) => {
                const number = at + 1
                const isChosen = at === index
                return (
                  <Pressable
                    key={timeMs}
                    role="button"
                    accessibilityLabel={t`Frame ${number}`}
                    aria-selected={isChosen}
                    onPress={() => {
                      haptics('Light')
                      setIndex(at)
                    }}
                    style={[styles.frame, isChosen && {borderColor: '#FE2C55'}]}
                  >
                    <Image
                      source={uri}
                      accessibilityIgnoresInvertColors
                      style={StyleSheet.absoluteFill}
                    />
                  </Pressable>
                )
              })}
            </ScrollView>
          )}
        </View>
      </Layout.Screen>
    </ThemeProvider>
  )
}

const NEAR_SECONDS = 0.02

/** The video, standing at the chosen frame. */
function Preview({videoUri, frame}: {videoUri: string; frame: VideoCover | undefined}) {
  const player = useVideoPlayer(useIsVideoInFront() && !!videoUri)
  const status = useVideoStatus(player)
  const seconds = (frame?.timeMs ?? 0) / 1000
  useEffect(() => player?.replace(videoUri), [player, videoUri])
  useEffect(() => {
    if (!player || status !== 'readyToPlay') return
    // It is ready anew after each jump.
    if (Math.abs(player.currentTime - seconds) > NEAR_SECONDS) player.currentTime = seconds
  }, [player, status, seconds])
  return (
    <View style={a.flex_1}>
      <VideoView player={player} contentFit="contain" style={StyleSheet.absoluteFill} />
      {status !== 'readyToPlay' && frame && (
        <Image
          source={frame.uri}
          contentFit="contain"
          accessibilityIgnoresInvertColors
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: {backgroundColor: '#000'},
  bar: {...a.align_center, height: 48, paddingHorizontal: 16, gap: 12},
  back: {
    width: 36,
    height: 36,
    borderRadius: 18,
    backgroundColor: '#2A2A2A',
    ...a.align_center,
    ...a.justify_center,
  },
  title: {...a.flex_1, ...a.text_center, color: '#fff', fontSize: 16, fontWeight: '700'},
  done: {
    height: 36,
    paddingHorizontal: 20,
    borderRadius: 18,
    backgroundColor: '#FE2C55',
    ...a.justify_center,
  },
  doneText: {color: '#fff', fontSize: 15, fontWeight: '700'},
  section: {gap: 12, padding: 16, backgroundColor: '#1A1A1A'},
  label: {color: '#999', fontSize: 13, fontWeight: '600'},
  waiting: {...a.align_center, gap: 8, paddingVertical: 8},
  note: {color: '#8B939E', fontSize: 12},
  none: {...a.text_center, paddingVertical: 8},
  strip: {gap: 8},
  frame: {
    width: 64,
    height: 64,
    borderRadius: 6,
    borderWidth: 2,
    borderColor: 'transparent',
    ...a.overflow_hidden,
  },
})
