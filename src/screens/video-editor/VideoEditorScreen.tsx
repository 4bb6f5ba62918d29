import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {C, S} from '@/lib/video-editor/constants'
import {isOwnFile} from '@/platform/files'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {KeyboardAvoidingView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useBackButton} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {closeEditor, openEditor, setActiveTool, useEditorStore} from '@/state/video-editor/store'
import {readVideo} from '@/state/video-editor/video-upload/asset'
import {useBlackWindow} from '../videos/VideoFeed/useBlackWindow'
import {ActivePanel} from './frame/ActivePanel'
import {useLeavePanel} from './frame/leave'
import {MainToolbar} from './frame/MainToolbar'
import {TimelineTopRow} from './frame/TimelineTopRow'
import {PreviewPlayer} from './preview/PreviewPlayer'
import {TextPanel} from './text/TextPanel'
import {Timeline} from './timeline/Timeline'
import {TopBar} from './top/TopBar'

/** Cuts a film of this phone. It is dark in every theme. */
export function VideoEditorScreen({route}: ScreenProps<'VideoEditor'>) {
  const {sourceVideoUrl, sourceDurationMs} = route.params
  const [attempt, setAttempt] = useState(0)
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading')
  const {bottom} = useSafeAreaInsets()
  const isInFront = useIsFocused()
  useBlackWindow(isInFront)
  useEnableKeyboardControllerScreen(true)

  useEffect(() => {
    let isOver = false
    let job: number | undefined
    const open = async () => {
      // What is opened here is uploaded in the end: no other file of the phone may come in.
      if (!isOwnFile(sourceVideoUrl)) throw new Error('Not a file of the app')
      const {duration, width, height} = await readVideo({uri: sourceVideoUrl})
      if (isOver) return
      const durationMs = duration || sourceDurationMs
      if (!durationMs || !width || !height) throw new Error('Not a video')
      job = openEditor({uri: sourceVideoUrl, durationMs, width, height})
      setState('ready')
    }
    open().catch(() => {
      if (!isOver) setState('failed')
    })
    return () => {
      isOver = true
      if (job !== undefined) closeEditor(job)
    }
  }, [sourceVideoUrl, sourceDurationMs, attempt])

  const retry = () => {
    setState('loading')
    setAttempt(attempt + 1)
  }
  // Another film was cut over this page.
  const isLost = useEditorStore(({source}) => source !== sourceVideoUrl)
  if (isInFront && isLost && state === 'ready') retry()
  return (
    <ThemeProvider theme="dark">
      <Layout.Screen testID="videoEditorScreen" style={{backgroundColor: C.bgPrimary}}>
        <KeyboardAvoidingView behavior="padding" style={[a.flex_1, {paddingBottom: bottom}]}>
          {state === 'ready' ? (
            <Editor />
          ) : (
            <Waiting hasFailed={state === 'failed'} retry={retry} />
          )}
        </KeyboardAvoidingView>
      </Layout.Screen>
    </ThemeProvider>
  )
}

function Editor() {
  const isInFront = useIsFocused()
  const activeTool = useEditorStore(state => state.activeTool)
  const isCovered = useEditorStore(state => state.isExporting || state.exportError !== null)
  // A text ends by itself.
  const isPanelOpen = activeTool !== 'none' && activeTool !== 'text'
  const leavePanel = useLeavePanel()
  useBackButton(
    () => void leavePanel(() => setActiveTool('none')),
    isInFront && isPanelOpen && !isCovered,
  )
  return (
    <>
      <TopBar />
      <PreviewPlayer />
      {activeTool === 'text' ? (
        // The keyboard takes the rest.
        <TextPanel isInFront={isInFront} />
      ) : (
        <>
          <TimelineTopRow />
          <Timeline />
          <ActivePanel tool={activeTool} />
          <MainToolbar />
        </>
      )}
    </>
  )
}

function Waiting({hasFailed, retry}: {hasFailed: boolean; retry: () => void}) {
  const {t} = useLingui()
  const goBack = useGoBack()
  return (
    <View style={[a.flex_1, a.align_center, a.justify_center, a.gap_lg, {padding: S.xxl}]}>
      {hasFailed ? (
        <>
          <Text accessibilityLiveRegion="polite" style={[a.text_md, a.text_center]}>
            {t`This video can’t be opened.`}
          </Text>
          <Button label={t`Try again`} color="secondary_inverted" size="small" onPress={retry}>
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        </>
      ) : (
        <Loader size="lg" />
      )}
      <Button label={t`Go back`} color="secondary" variant="ghost" size="small" onPress={goBack}>
        <ButtonText>{t`Go back`}</ButtonText>
      </Button>
    </View>
  )
}
