/*
 * Draws the thread of questions and answers over a screen, with a head that takes over the words
 * of the last question once they are scrolled away. The steps come from the thread state;
 * useNewestOnTop measures them, scrolls to the newest and remembers the position when the screen
 * is left. Two shared values tie both together: how far the thread is scrolled, and where the last
 * question begins. Layout events arrive in no fixed order, so each of them tries again what could
 * not be done before.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {type ComponentProps, useEffect, useEffectEvent, useRef, useState} from 'react'
import {type HostInstance, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  FadeIn,
  interpolate,
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import {RevealContext} from '@/components/assistant/cards/reveal'
import {GlassCircle} from '@/components/glass/buttons'
import {DoorMark} from '@/components/glass/DoorMark'
import {useReading} from '@/components/kit/reading'
import {SPINE} from '@/components/spine/geometry'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useKeyboardRoom} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useHeardAnswer} from '@/screens/assistant/ask/thread/useHeardAnswer'
import {barBottom} from '@/shell/spine/place'
import {useAssistantQuestionAnswers} from '@/state/assistant/cards/question'
import {
  type AskStep,
  askOrigin,
  chooseInAsk,
  useAskSteps,
  useIsAskAnswering,
} from '@/state/assistant/threads'
import {LayerProvider, useLayerPlace} from '@/state/shell/layers'
import {useSetMinimalShellMode} from '@/state/shell/minimal-mode'
import {useShellDoor} from '@/state/shell/spine/shell-door'
import {TOP_DOOR, TOP_EDGE} from '@/state/stories/stories-flight/tray-metrics'
import {AskPosts} from './AskPosts'
import type {AskSurfaceProps} from './AskSurface'
import {Block} from './Block'
import {goBack} from './back'
import {surface} from './surface'
import {useAskDoor} from './useAskDoor'

/** Between the thread and the bar. */
const GAP = 24
/**
 * Used both as the padding of the head and in headBottom below, so that reveal stops where the
 * head really ends.
 */
const BELOW_HEAD = 8
/** So far up the words of a question go under the head. */
const LEAVES = [14, 44]

