/*
 * Draws the page where one types to search or to ask the assistant, with a field on top and a
 * scrolling list below. The page component owns the text: the head shows it at once, while the
 * list gets it through useDrawnFirst and may lag a little behind. The list shows suggestions once
 * there is something other than spaces, and otherwise recent searches, conversations and ideas.
 * Filling in a suggestion writes back to the same text, so the field and the list follow it.
 * Searching, asking, opening a chat and leaving go through useSearchPage, which head and body each
 * call with the same onLeaveUnder and clip. The origin, ask or search, decides where the ask row
 * stands and which ideas are offered.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {
  Pressable,
  ScrollView,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  View,
} from 'react-native'
import Animated, {FadeIn, LayoutAnimationConfig} from 'react-native-reanimated'
import type {PostView} from '@/atproto/lexicon/feed'
import {useDrawnFirst} from '@/base/useDrawnFirst'
import {useReading} from '@/components/kit/reading'
import {HomeSearchSuggestions} from '@/components/search/HomeSearchSuggestions'
import {CrossMark, PlusMark, SparkleMark, WaveMark} from '@/components/search/marks'
import {usePalette} from '@/components/search/palette'
import {RecentRow} from '@/components/search/RecentRow'
import {SearchGridWarmer} from '@/components/search/SearchGridWarmer'
import {SuggestionRow} from '@/components/search/SuggestionRow'
import {Suggestions} from '@/components/search/Suggestions'
import {Text} from '@/components/Text/Text'
import {atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {vornIdeas} from '@/lib/assistant/ideas/ideas'
import {searchIdeas} from '@/lib/assistant/ideas/search-ideas'
import {useDelayedLoading} from '@/lib/async/slow-values'
import {useAutoFocus} from '@/platform/auto-focus'
import {useKeyboardRoom} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {openAskScreen} from '@/state/assistant/ask/intent'
import {useVornHistory} from '@/state/assistant/conversations/history'
import {useSellerRole} from '@/state/assistant/talk/seller-role'
import {beginAction} from '@/state/home/explore/begin'
import {setWordHome, type WordPlace} from '@/state/home/explore/word-flight'
import {useSearchHistory} from '@/state/search/history'
import {closeStripSearch, type StripSearchMode} from '@/state/search/strip-search'
import {useSuggestions} from '@/state/search/useSuggestions'
import {navigate} from '@/state/shell/navigation/ref'
import {openPlusSheet} from '@/state/shell/plus-sheet/plus-store'
import {type Idea, Ideas} from './Ideas'
import {useSearchPage} from './useSearchPage'

/**
 * Used twice on purpose: as the input's horizontal padding, and in measure to find where the text
 * itself begins. If the two differed, the measured place would no longer lie on the words.
 */
const FIELD_PAD = 16
/**
 * The height that measure gives to the line of text, centred in the field. In a field 44 high it
 * begins 11 below the top edge.
 */
const LINE = 22
/**
 * This and MOST_CHATS limit what is drawn, not what is kept. The lists are cut with slice while
 * rendering, so clearing recent searches still reaches those beyond the eighth.
 */
const MOST_TERMS = 8
const MOST_CHATS = 3
/** For so long the ideas wait for the conversations that stand over them. */
const IDEAS_WAIT_MS = 500

interface Props {
  /** Whether it was opened to ask or to search. */
  origin: StripSearchMode
  /**
   * Read once, as the first value of the state. A later change of this prop does not reach the
   * field while the page stays mounted.
   */
  initialQuery: string
  over: string
  /**
   * Not called in this module itself. It is handed on to useSearchPage, together with clip.
   */
  onLeaveUnder: () => void
  clip?: PostView
}

/**
 * Keeps one text and passes it down in two speeds. The input must have the newest value, while the
 * costlier list can take the one from useDrawnFirst.
 */
