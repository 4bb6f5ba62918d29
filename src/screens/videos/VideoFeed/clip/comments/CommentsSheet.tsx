import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {type HostInstance, StyleSheet, useWindowDimensions, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnUI} from 'react-native-worklets'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useReading} from '@/components/kit/reading'
import {Layer} from '@/components/layer/Layer'
import {Shade} from '@/components/layer/Shade'
import {CommentsContent} from '@/components/posts/comments/CommentsContent'
import {PanelContext} from '@/components/scroll-body/panel'
import {SHEET_SHARE, stripSheetShape} from '@/components/spine/strip-sheet'
import {atoms as a, ThemeProvider, useTheme} from '@/components/theme'
import {focusReader} from '@/platform/accessibility'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {dismissKeyboard, useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {BackRow, PANEL_HEAD_H, PostHead} from '../head/panel'
import {frameAt} from './frame'
import {OPENS, useSheetPan} from './useSheetPan'

interface Props {
  post: PostView
  moderation: ModerationDecision
  /** It grows out of the video strip, not out of the bar's pill. */
  fromStrip: boolean
  /** 0 closed, 1 open: the clip makes room by it. */
  commentsProgress: SharedValue<number>
  /** It has left the screen. */
  onGone: () => void
}

export const commentsSheetHeight = (windowHeight: number) => Math.round(windowHeight * SHEET_SHARE)

/** The comments of a clip, which plays on above them. */
export const CommentsSheet = (props: Props) => (
  <ThemeProvider theme="dark">
    <Sheet {...props} />
  </ThemeProvider>
)

function Sheet({post, moderation, fromStrip, commentsProgress, onGone}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const {height: keyboard} = useReanimatedKeyboardAnimation()
  const [isOpen, setOpen] = useState(true)
  const height = commentsSheetHeight(window.height)
  const shape = stripSheetShape({fromStrip, insets, sheetHeight: height})

  const startClose = () => {
    dismissKeyboard()
    setOpen(false)
  }
  const {leave, ...panel} = useSheetPan({
    progress: commentsProgress,
    height,
    startClose,
    finishClose: onGone,
  })
  const close = () => {
    startClose()
    scheduleOnUI(leave)
  }
  useEnableKeyboardController(isOpen)
  useEffect(() => {
    commentsProgress.set(withTiming(1, OPENS))
    // A sheet that is taken away at once leaves the clip whole.
    return () => commentsProgress.set(0)
  }, [commentsProgress])

  const sheet = useRef<HostInstance>(null)
  useEffect(() => {
    const timer = setTimeout(() => focusReader(sheet), 400)
    return () => clearTimeout(timer)
  }, [])

  const frame = useAnimatedStyle(() => frameAt(shape, commentsProgress.get()))
  // The words come once there is room for them.
  const words = useAnimatedStyle(() => ({
    opacity: Math.min(1, Math.max(0, (commentsProgress.get() - 0.3) / 0.5)),
  }))
  // The system's own bar lies under the keyboard.
  const raised = useDerivedValue(() => Math.min(0, keyboard.get() + insets.bottom))
  return (
    <Layer isOpen={isOpen} leave={close}>
      <Shade shown={commentsProgress} depth={0} label={t`Close`} onPress={close} />
      <GestureDetector gesture={panel.pan}>
        <Animated.View
          ref={sheet as never}
          testID="commentsSheet"
          role="dialog"
          tabIndex={-1}
          aria-modal
          accessibilityViewIsModal
          accessibilityLabel={t`Comments`}
          style={[styles.sheet, {backgroundColor: GROUND}, frame]}
        >
          <Animated.View style={[{height}, words]}>
            <View style={styles.handle} />
            <View style={[row, a.align_center, styles.line, atoms.border_contrast_low]}>
              <BackRow onBack={close} />
              <View style={[a.flex_1, {paddingHorizontal: 8}]}>
                <PostHead post={post} moderation={moderation} />
              </View>
            </View>
            <PanelContext.Provider
              value={{
                ...panel,
                growsFirst: false,
                sharesDrags: false,
                growAt: Number.POSITIVE_INFINITY,
                grow() {},
              }}
            >
              <CommentsContent
                postUri={post.uri}
                post={post}
                contentHeight={height - PANEL_HEAD_H - insets.bottom}
                keyboardHeight={raised}
              />
            </PanelContext.Provider>
          </Animated.View>
        </Animated.View>
      </GestureDetector>
    </Layer>
  )
}

const GROUND = '#15171A'

const styles = StyleSheet.create({
  sheet: {position: 'absolute', overflow: 'hidden', borderCurve: 'continuous'},
  handle: {
    position: 'absolute',
    top: 7,
    alignSelf: 'center',
    width: 36,
    height: 4,
    borderRadius: 2,
    backgroundColor: 'rgba(255,255,255,0.3)',
    pointerEvents: 'none',
  },
  line: {height: PANEL_HEAD_H, borderBottomWidth: StyleSheet.hairlineWidth},
})