/** The questions and answers, and below them the posts for the last question. */
export function AskThread({bottomInset}: AskSurfaceProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const keyboard = useKeyboardRoom()
  const steps = useAskSteps()
  const origin = askOrigin()
  // The picture the thread was asked from, handed to goBack. It stays null when the origin has no
  // thumbnail.
  const clip = useRef<HostInstance>(null)
  const back = () => void goBack(clip)
  useAskDoor(steps.length, back)
  // What plays behind it stops. It goes with its own screen, whatever else is opened.
  const {place} = useLayerPlace({
    covers: false,
    fills: true,
    // Only a step back is handled here, by the same function as the door; for any other reason the
    // answer is false.
    leave(why) {
      if (why !== 'back') return false
      back()
    },
  })
  const setMinimalShellMode = useSetMinimalShellMode()
  useEffect(() => setMinimalShellMode(false), [setMinimalShellMode])
  const offset = useSharedValue(0)
  // Where the last question begins in the content. The title fades in by the distance scrolled
  // past it: with top at 100 and offset at 129 the distance is 29, halfway between 14 and 44, so
  // the opacity is 0.5.
  const top = useSharedValue(0)
  const {scroller, onStep, frame, onFrame, onContent, onTouch} = useNewestOnTop(steps, {
    offset,
    top,
  })
  const onScroll = useAnimatedScrollHandler(({contentOffset}) => offset.set(contentOffset.y))
  // The question itself stands in the thread until it is scrolled away.
  const title = useAnimatedStyle(() => ({
    opacity: interpolate(offset.get() - top.get(), LEAVES, [0, 1], 'clamp'),
  }))
  const last = steps.at(-1)
  // The first words in the last step that are not the person's own.
  const answer = last?.blocks.find(block => block.type === 'words' && !block.mine)
  const isAnswering = useIsAskAnswering()
  // While the answer is still coming nothing is handed over, so that unfinished words do not pass
  // for the answer.
  useHeardAnswer(
    !isAnswering && answer?.type === 'words' ? {key: answer.id, text: answer.text} : undefined,
  )
  const failText = t`I could not find an answer. Please try again.`
  // Every block gets this, but it is the last question that is asked again, whichever step the
  // block stands in.
  const again = () => void (last && surface.ask(last.words, failText))
  // A choice is asked as a new question only if chooseInAsk accepts it.
  useAssistantQuestionAnswers(label => chooseInAsk(label) && surface.ask(label, failText))

  // The keyboard and the space under the bar are not added up: the higher one carries the bar, and
  // the thread ends above both bar and gap.
  const paddingBottom = Math.max(barBottom(bottomInset), keyboard) + SPINE.PILL_H + GAP
  const {height: windowHeight} = useWindowDimensions()
  const headBottom = useSafeAreaInsets().top + TOP_DOOR + BELOW_HEAD
  /** What a press opens on a card can lie behind the bar. */
  const reveal = (y: number, height: number) => {
    // Y is measured in the window. With a window of 800, a padding of 150 and a card from 500 to
    // 750, 100 are hidden and the thread moves up by 100.
    const hidden = y + height + paddingBottom - windowHeight
    // Never further than to the head: with the head ending at 110, a card at 500 that is 700 high
    // hides 550 but moves by 390, so its beginning stays in view.
    const by = Math.min(hidden, y - headBottom)
    // Zero or less means that the card is in full view, or already begins at the head or above it.
    if (by > 0) scroller.current?.scrollTo({y: offset.get() + by, animated: true})
  }
  return (
    <LayerProvider value={place}>
      <Animated.View
        testID="askThread"
        entering={FadeIn.duration(180)}
        style={[StyleSheet.absoluteFill, atoms.bg]}
      >
        <Head words={last?.words ?? ''} title={title} />
        <Animated.ScrollView
          ref={scroller as never}
          onScroll={onScroll}
          scrollEventThrottle={16}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          onScrollBeginDrag={onTouch}
          onContentSizeChange={onContent}
          onLayout={({nativeEvent}) => onFrame(nativeEvent.layout.height)}
          contentContainerStyle={{paddingBottom}}
        >
          {origin?.thumbUri ? (
            <View ref={clip} collapsable={false} style={styles.clip}>
              <Image
                accessibilityIgnoresInvertColors
                source={origin.thumbUri}
                contentFit="cover"
                style={[a.flex_1, atoms.bg_contrast_50]}
              />
            </View>
          ) : null}
          {steps.map(step => (
            <View
              key={step.id}
              onLayout={({nativeEvent}) => onStep(step.id, nativeEvent.layout.y)}
              // The newest question can always stand at the top.
              style={[styles.step, step === last && {minHeight: frame - paddingBottom}]}
            >
              <RevealContext value={reveal}>
                {step.blocks.map(block => (
                  <Block key={block.id} block={block} again={again} />
                ))}
              </RevealContext>
              {step === last && <AskPosts words={step.words} origin={origin} />}
            </View>
          ))}
        </Animated.ScrollView>
      </Animated.View>
    </LayerProvider>
  )
}

/** How far a thread was scrolled when its screen was left, by its last question as it stood then. */
const places = new WeakMap<AskStep, number>()

/**
 * A question that joins the thread comes to the top; a step back shows the one before there. Whoever comes
 * back to the screen finds the thread where it was.
 */