export function StripSearchPage({origin, initialQuery, onLeaveUnder, clip}: Props) {
  // Added as padding inside a view that fills the whole screen, so the background reaches under
  // the status bar while the field starts below it.
  const {top} = useSafeAreaInsets()
  const ink = usePalette()
  // The single source for the text. Typing, the clear button and filling in a suggestion all end
  // in setTyped.
  const [typed, setTyped] = useState(initialQuery)
  // The letter stands in the field before what it leads to is drawn.
  const shown = useDrawnFirst(typed)
  // Spread into both Head and Body, so that their two calls of useSearchPage get the same values.
  const under = {onLeaveUnder, clip}
  // The page leaves at once, without waiting for what would fade away on it.
  return (
    <LayoutAnimationConfig skipExiting>
      <Animated.View
        testID="stripSearch"
        entering={FadeIn.duration(140)}
        style={[StyleSheet.absoluteFill, {paddingTop: top, backgroundColor: ink.bg}]}
      >
        <SearchGridWarmer />
        <Head typed={typed} onType={setTyped} {...under} />
        <Body origin={origin} typed={shown} onFill={setTyped} {...under} />
      </Animated.View>
    </LayoutAnimationConfig>
  )
}

/**
 * What a part of the page needs in order to call useSearchPage for itself.
 */
type Under = Pick<Props, 'onLeaveUnder' | 'clip'>

interface BodyProps extends Under {
  origin: StripSearchMode
  /**
   * The value from useDrawnFirst, which can be a step behind what the field shows.
   */
  typed: string
  /**
   * Replaces the text in the field without searching. The list then follows by the same way as for
   * typed letters.
   */
  onFill: (text: string) => void
}

/**
 * Chooses the list by the trimmed text, so a few spaces still show what an empty field shows. The
 * clear button in Head looks at the untrimmed text and does appear for them. Taps are let through
 * while the keyboard is open; otherwise the first tap on a row would just close the keyboard.
 */
function Body({origin, typed, onFill, onLeaveUnder, clip}: BodyProps) {
  const {bottom} = useSafeAreaInsets()
  // The larger of this and the bottom inset is taken, not their sum, since an open keyboard covers
  // the inset too. With an inset of 34 and no keyboard the padding is 34 + 24 = 58; with 336 for
  // the keyboard it is 360.
  const keyboard = useKeyboardRoom()
  // Called once for the whole list and passed down as a prop, so the rows of Typed, Untyped and
  // Chats act through the same object.
  const page = useSearchPage({onLeaveUnder, clip})
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      contentContainerStyle={{paddingTop: 4, paddingBottom: Math.max(bottom, keyboard) + 24}}
    >
      {typed.trim() ? (
        <Typed origin={origin} typed={typed} onFill={onFill} page={page} />
      ) : (
        <Untyped origin={origin} page={page} />
      )}
    </ScrollView>
  )
}

interface HeadProps extends Under {
  /**
   * The newest text, not the delayed one. The input is controlled by it, and a late value would
   * set the field back while someone types.
   */
  typed: string
  onType: (text: string) => void
}

/**
 * The submit key searches for the text as typed and passes the last measured place along. The
 * submit behaviour sends the event without taking the focus from the field. The cross calls
 * closeStripSearch directly, whereas the two doors on the other side go through leave from
 * useSearchPage, which was given onLeaveUnder.
 */
