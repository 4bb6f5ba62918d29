/*
 * Draws the side of the bar that takes words and chooses what stands in it: the answer to a
 * thread, the search that a screen has lent, or the app's shared field. The shared field and the
 * lent one both go through Field, which owns the native input, its focus and a delayed blur. They
 * differ in where the text lives: the shared query is in the search store, while a lent one is in
 * local state and reported to its screen. While the seats are open, a round button covers the mark
 * and starts the typing.
 */
import {useLingui} from '@lingui/react/macro'
import {type ComponentRef, type ReactNode, useEffect, useRef, useState} from 'react'
import {Pressable, StyleSheet, TextInput, View} from 'react-native'
import Animated, {
  interpolate,
  makeMutable,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated'
import {Bubble_Stroke2_Corner2_Rounded as Bubble} from '@/components/icons/Bubble'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Magnifier} from '@/components/icons/MagnifyingGlass'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {SPINE} from '@/components/spine/geometry'
import {atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {useIsAskAnswering} from '@/state/assistant/threads'
import {useAction} from '@/state/home/explore/action'
import {threadReplyAction, useThreadReply} from '@/state/posts/handoffs/thread-reply'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  closeField,
  getSpineSearch,
  isInBar,
  setSpineSearch,
  useSpineSearch,
} from '@/state/search/search'
import {type SpineSearchContext, useSpineSearchContext} from '@/state/shell/spine/context'
import {useStage} from '@/state/shell/spine/stage'
import {InkPair} from '../InkPair'
import type {SeatInk} from '../TabsPill'
import type {BarFace} from './face'
import {pressBar} from './press'
import {SendSeat} from './SendSeat'
import {submitWords} from './submit'
import {ThreadReplyEnd, ThreadReplyWords} from './ThreadReply'

interface Props {
  face: BarFace
  /** Its width when it is open. */
  width: number
  /** From a circle to the open field. */
  at: SharedValue<number>
  /**
   * The theme's ink, used for typed text and for the mark; a page's own ink touches the mark
   * alone.
   */
  ink: string
  over?: {weight: SharedValue<number>; ink: SeatInk}
}

/**
 * Stands in for the page's weight when there is no page, so the animated styles below have a value
 * to read. All bars share it, so it must stay 0.
 */
const NONE = makeMutable(0)

/** The side of the bar that takes words: the app's field, a screen's search, or the answer to a thread. */
export function SpineSearchBar({face, width, at, ink, over}: Props) {
  const {t} = useLingui()
  const reading = useReading()
  const {rtl} = reading
  const haptic = useHaptics()
  const muted = useTheme().atoms.text_contrast_medium.color
  const reply = useThreadReply()
  const lent = useSpineSearchContext()
  // What was open stays to be seen until the bar has closed over it.
  const [last, setLast] = useState<BarFace>('field')
  // Going from 'reply' to 'seats' leaves 'reply' here, so its words are still drawn while they
  // fade. 'seats' itself is never stored.
  if (face !== 'seats' && face !== last) setLast(face)

  // With the seats open, an unfinished reply also counts: the circle then shows a bubble, and a
  // press goes back to that reply instead of the search.
  const answers = reply !== null && (face === 'reply' || (face === 'seats' && reply.composing))
  const Icon = answers ? Bubble : Magnifier
  // The words stay hidden for the first third of the way, up to 0.35, and are at half strength at
  // 0.675.
  const words = useAnimatedStyle(() => ({
    opacity: interpolate(at.get(), [0.35, 1], [0, 1], 'clamp'),
  }))
  const weight = over?.weight ?? NONE
  const base = useAnimatedStyle(() => ({opacity: 1 - weight.get()}))
  const watch = useAnimatedStyle(() => ({opacity: weight.get()}))
  const row = reading.row

  let content: ReactNode
  // The choice follows the last open face, not the present one. If a lent search is withdrawn
  // while its face is still the last, the shared field takes its place, closed to typing unless
  // the face is 'field'.
  if (last === 'reply') {
    content = reply && (
      <>
        <ThreadReplyWords reply={reply} muted={muted} isRTL={rtl} />
        {(reply.canSend || reply.sending) && <ThreadReplyEnd reply={reply} />}
      </>
    )
  } else if (lent && last === 'room') {
    // A different placeholder mounts a new field, which takes its first text from the newly lent
    // query. With the same placeholder the field and its typed text stay.
    content = <RoomField key={lent.placeholder} lent={lent} ink={ink} />
  } else {
    content = <OwnField isOpen={face === 'field'} ink={ink} />
  }

  return (
    <View style={[styles.inner, row, {width}, reading.atStart(0)]}>
      <View style={styles.mark}>
        <InkPair
          base={base}
          watch={watch}
          render={color => <Icon width={22} fill={color} />}
          inkBase={ink}
          inkWatch={over?.ink.on ?? ink}
        />
      </View>
      <Animated.View
        aria-hidden={face === 'seats'}
        style={[a.flex_1, row, a.align_center, styles.words, words]}
      >
        {content}
      </Animated.View>
      {face === 'seats' && (
        <Pressable
          testID="spineAsk"
          accessibilityRole="button"
          accessibilityLabel={answers ? t`Write a reply` : t`Ask or search`}
          accessibilityHint={answers ? undefined : t`Opens a field to type in`}
          onPress={() => {
            // This button exists only while the seats are open, so the press always means opening,
            // either the reply or the field.
            haptic('Light')
            if (answers) threadReplyAction('reply')
            else pressBar()
          }}
          style={({pressed}) => [
            styles.circle,
            reading.atStart(0),
            pressed && {backgroundColor: ink, opacity: 0.08},
          ]}
        />
      )}
    </View>
  )
}

