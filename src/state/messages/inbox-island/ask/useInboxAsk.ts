import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {createLatest} from '@/base/latest'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useAskContext} from '@/state/assistant/ask/useAskContext'
import {openKeptChat} from '@/state/assistant/rooms/open'
import {startVoice, voiceAvailable} from '@/state/assistant/voice/listen'
import {hush} from '@/state/assistant/voice/say'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {shownChat} from '@/state/messages/inbox-island/chat'
import {changeField, focusField, getIslandField} from '@/state/messages/inbox-island/field'
import {clearSentence} from '@/state/messages/inbox-island/sentence'
import {inboxIsland} from '@/state/messages/inbox-island/view-state'
import {useHaptics} from '@/state/preferences/useHaptics'
import {createRouter} from './router'

/** What can be asked in the island, and where it goes. `expand` lets it fill the screen. */
export function useInboxAsk(expand = () => {}) {
  const {t, i18n} = useLingui()
  const haptic = useHaptics()
  const {ctx} = useAskContext()
  const router = createRouter({
    haptic,
    expand,
    about: ctx?.text,
    failText: t`That did not work. Please ask again.`,
    translate: message => i18n._(message),
  })

  const openChat = (chat: KeptChat) => {
    const begin = () => {
      haptic('Light')
      expand()
    }
    return reopen(chat, begin, {
      loading: t`The conversation is loading…`,
      failed: t`The conversation could not be loaded.`,
    })
  }
  return {...router, openChat, expand}
}

interface KeptChat {
  id: string
  title?: string | null
}

/** Reopens a conversation that is kept. Until it is there, everything stays as it is. */
async function reopen(
  {id, title = null}: KeptChat,
  begin: () => void,
  texts: {loading: string; failed: string},
) {
  begin()
  const note = {text: texts.loading}
  changeField({note})
  try {
    // Only the one that was opened last fills the room.
    if (await openKeptChat('ask', id)) shownChat.set({id, title})
    if (getIslandField().note === note) changeField({note: null})
  } catch {
    const retry = () => void reopen({id, title}, begin, texts)
    changeField({note: {text: texts.failed, retry}})
  }
}

let stop: (() => void) | undefined
const listenings = createLatest()

export function stopTalking() {
  listenings.cancel()
  stop?.()
  stop = undefined
  hush()
  changeField({listening: false})
}

/** Puts what is said into the field. In "talk" mode it is asked, too. */
export function useTalking(ask: (text: string) => void) {
  const {t} = useLingui()
  const heard = useEffectEvent(ask)
  useEffect(() => stopTalking, [])

  async function startTalking(mode: 'talk' | 'dictate') {
    if (getIslandField().listening) return
    if (!voiceAvailable()) {
      changeField({note: {text: t`This phone can’t listen. Type it here.`}})
      return focusField()
    }
    changeField({listening: true, note: null})
    dismissKeyboard()
    clearSentence()
    const isCurrent = listenings.start()
    const end = () => {
      if (isCurrent()) changeField({listening: false})
    }
    const silence = await startVoice(
      resolveAppLanguageCode(),
      partial => {
        hush()
        inboxIsland.setQuery(partial)
      },
      final => {
        if (mode === 'talk') heard(final)
        else inboxIsland.setQuery(final)
      },
      end,
      mode === 'talk',
    )
    // It was called off before the phone listened.
    if (isCurrent()) stop = silence
    else silence()
  }
  return startTalking
}
