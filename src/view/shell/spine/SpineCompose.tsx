/*
 * Turns what is typed in the bar into a large preview over the screen, from which it can be taken
 * to the composer. One hook decides whether that preview is due, and both the wrapper of the
 * covered screen and the host of the stage ask it, so hiding from screen readers and showing the
 * stage go by the same rule. The host passes the query and window size down; the stage then
 * outlives its own closing until its animation reports back. Dismissing and posting both reset the
 * search, and posting also opens the composer.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useRow} from '@/components/kit/row'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useOpenComposer} from '@/components/useOpenComposer'
import {useA11y} from '@/state/device/a11y'
import {useAction} from '@/state/shell/explore/action'
import {businessOwnsBar, openAsk} from '@/state/shell/spine/claims'
import {resetSpineSearch, useSpineSearch} from '@/state/shell/spine/search'
import {isStageTaken, useStage} from '@/state/shell/spine/stage'

/**
 * Times are in milliseconds. The way in starts fast and settles gently; the way out is shorter and
 * gathers speed instead.
 */
const OPEN = {duration: 260, easing: Easing.bezier(0.2, 0.9, 0.24, 1)}
const CLOSE = {duration: 180, easing: Easing.bezier(0.4, 0, 0.8, 0.4)}
/**
 * Colour of the prompt that stands in while there are no words. It is partly see-through, so the
 * theme's background shows in it.
 */
const WAITING = 'rgba(130,140,155,0.45)'

/** The bar's field has the keyboard, and nobody else asks for what is typed there. */
function useIsComposing() {
  const {open, focused} = useSpineSearch()
  const here = useStage(stage => stage.here)
  const isTaken = useStage(isStageTaken)
  const hasAction = useAction() !== undefined
  // The hooks are read into constants above because || stops at the first true value: a hook moved
  // into this chain would be skipped on some renders, which React does not allow.
  const isClaimed = isTaken || hasAction || businessOwnsBar() || openAsk() !== undefined
  return open && focused && !here && !isClaimed
}

/** Round a screen that the stage covers: a screen reader stays out of it meanwhile. */
export function BehindCompose({children}: {children: ReactNode}) {
  // The View stays and just its attribute changes, so the children keep their state while the
  // stage comes and goes.
  return (
    <View aria-hidden={useIsComposing()} style={a.flex_1}>
      {children}
    </View>
  )
}

interface HostProps {
  /**
   * Distance of the words from both the left and the right edge of the stage.
   */
  side: number
  /**
   * How far the stage reaches below the lower edge of its parent.
   */
  bottomInset: number
}

/** Words that are typed in the bar, away from the explore page, can become a post. */
export function SpineComposeHost({side, bottomInset}: HostProps) {
  // The inset is added to the height and taken off again by the stage's negative bottom. With a
  // window of 800 and an inset of 34, the stage is 834 high and starts 34 below its parent's edge,
  // so its top still lies 800 above that edge.
  const {width, height} = useWindowDimensions()
  const {query} = useSpineSearch()
  const {openComposer} = useOpenComposer()
  return (
    <SpineCompose
      open={useIsComposing()}
      query={query}
      width={width}
      height={height + bottomInset}
      side={side}
      bottomInset={bottomInset}
      onPost={text => {
        // The text came in as an argument, so resetting the search first does not take it away
        // from the composer.
        resetSpineSearch()
        openComposer({text})
      }}
      onDismiss={resetSpineSearch}
    />
  )
}

interface Props extends HostProps {
  open: boolean
  query: string
  width: number
  /**
   * Already includes bottomInset.
   */
  height: number
  /**
   * Gets the words as typed, with spaces at the ends kept.
   */
  onPost: (text: string) => void
  onDismiss: () => void
}

/** A stage over the screen that shows the words large. */
export function SpineCompose(props: Props) {
  const {open} = props
  // Stays true after open turns false, so that the stage can play its way out; onGone then clears
  // it. Setting it during render, behind the check, mounts the stage without first committing a
  // frame that lacks it.
  const [isThere, setThere] = useState(open)
  if (open && !isThere) setThere(true)
  return isThere && <Stage {...props} onGone={() => setThere(false)} />
}

