import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useRef, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useIsKeyboardVisible} from '@/components/controls/useIsKeyboardVisible'
import {ChevronTop_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ChevronTop'
import {useIslandWhole} from '@/components/island/grow'
import {useIslandPress} from '@/components/island/press'
import {circleTint} from '@/components/island/tint'
import {useRow} from '@/components/kit/row'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {useVornRoom} from '@/state/assistant/rooms/rooms'
import {stopAssistantTurn} from '@/state/assistant/rooms/run-turn'
import {stopTalking, useInboxAsk, useTalking} from '@/state/messages/inbox-island/ask/useInboxAsk'
import {shownChat} from '@/state/messages/inbox-island/chat'
import {changeField, focusField, useIslandField} from '@/state/messages/inbox-island/field'
import {
  activeSlot,
  beginSentence,
  caretIn,
  SENTENCE_WORDS,
  setCaret,
  setSentence,
  useSentence,
} from '@/state/messages/inbox-island/sentence'
import {inboxIsland, useInboxIsland} from '@/state/messages/inbox-island/view-state'
import {useHerePoint} from '@/state/places/useHerePoint'
import {usePageComposer} from '@/state/shell/hub/composer'
import {useWhenCovered} from '@/state/shell/in-sight'
import {useChatTitle} from './AskWindow'
import {Field} from './Field'
import {InboxWholeBar} from './InboxWholeBar'
import {AskStrip, Pill, Strip} from './strip/AskStrip'

interface Props {
  isWhole: boolean
  onHeight: (height: number) => void
  onClose: () => void
}

/** What keeps its place at the island's lower edge: the field, what it offers, and the whole island's bar. */
export function Foot({isWhole, onHeight, onClose}: Props) {
  const {askHere, askMirvak, fillSlot, expand} = useInboxAsk(useIslandWhole()?.expand)
  const startTalking = useTalking(text => askMirvak({text}))
  const {ground} = SHEET_INKS[useTheme().name].plain
  const [isFocused, setFocused] = useLingering()
  const [isTyping] = useIsKeyboardVisible()
  const {query, searching} = useInboxIsland()
  const isTaken = usePageComposer() !== null
  const writing = useSentence()
  const slot = writing.sentence?.slots[activeSlot(writing)]
  const {sending, isLoading = false} = useVornRoom('ask')
  // Nobody sees there that the phone listens. The question for consent comes over it, too.
  useWhenCovered(stopTalking, !sending)
  const here = useHerePoint(isFocused && slot?.kind === 'place')
  const offers = isFocused && !searching && !isTaken
  // With large letters and the keyboard, there is room for one field: a page's own, and what it finds.
  const isElsewhere = useIsTextLarge() && isTyping && !isFocused
  const givesWay = useDebouncedValue(isElsewhere, ON_ITS_WAY_MS) && isElsewhere
  const search = () => {
    expand()
    inboxIsland.startSearch()
    focusField()
  }
  return (
    <View
      onLayout={({nativeEvent}) => onHeight(Math.round(nativeEvent.layout.height))}
      style={{paddingTop: 6, backgroundColor: ground}}
    >
      <SmallChat onOpen={expand} />
      <Note />
      {offers && slot && (
        <AskStrip
          slot={slot}
          typed={slot.words}
          isStay={writing.sentence?.action === 'stay'}
          here={here}
          onPick={fillSlot}
        />
      )}
      {offers && !query && <Beginnings />}
      {!givesWay && (
        <Field
          isBusy={isLoading && !isTaken}
          onSend={() => {
            // What is heard after it would bring the words back.
            stopTalking()
            askHere()
          }}
          onStop={sending ? () => stopAssistantTurn('ask') : undefined}
          onTalk={mode => void startTalking(mode)}
          onStopTalking={stopTalking}
          onFocus={setFocused}
        />
      )}
      {isWhole && !isTyping ? (
        <InboxWholeBar onClose={onClose} onSearch={search} />
      ) : (
        <View style={{height: 4}} />
      )}
    </View>
  )
}

const LINGER_MS = 250
/** A keyboard that closes takes so long. */
const ON_ITS_WAY_MS = 400

/** What is offered over the field stays for the press that takes the keyboard from it. */
function useLingering() {
  const [isFocused, setFocused] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const change = (isNow: boolean) => {
    clearTimeout(timer.current)
    if (isNow) setFocused(true)
    else timer.current = setTimeout(setFocused, LINGER_MS, false)
  }
  return [isFocused, change] as const
}

/** Sentences that only want to be filled in. */
function Beginnings() {
  const {t} = useLingui()
  return (
    <Strip>
      {SENTENCE_WORDS.map(action => {
        const sentence = beginSentence(action, t)
        return (
          <Pill
            key={action}
            pick={{key: action, label: sentence.text}}
            hint={t`Begins the sentence for you`}
            onPress={() => {
              const caret = caretIn(sentence, 0)
              setSentence(sentence)
              inboxIsland.setQuery(sentence.text)
              setCaret(caret[0])
              focusField(caret)
            }}
          />
        )
      })}
    </Strip>
  )
}

/** The way back to the conversation that was put aside. */
function SmallChat({onOpen}: {onOpen: () => void}) {
  const {t} = useLingui()
  const chat = shownChat.useValue()
  const title = useChatTitle()
  if (!chat?.isSmall) return null
  return (
    <FootLine
      testID="inboxSmallChat"
      label={title || t`Your conversation`}
      hint={t`Opens it again`}
      icon={<AskMirvakStill size={18} />}
      onPress={() => {
        shownChat.set({...chat, isSmall: false})
        onOpen()
      }}
    />
  )
}

function Note() {
  const {t} = useLingui()
  const {note} = useIslandField()
  if (!note) return null
  const {text, retry} = note
  return (
    <View accessibilityLiveRegion="polite">
      <FootLine
        label={text}
        hint={retry ? t`Tries again` : t`Removes the line`}
        end={retry && t`Try again`}
        onPress={retry ?? (() => changeField({note: null}))}
      />
    </View>
  )
}

interface LineProps {
  testID?: string
  label: string
  hint: string
  icon?: ReactNode
  end?: string
  onPress: () => void
}

function FootLine({testID, label, hint, icon, end, onPress}: LineProps) {
  const theme = useTheme()
  const {atoms, palette} = theme
  const row = useRow()
  const press = useIslandPress()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityHint={hint}
      {...press(onPress)}
      style={({pressed}) => [
        styles.line,
        row,
        {backgroundColor: circleTint(theme)},
        pressed && {opacity: 0.6},
      ]}
    >
      {icon}
      <Text emoji numberOfLines={1} style={[a.flex_1, a.text_sm, a.font_medium]}>
        {label}
      </Text>
      {end ? (
        <Text style={[a.text_sm, a.font_semi_bold, {color: palette.primary_600}]}>{end}</Text>
      ) : (
        icon && <Up size="sm" style={atoms.text_contrast_medium} />
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  line: {
    minHeight: 40,
    marginHorizontal: 8,
    marginBottom: 8,
    paddingHorizontal: 14,
    alignItems: 'center',
    gap: 8,
    borderRadius: 14,
    borderCurve: 'continuous',
  },
})
