/*
 * Shows one conversation with the assistant: a header, the messages or a loader, and the composer.
 * Messages, draft and images live in the `studioChat` store, and the components here call its
 * functions to change them; the screen itself holds little more than a focus counter. `useOpened`
 * brings in what comes from outside, namely link params, a stored prefill, a conversation waiting
 * to be restored and calls through the shared chat callback.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused, useNavigation} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {View} from 'react-native'
import {useVornQuestionAnswers} from '@/components/assistant/cards/interactive/question'
import {VornQuestionSheet} from '@/components/assistant/cards/interactive/VornQuestionSheet'
import {renderVornCards} from '@/components/assistant/cards/render'
import {useCardConfirm} from '@/components/assistant/thread/useCardConfirm'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {EditBig_Stroke2_Corner0_Rounded as Compose} from '@/components/icons/EditBig'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {getVornReturnToOrigin, setVornReturnToOrigin} from '@/components/StudioScreen/open-vorn'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {Fade, HeadButton, Lifted} from '@/screens/Ask/frame'
import {consumePendingChatPrefill} from '@/state/ask/pending-prefill'
import {
  useSetIsVornActive,
  useSetVornPendingConversation,
  useVornPendingConversation,
} from '@/state/ask/vorn-page'
import {useSetDrawerMode, useStudioChatCallback} from '@/state/shell/drawer/mode'
import {useSetDrawerOpen} from '@/state/shell/drawer/open'
import type {ScreenNavigation, ScreenProps} from '@/state/shell/navigation/params'
import {type StudioContext, studioChat} from './chat/chat'
import {VornComposer} from './composer/VornComposer'
import {VornConversationPane} from './VornConversationPane'

/**
 * Taken off the object once, when the module loads, so these functions must work without `this`.
 */
const {startChat, change, send, again, stop, restoreVornConversation} = studioChat

/**
 * An empty text counts as none, like a number or an object.
 */
const textOr = (value: unknown) => (typeof value === 'string' && value ? value : undefined)

/** What somebody asks about comes with a link at times: only texts are taken from it. */
function contextOf(given: object | undefined): StudioContext | null {
  // The cast promises nothing about the values: each is unknown until `textOr` has looked at it.
  const {documentTitle, documentAuthor, hiddenContext} = (given ?? {}) as Record<string, unknown>
  const context = {
    documentTitle: textOr(documentTitle),
    documentAuthor: textOr(documentAuthor),
    hiddenContext: textOr(hiddenContext),
  }
  // Null when no field holds text, so `{documentTitle: ''}` doesn't begin a new conversation in
  // `useOpened`.
  return Object.values(context).some(Boolean) ? context : null
}

/** Where the user's business is run. For now it is the conversation with the assistant. */
export function StudioWorkspaceScreen({route}: ScreenProps<'StudioWorkspace'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const navigation = useNavigation<ScreenNavigation>()
  useEnableKeyboardControllerScreen(true)
  const state = studioChat.store.useValue()
  const {msgs, title, busy, isLoading, question, draft, images, liveSteps, number} = state
  // Each request for focus raises the number, so a second one is noticed even if nothing else has
  // changed.
  const [focusAt, setFocusAt] = useState(0)
  const confirm = useCardConfirm()
  const openHistory = useOpenHistory()
  useOpened(route.params, () => setFocusAt(now => now + 1))

  const close = () => {
    // Read before it is cleared, and cleared so that it counts for this closing alone. Without the
    // flag and without a screen to go back to, closing leads to `StudioHome`.
    const returns = getVornReturnToOrigin()
    setVornReturnToOrigin(false)
    if (returns || navigation.canGoBack()) navigation.goBack()
    else navigation.navigate('StudioHome')
  }
  const submit = () => {
    // The composer is emptied only when `send` accepts; otherwise the words and images stay for
    // another try.
    if (send(draft, images)) change({draft: '', images: []})
  }
  // While a conversation is loading the composer counts as busy but gets no `onStop`, since that
  // depends on `busy` alone. The question sheet stands above the composer for as long as the store
  // holds a `question`.
  return (
    <Layout.Screen testID="studioScreen" style={[bg, a.flex_1]}>
      <Layout.Header.Outer noBottomBorder>
        <HeadButton icon={Clock} label={t`Conversations`} onPress={openHistory} />
        {msgs.length > 0 && <Layout.Header.Slot />}
        <View style={a.flex_1}>
          <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.text_center]}>
            {title || t`Studio`}
          </Text>
        </View>
        {msgs.length > 0 && (
          <HeadButton
            icon={Compose}
            label={t`New conversation`}
            onPress={() => {
              startChat()
              setFocusAt(focusAt + 1)
            }}
          />
        )}
        <HeadButton icon={Times} label={t`Close`} onPress={close} />
      </Layout.Header.Outer>
      <Lifted>
        {isLoading ? (
          <View style={[a.flex_1, a.align_center, a.justify_center]}>
            <Loader size="xl" />
          </View>
        ) : (
          <VornConversationPane
            // A list that was made for one conversation begins anew with the next.
            key={number}
            {...{msgs, liveSteps, busy}}
            words={studioChat.words}
            renderCards={cards => renderVornCards(cards, confirm)}
            onSend={send}
            onAgain={again}
            onSelectConversation={chat => void restoreVornConversation(chat.id, chat.title)}
          />
        )}
        <View style={[a.px_md, a.gap_sm]}>
          <Fade />
          {question && <VornQuestionSheet card={question} onLater={studioChat.later} />}
          <VornComposer
            words={draft}
            onType={words => change({draft: words})}
            images={images}
            onImagesChange={next => change({images: next})}
            onSend={submit}
            onStop={busy ? stop : undefined}
            isBusy={busy || isLoading}
            focusAt={focusAt}
          />
        </View>
      </Lifted>
    </Layout.Screen>
  )
}