function useNewestOnTop(
  steps: readonly AskStep[],
  {offset, top}: {offset: SharedValue<number>; top: SharedValue<number>},
) {
  const scroller = useRef<{scrollTo(to: {y: number; animated: boolean}): void}>(null)
  // Kept in a ref, as a measured position should not cause another render.
  const tops = useRef(new Map<string, number>())
  const [frame, setFrame] = useState(0)
  const last = steps.at(-1)
  const newest = last?.id
  // Starts with the question that is there on mounting, so only one that joins later, or a step
  // back, makes the thread scroll.
  const shown = useRef(newest)
  /** Where it opens, until the thread is long enough for that. */
  const [kept] = useState(() => last && places.get(last))
  // Undefined once the place is reached or no longer wanted. From then on open does nothing,
  // however often it is called.
  const opensAt = useRef(kept)
  const content = useRef(0)
  const open = () => {
    const {current: y} = opensAt
    // Waits until the content can be scrolled that far: for y 600 in a frame of 700 it has to be
    // 1300 high, and one point less is let pass for rounding.
    if (y === undefined || !frame || content.current + 1 < y + frame) return
    opensAt.current = undefined
    scroller.current?.scrollTo({y, animated: false})
  }
  // Frame and content are measured in any order.
  useEffect(open)
  // Called after each render and on each layout of the newest step. Whichever comes last, the new
  // id or its position, makes it scroll.
  const show = (id: string) => {
    const y = tops.current.get(id)
    // Not laid out yet; onStep calls again as soon as it is.
    if (y === undefined) return
    // Set even when the question is already shown, as its place can shift when something above it
    // changes height.
    top.set(y)
    if (shown.current === id) return
    shown.current = id
    // A new question goes before the remembered place, which would otherwise pull the thread back
    // once it has grown.
    opensAt.current = undefined
    scroller.current?.scrollTo({y, animated: true})
  }
  // Has no dependencies on purpose: after a step back the earlier question may keep its layout,
  // and then no onStep would follow.
  useEffect(() => {
    if (newest) show(newest)
  })
  // An effect event, so that the cleanup below, which runs only on unmounting, still sees the last
  // question of the latest render.
  const leave = useEffectEvent(() => {
    if (last) places.set(last, offset.get())
  })
  useEffect(() => () => leave(), [])
  return {
    scroller,
    frame,
    onFrame: setFrame,
    onContent(_width: number, height: number) {
      content.current = height
      // The thread may only now be long enough for the remembered place.
      open()
    },
    onTouch() {
      // Whoever drags the thread has chosen a place, and later growth must not move it.
      opensAt.current = undefined
    },
    onStep(id: string, y: number) {
      // Positions of older steps are noted too, since a step back makes one of them the newest.
      tops.current.set(id, y)
      if (id === newest) show(id)
    },
  }
}

interface HeadProps {
  words: string
  /**
   * The animated opacity, which is made in AskThread because it depends on the scroll position
   * there.
   */
  title: ComponentProps<typeof Animated.View>['style']
}

function Head({words, title}: HeadProps) {
  const {top} = useSafeAreaInsets()
  const {atStart} = useReading()
  // What the door says and does comes from the shell; without one the head shows the words alone.
  // The title's side padding leaves room for it either way, so the words stay centred.
  const door = useShellDoor()
  return (
    <View style={[styles.head, {paddingTop: top}]}>
      <View style={styles.title}>
        <Animated.View style={title}>
          <Text emoji accessibilityRole="header" numberOfLines={1} style={styles.words}>
            {words}
          </Text>
        </Animated.View>
        {door && (
          <View style={[styles.door, atStart(TOP_EDGE)]}>
            <GlassCircle
              testID="askDoor"
              size={TOP_DOOR}
              label={door.label}
              hint={door.hint}
              onPress={door.onPress}
            >
              <DoorMark face={door.face === 'back' ? 'back' : 'close'} />
            </GlassCircle>
          </View>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  head: {paddingBottom: BELOW_HEAD, zIndex: 1},
  title: {
    height: TOP_DOOR,
    justifyContent: 'center',
    paddingHorizontal: TOP_EDGE + TOP_DOOR + 8,
  },
  words: {fontSize: 16, fontWeight: '600', textAlign: 'center'},
  door: {position: 'absolute', top: 0},
  clip: {
    alignSelf: 'center',
    width: 108,
    height: 144,
    marginVertical: 8,
    borderRadius: 14,
    overflow: 'hidden',
  },
  step: {gap: 12, paddingTop: 8, paddingBottom: 16},
})
