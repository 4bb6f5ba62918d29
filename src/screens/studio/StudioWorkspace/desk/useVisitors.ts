/*
 * Turns requests from outside into calls on the desk and the studio chat. They arrive in four
 * ways: route params, a pending conversation, callbacks placed in shared refs, and wishes left for
 * when the workspace is in front again. The handlers are effect events, so they see the latest
 * desk without making the effects run again. Apart from route params, requests are taken only
 * while the screen is focused.
 */
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {someText} from '@/base/values'
import {
  useSetIsVornActive,
  useSetVornPendingConversation,
  useVornPendingConversation,
} from '@/state/assistant/ask/page'
import {consumePendingChatPrefill} from '@/state/assistant/ask/pending-prefill'
import {useAssistantQuestionAnswers} from '@/state/assistant/cards/question'
import {
  useStudioChatCallback,
  useStudioSearchCallback,
  useStudioSectionCallback,
} from '@/state/shell/drawer/mode'
import {consumePendingDrawerReopen, setPendingDrawerReopen} from '@/state/shell/drawer/open'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {studioChat} from '@/state/studio/chat/chat'
import type {StudioContext} from '@/state/studio/chat/next'
import {setVornReturnToOrigin} from '@/state/studio/open-assistant'
import type {Desk} from './useDesk'

/** What somebody asks about comes from anywhere in the app: only texts are taken from it. */
function contextOf(given: object | undefined): StudioContext | null {
  const {documentTitle, documentAuthor, hiddenContext} = (given ?? {}) as Record<string, unknown>
  const context = {
    documentTitle: someText(documentTitle),
    documentAuthor: someText(documentAuthor),
    hiddenContext: someText(hiddenContext),
  }
  // Without one usable text there is no context, and openChat then keeps the current chat.
  return Object.values(context).some(Boolean) ? context : null
}

/** The last request that was answered, by whichever workspace: its number stays in the route. */
let answered = 0

type Params = ScreenProps<'StudioWorkspace'>['route']['params']

/** Whether somebody has asked for the conversation, and did not get it yet. */
export const isNewRequest = (params: Params) =>
  !!params?.openVorn && (params.vornNonce ?? 0) > answered

interface Props {
  params: Params
  desk: Desk
  /** Puts the cursor into the conversation's field. */
  focus: () => void
  onNewProject: () => void
}

/** What other screens and the studio's menu ask of the workspace. */
export function useVisitors({params, desk, focus, onNewProject}: Props) {
  const isInFront = useIsFocused()
  const setActive = useSetIsVornActive()
  const chat = useStudioChatCallback()
  const section = useStudioSectionCallback()
  const search = useStudioSearchCallback()
  const pending = useVornPendingConversation()
  const setPending = useSetVornPendingConversation()
  // The chat counts as talking only when it is the front layer of a focused screen with nothing
  // zoomed over it.
  const isTalking = isInFront && desk.top?.kind === 'chat' && !desk.activeZoom
  useAssistantQuestionAnswers(studioChat.answerQuestion, isTalking)

  // The chat is started before the draft is written, so the draft goes to the new chat. With
  // neither prefill nor context the chat just opens and the cursor is left where it was.
  const openChat = useEffectEvent((prefill?: string, given?: object) => {
    const context = contextOf(given)
    if (context) studioChat.startChat(context)
    if (prefill) studioChat.change({draft: prefill})
    desk.openChat()
    if (prefill || context) focus()
  })
  const openSection = useEffectEvent((key: string) => {
    if (key === 'briefing') desk.briefing.open()
    else if (key === 'new-project') onNewProject()
    else desk.openRoom(key)
  })
  const openSearch = useEffectEvent((query: string) => desk.openSpotlight(query))
  const comeBack = useEffectEvent(() => {
    if (consumePendingDrawerReopen()) desk.openDrawer('studio-menu')
    const words = consumePendingChatPrefill()
    if (words !== undefined) openChat(words)
  })

  // A wish of an earlier workspace, which nobody came back to.
  useEffect(() => setPendingDrawerReopen(false), [])

  // With 3 answered, a request numbered 3 is passed over and one numbered 4 opens the chat and
  // becomes the last answered. A missing number counts as 0 and is not answered.
  useEffect(() => {
    if (!isNewRequest(params)) return
    answered = params?.vornNonce ?? 0
    openChat(params?.vornPrefill, params?.vornContext)
  }, [params])

  useEffect(() => {
    const {id, title} = (pending ?? {}) as {id?: unknown; title?: unknown}
    if (typeof id !== 'string' || !isInFront) return
    // Cleared first, so the same conversation is not restored again when this effect reruns. Until
    // the screen is in front, it stays pending.
    setPending(null)
    openChat()
    void studioChat.restoreVornConversation(id, someText(title))
  }, [pending, setPending, isInFront])

  useEffect(() => {
    if (!isInFront) return
    // On mount the effect that drops an old reopen wish has already run, as effects run in their
    // written order. Moving this one above it would open the drawer for that old wish.
    comeBack()
    const mine = {
      chat: (prefill?: string, context?: object) => {
        // Whoever asks here stays here.
        setVornReturnToOrigin(false)
        openChat(prefill, context)
      },
      section: (key: string) => openSection(key),
      search: (query: string) => openSearch(query),
    }
    chat.current = mine.chat
    section.current = mine.section
    search.current = mine.search
    // Each ref is emptied only if it still holds this workspace's handler, so one that has
    // registered since keeps its own.
    return () => {
      if (chat.current === mine.chat) chat.current = null
      if (section.current === mine.section) section.current = null
      if (search.current === mine.search) search.current = null
    }
  }, [isInFront, chat, section, search])

  useEffect(() => {
    if (!isTalking) return
    setActive(true)
    return () => setActive(false)
  }, [isTalking, setActive])
}
