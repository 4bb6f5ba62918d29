import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {addConversationToProject} from '@/lib/business/api/projects'
import type {ProjectAbout} from '@/state/assistant/ask/intent'
import {createAnswer} from '@/state/assistant/conversations/answer'
import {type KeptConversation, keptConversation} from '@/state/assistant/conversations/keep'
import {RQKEY_PROJECTS} from '@/state/business/queries/keys'
import {queryClient} from '@/state/queries/client'
import {refresh} from '@/state/trade/queries/hooks'
import {type AskEntry, newKey} from './entry'
import {NOTHING, next, type TalkEvent, type TalkState} from './next'
import {createSetupSession, type SetupSession} from './setup'

/** Holds the conversation, keeps it on the backend, and knows which one a late answer belongs to. */
export function createCore() {
  const store = createStore(NOTHING)
  const answer = createAnswer()
  const latest = createLatest()
  let isCurrent = latest.start()
  let kept: KeptConversation = keptFor()
  let setup: SetupSession | undefined

  const tell = (event: TalkEvent) => store.set(now => next(now, event))
  const change = (patch: Partial<TalkState>) => store.set(now => ({...now, ...patch}))

  function keptFor(id?: string, about?: ProjectAbout | null) {
    const mine = isCurrent
    return keptConversation({
      id,
      onCreated: chatId => {
        if (about) {
          const listed = () => void refresh(queryClient, [RQKEY_PROJECTS])
          addConversationToProject(about.id, chatId).then(listed, () => {})
        }
        if (mine()) change({chatId})
      },
    })
  }

  return {
    store,
    answer,
    tell,
    change,
    say: (entry: Omit<AskEntry, 'key'>, title?: string) =>
      tell({is: 'said', entry: {key: newKey(), ...entry}, title}),
    /** Gives what tells whether this conversation is still the one in front. */
    mine: () => isCurrent,
    isBusy() {
      const {work, loading} = store.get()
      return answer.store.get().streaming || !!work || (!!loading && !loading.hasFailed)
    },
    keep: (role: AskEntry['role'], text: string, cards?: AnswerCard[]) =>
      void kept.keep(store.get().title, role, text, cards),
    /** Keeps what had to wait until the cloud was allowed. */
    keepNow() {
      const {unkept} = store.get()
      change({unkept: null})
      if (unkept) void kept.keep(unkept.title, unkept.role, unkept.text, unkept.cards)
    },
    /** Whatever was there makes room for another conversation. */
    begin(as: Partial<TalkState> = {}, id?: string) {
      answer.abort()
      answer.reset()
      setup?.close()
      setup = undefined
      isCurrent = latest.start()
      kept = keptFor(id, as.about)
      tell({is: 'begun', as})
    },
    /** What is said next is kept as a conversation of its own. */
    keepAnew() {
      kept = keptFor()
    },
    setup: () => setup,
    openSetup(...known: Parameters<typeof createSetupSession>) {
      setup = createSetupSession(...known)
      return setup
    },
    end() {
      latest.cancel()
      answer.abort()
    },
  }
}

export type TalkCore = ReturnType<typeof createCore>