function Head({typed, onType, onLeaveUnder, clip}: HeadProps) {
  const {search, leave} = useSearchPage({onLeaveUnder, clip})
  const {t} = useLingui()
  const reading = useReading()
  const {fonts} = useAlf()
  const ink = usePalette()
  const field = useRef<TextInputInstance>(null)
  useAutoFocus(field, true)
  // Searched words set out from here, and come back.
  const line = useRef<WordPlace>(undefined)
  // Runs on each layout of the input, which also comes when the clear button appears and takes 40
  // of its width. The result arrives later in a callback, in window coordinates. For an input at x
  // 48, y 55, 235 wide and 44 high, the text's place is x 64, y 66, width 203 and height 22.
  const measure = () =>
    field.current?.measureInWindow((x, y, width, height) => {
      // Kept in a ref because it is read when the search is sent and nothing is drawn from it, so
      // a new measurement causes no render. Until the first one has come back it is undefined, and
      // search is then called without a place.
      line.current = {
        x: x + FIELD_PAD,
        y: y + (height - LINE) / 2,
        width: width - 2 * FIELD_PAD,
        height: LINE,
      }
      setWordHome(line.current)
    })
  // The field is the plain TextInput of React Native and not the app's Text, so its font has to be
  // worked out by hand: resolveTextStyle takes this together with the chosen fonts and the reading
  // direction.
  const text = {fontSize: 16, color: ink.ink} as const
  return (
    <View style={[reading.row, styles.head]}>
      <Pressable
        testID="stripSearchClose"
        accessibilityRole="button"
        accessibilityLabel={t`Close`}
        onPress={closeStripSearch}
        style={styles.door}
      >
        <CrossMark size={17} color={ink.ink} />
      </Pressable>
      <View style={[reading.row, styles.field, {backgroundColor: ink.field}]}>
        <TextInput
          ref={field}
          autoFocus
          testID="stripSearchField"
          accessibilityLabel={t`Ask or search`}
          placeholder={t`Ask or search`}
          placeholderTextColor={ink.quiet}
          value={typed}
          onChangeText={onType}
          returnKeyType="search"
          submitBehavior="submit"
          autoCapitalize="none"
          onLayout={measure}
          onSubmitEditing={() => search(typed, line.current)}
          style={[styles.input, resolveTextStyle(text, fonts, reading.rtl), reading.typed]}
        />
        {typed !== '' && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t`Clear`}
            onPress={() => onType('')}
            style={styles.clear}
          >
            <CrossMark size={12} color={ink.quiet} />
          </Pressable>
        )}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Your business`}
        onPress={() => {
          leave()
          // Opened after leave, in the same order as the assistant's screen below and a picked
          // person's profile in Typed.
          openPlusSheet()
        }}
        style={styles.door}
      >
        <PlusMark size={18} color={ink.ink} />
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Talk to Mirvak`}
        onPress={() => {
          leave()
          // The words in the field are not handed over here. To ask with them there is the ask row
          // in the list, which calls page.ask.
          openAskScreen({kind: 'new'})
        }}
        style={styles.door}
      >
        <WaveMark size={20} color={ink.ink} />
      </Pressable>
    </View>
  )
}

/**
 * Taken from the hook's return type, so that a change there shows up as a type error in the rows
 * that use it.
 */
type Page = ReturnType<typeof useSearchPage>

interface TypedProps {
  origin: StripSearchMode
  typed: string
  onFill: (text: string) => void
  page: Page
}

/**
 * The ask row is built once and placed by origin: above the suggestions for someone who came to
 * ask, below the people for someone who came to search. Tapping a suggestion searches for it at
 * once, and its fill action puts it in the field to be typed on.
 */
function Typed({origin, typed, onFill, page}: TypedProps) {
  const {rtl} = useReading()
  // Each text serves as the key of its row, so the list must hold no text twice. It is passed on
  // to Suggestions as known, next to the typed text.
  const suggestions = useSuggestions(typed)
  // The label shows the words trimmed, while page.ask gets them as typed. For “ tea ” the row
  // reads Ask “tea”, and the spaces are left for page.ask to deal with.
  const ask = <AskRow words={typed.trim()} onPress={() => page.ask(typed)} />
  return (
    <>
      {origin === 'ask' && ask}
      {suggestions.map(text => (
        <SuggestionRow
          key={text}
          text={text}
          onPress={line => page.search(text, line)}
          onFill={() => onFill(text)}
        />
      ))}
      <View style={a.py_sm}>
        <HomeSearchSuggestions
          query={typed}
          isRTL={rtl}
          onPickPerson={({did}) => {
            page.leave()
            // The profile is opened by the person's did and not by their handle, since a handle
            // can change and the did stays the same.
            navigate('Profile', {name: did})
          }}
        />
      </View>
      {origin === 'search' && ask}
      <Suggestions typed={typed} known={suggestions} onPick={page.search} />
    </>
  )
}

