import {useLingui} from '@lingui/react/macro'
import {attempt} from '@/base/attempt'
import {uploadSmallerImage} from '@/lib/api/mirvak/pictures'
import {pickMedia} from '@/platform/photos'
import {
  changeAskIsland,
  getAskIsland,
  joinContexts,
  useAskIsland,
} from '@/state/assistant/ask/island'
import {useAskContext} from '@/state/assistant/ask/useAskContext'
import {openKeptChat} from '@/state/assistant/rooms/open'
import {attachPhotoForAi, runListIt} from '@/state/assistant/rooms/photos'
import {getAssistantRoom, isRoomBusy} from '@/state/assistant/rooms/rooms'
import {runVornTurn} from '@/state/assistant/rooms/run-turn'
import {whileSignedIn} from '@/state/cache/toggle'
import {useHaptics} from '@/state/preferences/useHaptics'
import {show} from '@/state/shell/toasts'

/** What can be asked in the ask island. `expand` lets it fill the screen. */
export function useAskAssistant(expand = () => {}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {ctx} = useAskContext()
  const {given} = useAskIsland()
  const context = joinContexts(given, ctx)
  /** A conversation has more to show than a first answer. */
  const growWith = (messages: readonly {role: string}[]) => {
    if (messages.some(({role}) => role === 'user')) expand()
  }

  function askVorn(words: string, about = context) {
    const text = words.trim()
    const {messages} = getAssistantRoom('ask')
    if (!text || isRoomBusy('ask')) return
    haptic('Light')
    const {photo} = getAskIsland()
    changeAskIsland({draft: '', photo: null, note: null})
    void runVornTurn({
      room: 'ask',
      text,
      intent: 'general',
      hiddenContext: about?.text,
      ...(photo && {images: [photo]}),
      failText: t`No answer came. Try again?`,
    })
    growWith(messages)
  }

  async function addPhoto() {
    if (getAskIsland().isUploading) return
    const isCurrent = whileSignedIn()
    changeAskIsland({isUploading: true})
    await attempt(
      async () => {
        const photo = await attachPhotoForAi({
          // The phone's own picker hands over the chosen one alone.
          permission: async () => true,
          pick: () => pickMedia({kinds: ['images'], selectionLimit: 1, quality: 0.8}),
          upload: async path => ({full: await uploadSmallerImage(path, 'question.jpg')}),
        })
        if (isCurrent()) changeAskIsland({photo})
      },
      () => {
        if (isCurrent()) show(t`The photo could not be sent.`, {type: 'error'})
      },
    )
    if (isCurrent()) changeAskIsland({isUploading: false})
  }

  async function listIt(photo: string) {
    const {messages} = getAssistantRoom('ask')
    if (isRoomBusy('ask')) return
    const isCurrent = whileSignedIn()
    const {draft} = getAskIsland()
    changeAskIsland({draft: '', photo: null})
    growWith(messages)
    const isDone = await runListIt({room: 'ask', images: [photo], note: draft})
    if (isDone || !isCurrent()) return
    // Something else may stand in the field by now.
    const now = getAskIsland()
    changeAskIsland({draft: now.draft || draft, photo: now.photo ?? photo})
  }

  const openChat = (id: string) =>
    open(id, expand, {
      loading: t`The conversation is loading…`,
      failed: t`The conversation could not be loaded.`,
    })
  return {context, askVorn, addPhoto, listIt, openChat}
}

/** Until it has come, the room stays as it is. */
async function open(id: string, expand: () => void, texts: {loading: string; failed: string}) {
  const isCurrent = whileSignedIn()
  changeAskIsland({note: {text: texts.loading}})
  try {
    if (await openKeptChat('ask', id)) {
      changeAskIsland({mode: 'vorn', given: null, note: null})
      expand()
    }
  } catch {
    if (!isCurrent()) return
    const retry = () => void open(id, expand, texts)
    changeAskIsland({note: {text: texts.failed, retry}})
  }
}
