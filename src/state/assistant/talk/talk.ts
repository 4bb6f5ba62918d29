import {IS_MIRVAK_V1} from '@/env/scope'
import {conversationTitle, readMessages} from '@/lib/assistant/api/conversations'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {withChoice} from '@/lib/assistant/cards/questions'
import {cardsToKeep} from '@/lib/assistant/cards/read'
import {speaksOfBusiness} from '@/lib/sentences/sellers'
import type {ProjectAbout} from '@/state/assistant/ask/intent'
import {missingAnswer} from '@/state/assistant/conversations/missing'
import {businessIntentOf} from '@/state/business/business-intent/guess'
import {createCore} from './core'
import {type AskEntry, historyOf, newKey} from './entry'
import {lastQuestion} from './next'
import {createPhotoListing} from './photo-listing'
import {entriesOf, setupIdOf} from './restore'
import type {SellerRole} from './seller-role'
import {createSetupTurns} from './setup-turns'

export type {TalkState} from './next'

interface Options {
  /** The choices with which a set-up begins. */
  setupChoices: () => string[]
}

/**
 * The conversation of the Ask screen: one at a time. With another one in its place, whatever the old one
 * still waits for is dropped.
 */
export function createTalk({setupChoices}: Options) {
  const core = createCore()
  const {store, answer, tell, change, keep, isBusy} = core
  let role: SellerRole = null
  const setup = createSetupTurns(core, {setupChoices, hasOne: () => role === 'seller'})
  const listing = createPhotoListing(core)

  const ask = (words: string, before: readonly AskEntry[]) => {
    tell({is: 'answering', key: newKey()})
    void answer.send(words, historyOf(before))
  }

  /** What the app itself offers to ask is answered: only somebody's own first words can be of a shop. */
  const send = (given: string, {fresh = false, isOffered = false} = {}) => {
    if (core.setup() && !fresh) return void setup.sendSetup(given)
    const words = given.trim()
    const isFirst = fresh || !store.get().thread.length
    if (IS_MIRVAK_V1 && role === 'new' && isFirst && !isOffered && speaksOfBusiness(words)) {
      return setup.startSetup(words)
    }
    if (!words || isBusy()) return
    // A new question does not go into a conversation that could not be read.
    if (fresh || store.get().loading) core.begin()
    const before = store.get().thread
    const isSeller = IS_MIRVAK_V1 && role === 'seller'
    tell({
      is: 'asked',
      entry: {key: newKey(), role: 'user', text: words},
      title: conversationTitle(words),
      start: !isSeller && (speaksOfBusiness(words) || businessIntentOf(words)?.kind) ? words : null,
    })
    keep('user', words)
    ask(words, before)
  }

  const land = () => {
    const {state} = answer.store.get()
    const {text: said, cards, error} = state
    const {title, thread, start: asked} = store.get()
    const start = cards.some(({type}) => type === 'start-store') ? null : asked
    if (said || cards.length) {
      const more = {...(cards.length > 0 && {cards}), ...(start && {start})}
      tell({is: 'answered', said: {text: said, ...more}})
      keep('assistant', said, cardsToKeep(cards))
    } else {
      const {text, failed: doors} = missingAnswer(state)
      const words = thread[lastQuestion(thread)]?.text ?? ''
      tell({
        is: 'answered',
        said: {text, doors, ...(error && start && {start})},
        ...(!error && {unkept: {title, role: 'user', text: words}}),
      })
    }
    answer.reset()
  }
  const unlisten = answer.store.subscribe(({state}) => {
    if (state.done) land()
  })

  /**
   * Ends the answer. What was said so far stays. A turn of a set-up is done all the same: one only waits
   * for it no more, and hears of it unless something else was said by then.
   */
  const stop = () => {
    if (store.get().work?.canStop) return change({work: null})
    const text = answer.words.get().trim()
    if (!answer.store.get().streaming) return
    answer.abort()
    answer.reset()
    if (!text) return change({start: null})
    tell({is: 'answered', said: {text}})
    keep('assistant', text)
  }

  /** Asks the last question anew, in the place of the answer that did not come. */
  const again = () => {
    const {thread, photos, turn} = store.get()
    const at = lastQuestion(thread)
    if (at < 0 || isBusy()) return
    tell({is: 'again'})
    if (photos) return void listing.listAgain(photos)
    if (core.setup()) return turn ? void setup.runTurn(turn) : undefined
    core.keepNow()
    ask(thread[at]!.text, thread.slice(0, at))
  }

  const loadChat = async (id: string, title: string, about: ProjectAbout | null = null) => {
    core.begin({title, about, chatId: id, loading: {id, title, about}}, id)
    const mine = core.mine()
    try {
      const messages = await readMessages(id)
      if (!mine()) return
      const sid = setupIdOf(messages)
      if (sid) core.openSetup(sid)
      const thread = entriesOf(messages)
      // A link knows no title.
      const first = thread.find(entry => entry.role === 'user')?.text ?? ''
      change({thread, loading: null, isInSetup: !!sid, title: title || conversationTitle(first)})
    } catch {
      if (!mine()) return
      core.keepAnew()
      tell({is: 'not loaded'})
    }
  }

  return {
    store,
    answer,
    isBusy,
    send,
    stop,
    again,
    startSetup: setup.startSetup,
    /** A business is being set up: what is said answers a question. */
    isSettingUp: () => core.setup() !== undefined,
    sendSetup: setup.sendSetup,
    sendSetupPhotos: setup.sendSetupPhotos,
    photoListing: listing.photoListing,
    loadChat,
    startChat: (about: ProjectAbout | null = null) => core.begin({about}),
    setRole(next: SellerRole) {
      role = next
    },
    /** Sends a choice on to the question that offers it. */
    answerQuestion(label: string) {
      const thread = isBusy() ? undefined : withChoice(store.get().thread, label)
      if (!thread) return
      change({thread})
      send(label)
    },
    /** A further question knows what was done on the cards of the last answer. */
    noteMade(cards: AnswerCard[]) {
      if (cards.length) tell({is: 'made', cards})
    },
    /** The screen goes. */
    end() {
      core.end()
      unlisten()
    },
  }
}

export type Talk = ReturnType<typeof createTalk>
