import {useLingui} from '@lingui/react/macro'
import {type ReactNode, Suspense, useEffect, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View, type ViewProps} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useDrawnFirst} from '@/base/useDrawnFirst'
import {useRow} from '@/components/kit/row'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {late} from '@/components/late'
import {SPINE} from '@/components/spine/geometry'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {keepsFocus} from '@/platform/keeps-focus'
import {useKeyboardRoom} from '@/platform/keyboard/views'
import {useAskOpen, useHasAskThread} from '@/state/assistant/threads'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {useA11y} from '@/state/device/a11y'
import {useAction} from '@/state/home/explore/action'
import {getSpineSearch, resetSpineSearch, useSpineSearch} from '@/state/search/search'
import {catchSecondTap} from '@/state/shell/layers'
import {businessOwnsBar} from '@/state/shell/spine/claims'
import {isStageTaken, useStage} from '@/state/shell/spine/stage'
import {useBarPlace} from './place'
import {SearchChoice} from './SearchChoice'

const AskPeople = late(() => import('../assistant/ask/AskPeople'), 'AskPeople')

const OPEN = {duration: 260, easing: Easing.bezier(0.2, 0.9, 0.24, 1)}
const CLOSE = {duration: 180, easing: Easing.bezier(0.4, 0, 0.8, 0.4)}
/** Between the bar and what stands above and below it. */
const GAP = 8
/** A phone on which the keyboard leaves little room. */
const SMALL = 700
const WAITING = 'rgba(130,140,155,0.45)'

/** The bar's field has the keyboard, and nobody else asks for what is typed there. */
export function useIsComposing() {
  const hasKeyboard = useSpineSearch(({open, focused}) => open && focused)
  const here = useStage(stage => stage.here)
  const isTaken = useStage(isStageTaken)
  const hasAction = useAction() !== undefined
  const hasThread = useHasAskThread()
  const isClaimed = isTaken || hasAction || businessOwnsBar() || hasThread
  return hasKeyboard && !here && !isClaimed
}

/** For screens that the stage covers: a screen reader stays out of them meanwhile. */
export function BehindCompose({'aria-hidden': isHidden, ...rest}: ViewProps) {
  const isComposing = useIsComposing()
  const hasThread = useHasAskThread()
  return <View {...rest} aria-hidden={isHidden || isComposing || hasThread} />
}

interface HostProps {
  side: number
  bottomInset: number
}

/** Words that are typed in the bar, away from the explore page, can become a post. */
export function SpineComposeHost({side, bottomInset}: HostProps) {
  const {width, height} = useWindowDimensions()
  // The letter stands in the field before what it leads to is drawn.
  const query = useDrawnFirst(useSpineSearch(search => search.query))
  const {openComposer} = useOpenComposer()
  const open = useIsComposing()
  const isAsk = useAskOpen()
  // As soon as the field is open: nobody waits for it at the first letter.
  useEffect(() => {
    if (isAsk) AskPeople.preload().catch(() => undefined)
  }, [isAsk])
  return (
    <SpineCompose
      open={open}
      query={query}
      width={width}
      height={height + bottomInset}
      side={side}
      bottomInset={bottomInset}
      onPost={() => {
        // With a letter that is not drawn yet.
        const {query: text} = getSpineSearch()
        // The second tap of two finds the field empty.
        if (!text.trim()) return
        catchSecondTap()
        resetSpineSearch()
        openComposer({text})
      }}
      onDismiss={() => {
        catchSecondTap()
        resetSpineSearch()
      }}
    >
      {open && isAsk && query.trim() !== '' && (
        <View style={styles.leads}>
          <Suspense>
            <AskPeople query={query} />
          </Suspense>
          <SearchChoice words={query.trim()} />
        </View>
      )}
    </SpineCompose>
  )
}

interface Props extends HostProps {
  open: boolean
  query: string
  width: number
  height: number
  onPost: (text: string) => void
  onDismiss: () => void
  /** Above the bar, what else the words can become. */
  children?: ReactNode
}

/** A stage over the screen that shows the words large. */
export function SpineCompose(props: Props) {
  const {open} = props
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
  children,
}: Props & {onGone: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const {reduceMotionEnabled} = useA11y()
  // The words stay as they were while the stage goes.
  const [said, setSaid] = useState(query)
  if (open && query !== said) setSaid(query)

  const at = useSharedValue(0)
  useEffect(() => {
    const timing = open ? OPEN : CLOSE
    at.set(
      withTiming(open ? 1 : 0, reduceMotionEnabled ? {duration: 1} : timing, finished => {
        if (finished && !open) scheduleOnRN(onGone)
      }),
    )
  }, [at, open, onGone, reduceMotionEnabled])
  const fade = useAnimatedStyle(() => ({opacity: at.get()}))
  const rise = useAnimatedStyle(() => ({
    opacity: at.get(),
    transform: [{translateY: 10 * (1 - at.get())}],
  }))

  const words = said.trim()
  const isLarge = useIsTextLarge()
  const bar = useBarPlace()
  const keyboard = useKeyboardRoom()
  const foot = Math.max(bar.bottom, keyboard + GAP) + SPINE.PILL_H + GAP
  return (
    <Animated.View
      {...keepsFocus}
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
      <Animated.View
        pointerEvents="box-none"
        style={[
          styles.saying,
          {left: bar.x, right: bar.x, top: height < SMALL ? 72 : 104, bottom: bottomInset + foot},
          rise,
        ]}
      >
        {/* Where there is no room for all, the last lines show. */}
        <View style={[styles.said, isLarge && styles.givesWay, {marginHorizontal: side - bar.x}]}>
          <Text numberOfLines={7} style={[styles.words, !words && {color: WAITING}]}>
            {words || t`What is on your mind?`}
          </Text>
        </View>
        {words !== '' && (
          <Animated.View style={[row, {marginHorizontal: side - bar.x}]}>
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
        {children}
      </Animated.View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  stage: {position: 'absolute', left: 0},
  saying: {position: 'absolute', gap: 20},
  said: {flexShrink: 1, minHeight: 41, overflow: 'hidden', justifyContent: 'flex-end'},
  /** The field has them, too. */
  givesWay: {minHeight: 0, flexShrink: 100},
  leads: {flexShrink: 1, minHeight: 52, marginTop: 'auto', justifyContent: 'flex-end', gap: GAP},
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