/**
 * The question is cut to one line here, however long it is; that shortens what is seen, not what
 * is asked. No label is set, so a screen reader takes the visible text and adds the hint.
 */
function AskRow({words, onPress}: {words: string; onPress: () => void}) {
  const {t} = useLingui()
  const {row} = useReading()
  const accent = useTheme().palette.primary_500
  return (
    <Pressable
      testID="stripSearchAsk"
      accessibilityRole="button"
      accessibilityHint={t`Mirvak is looking for an answer`}
      onPress={onPress}
      style={({pressed}) => [row, styles.ask, pressed && {opacity: 0.5}]}
    >
      <View style={styles.mark}>
        <SparkleMark size={18} color={accent} />
      </View>
      <Text emoji numberOfLines={1} style={[a.flex_1, styles.askText, {color: accent}]}>
        {t`Ask “${words}”`}
      </Text>
    </Pressable>
  )
}

/**
 * Lists recent searches first, then conversations and ideas in an order that depends on how fast
 * the conversations load. If they come after 300 ms, both appear together with the conversations
 * on top. If they take 900 ms, the ideas appear at about 500 and the conversations are added below
 * them. The component unmounts as soon as something is typed, so this choice and the turn start
 * anew when the field is emptied.
 */
function Untyped({origin, page}: {origin: StripSearchMode; page: Page}) {
  const {t} = useLingui()
  const {row} = useReading()
  const ink = usePalette()
  const {terms, remove, forget} = useSearchHistory()
  // The empty default makes loading and having no conversations look alike to Chats, which draws
  // nothing for either. That is why isLoading is read as well, to tell whether the ideas should
  // still hold back.
  const {data: chats = [], isLoading} = useVornHistory()
  // Means something only together with isLoading: still loading while this is false says that the
  // wait is over.
  const mayWait = useDelayedLoading(IDEAS_WAIT_MS, isLoading)
  // Conversations that come later than the ideas stand below them, and move none of them.
  const [areLate, setAreLate] = useState(false)
  // State is set during render, so React renders again at once, before anything in the wrong order
  // is drawn. The check on areLate is what stops this from repeating without end. Nothing sets it
  // back to false, so the order does not flip when the conversations do arrive.
  if (isLoading && !mayWait && !areLate) setAreLate(true)
  // Counts the presses of the refresh button. It is the one input of useIdeas that a press
  // changes, so it alone makes the next ideas differ.
  const [turn, setTurn] = useState(0)
  // Worked out on every render, even while the ideas are held back, because a hook may not be
  // called conditionally.
  const ideas = useIdeas(origin, turn)
  // One element for two possible places below. areLate picks exactly one of them, so the
  // conversations cannot appear twice.
  const talks = <Chats chats={chats} page={page} />
  return (
    <View style={a.gap_lg}>
      {terms.length > 0 && (
        <View>
          <View style={[row, a.align_center, a.justify_between, a.px_lg, a.pt_xs]}>
            <Text accessibilityRole="header" style={[styles.title, {color: ink.quiet}]}>
              {t`Recent searches`}
            </Text>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t`Clear recent searches`}
              hitSlop={14}
              onPress={forget}
            >
              <Text style={[styles.title, {color: ink.quiet}]}>{t`Clear`}</Text>
            </Pressable>
          </View>
          {terms.slice(0, MOST_TERMS).map(term => (
            <RecentRow
              key={term}
              text={term}
              mark="search"
              hint={t`Searches for this again`}
              onPress={line => page.search(term, line)}
              removeHint={t`Removes it from your searches`}
              onRemove={() => remove(term)}
            />
          ))}
        </View>
      )}
      {!areLate && talks}
      {(!isLoading || areLate) && (
        <Ideas ideas={ideas} onAct={page.act} onRefresh={() => setTurn(turn + 1)} />
      )}
      {areLate && talks}
    </View>
  )
}