/** What the field takes: the answer to a word that is open in a tab's sentence, or anything. */
function usePlaceholder(): string {
  const {t} = useLingui()
  const isForBusiness = useStage(({business}) => business !== '')
  const action = useAction()
  // The order matters: an offer for business wins over any open word, and an action counts only
  // when it is in a tab.
  if (isForBusiness) return t`Say what you offer`
  if (action?.inTab && action.editing === 'where') return t`A town`
  if (action?.inTab && action.editing === 'from') return t`Street, station or square`
  const isOpen = action?.inTab && (action.editing === 'at' || action.editing === 'what')
  return isOpen ? t`In your own words` : t`Ask or search`
}

/** The spine's own field, which the whole app shares. */
function OwnField({isOpen, ink}: {isOpen: boolean; ink: string}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  // The query shown is the untrimmed one, so spaces can be typed; the trimmed words serve only to
  // decide whether there is something to send. After "shoes" is submitted, " shoes " shows no send
  // button, but "shoes red" does.
  const {query, submitted, focused} = useSpineSearch()
  const isAnswering = useIsAskAnswering()
  const placeholder = usePlaceholder()
  const words = query.trim()
  // Shared by the return key and the send button. The haptic comes only when submitWords reports
  // that it took the words.
  const send = () => {
    if (submitWords(t`I could not find an answer. Please try again.`)) haptic('Light')
  }
  return (
    <Field
      value={query}
      placeholder={placeholder}
      isOpen={isOpen}
      focused={isOpen && focused}
      ink={ink}
      onChange={text => setSpineSearch({query: text})}
      onFocus={() => (getSpineSearch().open ? setSpineSearch({focused: true}) : pressBar())}
      onBlur={() => {
        // Field calls this after its grace period, and while isInBar is set the loss of focus
        // changes nothing.
        if (isInBar.get()) return
        // Read from the store and not from the render, since the text may have changed during the
        // delay. Words keep the field open without focus; a blank field closes.
        if (getSpineSearch().query.trim()) setSpineSearch({focused: false})
        else closeField()
      }}
      onSubmit={send}
      end={
        words !== '' &&
        words !== submitted && (
          <SendSeat
            testID="spineSend"
            label={t`Send`}
            hint={t`Looks for an answer`}
            disabled={isAnswering}
            sending={isAnswering}
            onPress={send}
          />
        )
      }
    />
  )
}

/** The search of the screen in front, which has lent itself to the bar. */
function RoomField({lent, ink}: {lent: SpineSearchContext; ink: string}) {
  const {t} = useLingui()
  // The lent query is only the starting text. Later changes to it do not reach the field while it
  // stays mounted.
  const [query, setQuery] = useState(lent.query)
  return (
    <Field
      value={query}
      placeholder={lent.placeholder}
      isOpen
      focused={lent.autoFocus}
      ink={ink}
      onChange={text => {
        // The local state keeps the input current by itself, whatever the screen does with the
        // text.
        setQuery(text)
        lent.onQueryChange(text)
      }}
      end={
        query !== '' && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t`Clear`}
            hitSlop={7}
            onPress={() => {
              // Clearing has a callback of its own; onQueryChange is not called with an empty
              // string.
              setQuery('')
              lent.onClearQuery()
            }}
            style={styles.clear}
          >
            <Cross width={16} fill={ink} />
          </Pressable>
        )
      }
    />
  )
}