function Stage({
  open,
  query,
  width,
  height,
  side,
  bottomInset,
  onPost,
  onDismiss,
  onGone,
}: Props & {onGone: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const {reduceMotionEnabled} = useA11y()
  // The words stay as they were while the stage goes.
  const [said, setSaid] = useState(query)
  // While open, this follows the query within the same render, and the inequality ends the repeat.
  // Once open is false it stops: if "hello" was typed and the reset empties the query, "hello"
  // still fades out instead of turning into the prompt.
  if (open && query !== said) setSaid(query)

  // Progress from 0, gone, to 1, fully there. It starts at 0 even though the stage mounts open,
  // which is what makes it fade in.
  const at = useSharedValue(0)
  useEffect(() => {
    // With reduced motion the animation is cut to 1 ms and not left out, because its callback is
    // what removes the stage.
    const timing = open ? OPEN : CLOSE
    at.set(
      withTiming(open ? 1 : 0, reduceMotionEnabled ? {duration: 1} : timing, finished => {
        // A stage that is reopened while it closes replaces this animation, and finished is then
        // false, so it is not removed. The check of open keeps the end of the way in from removing
        // it too. The callback runs on the UI thread, and React state has to be set from the RN
        // one.
        if (finished && !open) scheduleOnRN(onGone)
      }),
    )
  }, [at, open, onGone, reduceMotionEnabled])
  const fade = useAnimatedStyle(() => ({opacity: at.get()}))
  // The words come up from 10 below their place. Their opacity multiplies with that of the stage
  // around them, so at 0.5 they are 5 low and show at 0.25, and they appear a little after the
  // background.
  const rise = useAnimatedStyle(() => ({
    opacity: at.get(),
    transform: [{translateY: 10 * (1 - at.get())}],
  }))

  // Trimmed for display and for the choice below: a query of spaces shows the prompt and offers no
  // button.
  const words = said.trim()
  // The full-size Close button comes first, so the words and the post button lie above it. While
  // closing, the stage lets touches through, so a second press cannot post twice during the fade.
  return (
    <Animated.View
      testID="spineCompose"
      style={[
        styles.stage,
        atoms.bg,
        {width, height, bottom: -bottomInset},
        !open && a.pointer_events_none,
        fade,
      ]}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Close`}
        onPress={onDismiss}
        style={[a.absolute, a.inset_0]}
      />
      <Animated.View style={[styles.saying, {left: side, right: side}, rise]}>
        <Text numberOfLines={7} style={[styles.words, !words && {color: WAITING}]}>
          {words || t`What is on your mind?`}
        </Text>
        {words !== '' && (
          <Animated.View style={row}>
            <Pressable
              testID="spinePost"
              accessibilityRole="button"
              onPress={() => onPost(said)}
              style={({pressed}) => [styles.post, pressed && {opacity: 0.6}]}
            >
              <Text style={styles.postText}>{t({message: 'Post', context: 'command'})}</Text>
            </Pressable>
          </Animated.View>
        )}
      </Animated.View>
    </Animated.View>
  )
}

/**
 * In saying, box-none keeps the container from catching presses, so one beside the post button
 * reaches the Close button behind. Seven lines of 41 take 287, so the words end at 391 from the
 * top at most, before any scaling of the font. The radius of post is half its height, which rounds
 * its ends fully.
 */
const styles = StyleSheet.create({
  stage: {position: 'absolute', left: 0},
  saying: {position: 'absolute', top: 104, gap: 20, pointerEvents: 'box-none'},
  words: {fontSize: 32, lineHeight: 41, letterSpacing: -0.8, fontWeight: '700'},
  post: {
    height: 40,
    paddingHorizontal: 24,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: SPINE_PRIMARY,
  },
  postText: {fontSize: 15, fontWeight: '700', color: '#FFFFFF'},
})