/**
 * The mode is set before the drawer opens, so that it opens on the history. The keyboard goes
 * first and doesn't cover it.
 */
function useOpenHistory() {
  const setMode = useSetDrawerMode()
  const setOpen = useSetDrawerOpen()
  return () => {
    dismissKeyboard()
    setMode('chat-history')
    setOpen(true)
  }
}

/** What the studio is opened with, and what reaches it while it is open. */
function useOpened(params: ScreenProps<'StudioWorkspace'>['route']['params'], focus: () => void) {
  const isInFront = useIsFocused()
  const setActive = useSetIsVornActive()
  const chat = useStudioChatCallback()
  const pending = useVornPendingConversation()
  const setPending = useSetVornPendingConversation()
  useVornQuestionAnswers(studioChat.answerQuestion, isInFront)

  // The conversation is begun before the draft is set, so that the prefill belongs to the new one.
  // A prefill alone goes into the conversation at hand. With neither, nothing changes and the
  // composer isn't focused.
  const open = useEffectEvent((prefill?: string, given?: object) => {
    const context = contextOf(given)
    if (context) startChat(context)
    if (prefill) change({draft: prefill})
    if (prefill || context) focus()
  })
  // The nonce is never read: it is only a dependency, so that a link with the same prefill and
  // context takes effect again when its nonce differs.
  const {vornPrefill, vornContext, vornNonce} = params ?? {}
  useEffect(() => {
    // The stored prefill is consumed only when the link brings none; with `??` even an empty text
    // from the link counts as brought.
    open(vornPrefill ?? consumePendingChatPrefill(), vornContext)
  }, [vornPrefill, vornContext, vornNonce])
  useEffect(() => {
    // Read as unknown values: without a text for an id nothing is restored, and a title that isn't
    // a text is left out.
    const {id, title} = (pending ?? {}) as {id?: unknown; title?: unknown}
    if (typeof id !== 'string') return
    // Cleared before restoring starts: the effect runs again with null and stops at the check
    // above, so one request restores once.
    setPending(null)
    void restoreVornConversation(id, textOr(title))
  }, [pending, setPending])
  useEffect(() => {
    // Only the focused screen offers itself to the callback and marks the assistant as active;
    // losing focus or unmounting undoes both.
    if (!isInFront) return
    // A new function for each run, so that the cleanup can tell its own registration from a later
    // one.
    const mine = (prefill?: string, context?: object) => open(prefill, context)
    chat.current = mine
    setActive(true)
    return () => {
      // If another screen has registered meanwhile, its callback stays in place.
      if (chat.current === mine) chat.current = null
      setActive(false)
    }
  }, [isInFront, chat, setActive])
}