/**
 * The rows are keyed by id because titles may repeat or be missing. An empty title counts as
 * missing too, as || is used for it, while the mark falls back to ask just when action is null or
 * undefined.
 */
function Chats({chats, page}: {chats: readonly VornChatSummary[]; page: Page}) {
  const {t} = useLingui()
  const ink = usePalette()
  // Leaves out the heading as well, so none stands alone while the conversations load or when
  // there are none.
  if (!chats.length) return null
  return (
    <View>
      <Text accessibilityRole="header" style={[a.px_lg, styles.title, {color: ink.quiet}]}>
        {t`Your conversations with the assistant`}
      </Text>
      {chats.slice(0, MOST_CHATS).map(chat => (
        <RecentRow
          key={chat.id}
          text={chat.title || t`Untitled`}
          mark={chat.action ?? 'ask'}
          hint={t`Continues this conversation`}
          onPress={() => page.openChat(chat)}
          removeHint={t`Deletes the conversation`}
          onRemove={() => page.removeChat(chat)}
        />
      ))}
    </View>
  )
}

/**
 * Gives both origins the same shape, so that Ideas need not know which one it draws. Both sources
 * get the same moment, turn and shop flag. The hooks stand above the branch on origin, and a new
 * one has to go there too.
 */
function useIdeas(origin: StripSearchMode, turn: number): Idea[] {
  const {i18n} = useLingui()
  // Any answer other than seller counts as having no shop.
  const hasShop = useSellerRole() === 'seller'
  // Fixed when the hook first runs. With a new date on each render the ideas could change under
  // the finger, without anyone asking for others.
  const [now] = useState(() => new Date())
  // The text shown is also what is searched for: “running shoes” becomes an act of kind search
  // with the words “running shoes”. None of these is marked smart, so their dots all take the
  // muted colour.
  if (origin === 'search') {
    return searchIdeas({i18n, mode: 'search', now, turn, hasShop}).map(text => ({
      text,
      act: {kind: 'search', words: text},
      smart: false,
    }))
  }
  // Ride ideas are kept only if beginAction has been filled. This is a plain call and not a hook,
  // so it may stand after the early return.
  const canRide = beginAction.isFilled()
  // Rides are taken out after the list is made and nothing fills their place, so it can be shorter
  // than what vornIdeas gave. Should none be left, Ideas draws nothing at all.
  return vornIdeas({i18n, now, turn, hasShop}).filter(({act}) => canRide || act.kind !== 'ride')
}

/**
 * Head, field and ask set no direction of their own and count on the row style being laid on
 * beside them. The doors and the field are 44 high in a head of 60, which leaves 8 above and
 * below. The field's radius of 22 is half its height and gives it round ends. With minWidth 0 the
 * input can shrink to make room for the clear button, and the outline of width 0 removes the
 * browser's focus ring on the web.
 */
const styles = StyleSheet.create({
  head: {height: 60, alignItems: 'center', paddingHorizontal: 4},
  door: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
  field: {flex: 1, height: 44, borderRadius: 22, alignItems: 'center', overflow: 'hidden'},
  input: {
    flex: 1,
    minWidth: 0,
    height: 44,
    paddingVertical: 0,
    paddingHorizontal: FIELD_PAD,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  clear: {width: 40, height: 44, alignItems: 'center', justifyContent: 'center'},
  title: {fontSize: 13, fontWeight: '600'},
  ask: {minHeight: 48, alignItems: 'center', gap: 12, paddingHorizontal: 16},
  askText: {fontSize: 16, lineHeight: 22, fontWeight: '600'},
  mark: {width: 20, alignItems: 'center'},
})