interface FieldProps {
  value: string
  placeholder: string
  /**
   * Whether typing is possible at all. An open field can still be without focus.
   */
  isOpen: boolean
  focused: boolean
  ink: string
  onChange: (text: string) => void
  onFocus?: () => void
  /**
   * Called late, and only if the focus has not come back by then.
   */
  onBlur?: () => void
  /**
   * The return key leaves the focus in the field, because submitBehavior is 'submit'.
   */
  onSubmit?: () => void
  end: ReactNode
}

/**
 * Lets focus be called with preventScroll, an option that browsers know and the input's own type
 * does not name.
 */
interface Focusable {
  focus(options?: {preventScroll: boolean}): void
  blur(): void
}

/** A press beside the field can take the focus for a moment and give it back. */
const BLUR_GRACE = 120

function Field({
  value,
  placeholder,
  isOpen,
  focused,
  ink,
  onChange,
  onFocus,
  onBlur,
  onSubmit,
  end,
}: FieldProps) {
  const reading = useReading()
  const {rtl} = reading
  const {fonts} = useAlf()
  const muted = useTheme().atoms.text_contrast_medium.color
  const input = useRef<ComponentRef<typeof TextInput>>(null)
  // The timer of a blur that has not been reported yet; a ref, because it must outlive renders
  // without causing one.
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Runs only when the wanted focus changes, so a render for each typed letter does not take or
  // drop the focus.
  useEffect(() => {
    const field: Focusable | null = input.current
    // The bar opens over it: nothing needs to scroll to it.
    if (focused) field?.focus({preventScroll: true})
    else field?.blur()
  }, [focused])
  // Without this, a blur just before unmounting could still close the shared field afterwards.
  useEffect(() => () => clearTimeout(leaving.current), [])
  const text = {
    color: ink,
    fontSize: SPINE.SENTENCE_SIZE,
    letterSpacing: SPINE.SENTENCE_TRACKING,
    ...reading.textStart,
  } as const
  return (
    <>
      <TextInput
        ref={input}
        testID="spineField"
        accessibilityLabel={placeholder}
        placeholder={placeholder}
        placeholderTextColor={muted}
        value={value}
        editable={isOpen}
        focusable={isOpen}
        returnKeyType="search"
        submitBehavior="submit"
        onChangeText={onChange}
        onFocus={() => {
          // A focus that returns 80 ms after the blur cancels the report, and the owner never
          // learns of the gap; after 120 ms it has already been told.
          clearTimeout(leaving.current)
          onFocus?.()
        }}
        onBlur={() => {
          // A field that is already closed sets no timer, so the blur that follows a closing does
          // not start another one.
          if (isOpen && onBlur) leaving.current = setTimeout(onBlur, BLUR_GRACE)
        }}
        onSubmitEditing={onSubmit}
        style={[styles.input, resolveTextStyle(text, fonts, rtl)]}
      />
      {end}
    </>
  )
}

/**
 * The side padding of the words is half of what a seat leaves of the bar's height, so a button of
 * seat size has the same room beside it as above and below.
 */
const styles = StyleSheet.create({
  circle: {
    position: 'absolute',
    top: 0,
    width: SPINE.PILL_H,
    height: SPINE.PILL_H,
    borderRadius: SPINE.PILL_H / 2,
    outlineOffset: -4,
  },
  inner: {position: 'absolute', top: 0, height: SPINE.PILL_H},
  mark: {width: SPINE.PILL_H, alignItems: 'center', justifyContent: 'center'},
  words: {gap: 4, paddingHorizontal: (SPINE.PILL_H - SPINE.SEAT) / 2},
  input: {
    flex: 1,
    minWidth: 0,
    height: SPINE.PILL_H,
    paddingVertical: 0,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  clear: {width: SPINE.SEAT, height: SPINE.SEAT, alignItems: 'center', justifyContent: 'center'},
})
