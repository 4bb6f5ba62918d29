import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {IS_MIRVAK_V1} from '@/env/scope'
import {conversationTitle, readMessages} from '@/lib/assistant/api/conversations'
import type {SetupPhoto, SetupStep} from '@/lib/assistant/api/setup'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {withChoice} from '@/lib/assistant/cards/questions'
import {cardsToKeep} from '@/lib/assistant/cards/read'
import {addConversationToProject} from '@/lib/business/api/projects'
import {getAskComposer, setAskDraft} from '@/state/assistant/ask/composer'
import type {ProjectAbout} from '@/state/assistant/ask/intent'
import {ensureCloudConsent, hasCloudConsent} from '@/state/assistant/consent'
import {createAnswer} from '@/state/assistant/conversations/answer'
import {type KeptConversation, keptConversation} from '@/state/assistant/conversations/keep'
import {missingAnswer} from '@/state/assistant/conversations/missing'
import {draftListingFromPhotos} from '@/state/assistant/list-it'
import {businessIntentOf} from '@/state/business/business-intent/guess'
import {RQKEY_PROJECTS} from '@/state/business/queries/keys'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {queryClient} from '@/state/queries/client'
import * as Toast from '@/state/shell/toasts'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {type AskEntry, historyOf, newKey} from './entry'
import {photoAnswerOf, withAddresses} from './listing'
import {photoForAssistant} from './photos'
import {entriesOf, setupIdOf} from './restore'
import type {SellerRole} from './seller-role'
import {createSetupSession, newTurn, type SetupSession, type SetupTurn} from './setup'

/** A photo that the user has chosen. */
interface Chosen {
  uri: string
  width?: number
}

interface Loading {
  id: string
  title: string
  about: ProjectAbout | null
  hasFailed?: boolean
}

export interface TalkState {
  thread: AskEntry[]
  /** Empty as long as nothing was said. */
  title: string
  about: ProjectAbout | null
  /** Of the conversation that the backend keeps. */
  chatId: string | null
  /** The kept conversation that is on its way. */
  loading: Loading | null
  /** What is worked on beside an answer: the steps of a set-up, or a listing from photos. */
  work: {steps: SetupStep[]; canStop?: boolean} | null
  /** A business is being set up: what is typed belongs to that. */
  isInSetup: boolean
  /** Of the row in which an answer comes in, and in which it stays. */
  answerKey: string
  /** Rises with every new conversation. */
  number: number
}

const NOTHING: TalkState = {
  thread: [],
  title: '',
  about: null,
  chatId: null,
  loading: null,
  work: null,
  isInSetup: false,
  answerKey: '',
  number: 0,
}

const WRITTEN_LANGUAGES = ['fr', 'ar']

interface Options {
  /** The choices with which a set-up begins. */
  setupChoices: () => string[]
}

/**
 * The conversation of the Ask screen: one at a time. With another one in its place, whatever the old one
 * still waits for is dropped.
 */
export function createTalk({setupChoices}: Options) {
  const store = createStore(NOTHING)
  const answer = createAnswer()
  const latest = createLatest()
  const turns = createLatest()
  let isCurrent = latest.start()
  let kept: KeptConversation = keptFor()
  let setup: SetupSession | undefined
  let lastTurn: SetupTurn | undefined
  let role: SellerRole = null
  let startWords: string | null = null
  /** What can only be kept once the user has allowed the cloud. */
  let toKeep: (() => void) | undefined
  /** Has the last photos looked at once more. */
  let photosAgain: (() => void) | undefined

  const change = (next: Partial<TalkState>) => store.set(now => ({...now, ...next}))
  const add = (entry: Omit<AskEntry, 'key'> & {key?: string}) =>
    store.set(now => ({...now, thread: [...now.thread, {key: newKey(), ...entry}]}))
  const addAnswer = (said: Omit<AskEntry, 'key' | 'role'>) =>
    add({key: store.get().answerKey, role: 'assistant', ...said})
  const isBusy = () => {
    const {work, loading} = store.get()
    return answer.store.get().streaming || !!work || (!!loading && !loading.hasFailed)
  }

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

  /** Whatever was there makes room for another conversation. */
  const begin = (next: Partial<TalkState> = {}, id?: string) => {
    answer.abort()
    answer.reset()
    setup?.close()
    setup = undefined
    startWords = null
    toKeep = undefined
    photosAgain = undefined
    isCurrent = latest.start()
    kept = keptFor(id, next.about)
    store.set(({number}) => ({...NOTHING, number: number + 1, ...next}))
  }

  const keepNow = () => {
    toKeep?.()
    toKeep = undefined
  }

  const ask = (words: string, before: readonly AskEntry[]) => {
    change({answerKey: newKey()})
    void answer.send(words, historyOf(before))
  }

  /** What the app itself offers to ask is answered: only somebody's own first words can be of a shop. */
  const send = (given: string, {fresh = false, isOffered = false} = {}) => {
    if (setup && !fresh) return void sendSetup(given)
    const words = given.trim()
    const {thread} = store.get()
    const isFirst = fresh || !thread.length
    if (IS_MIRVAK_V1 && role === 'new' && words && isFirst && !isOffered) return startSetup(words)
    if (!words || isBusy()) return
    // A new question does not go into a conversation that could not be read.
    if (fresh || store.get().loading) begin()
    const before = store.get().thread
    if (!store.get().title) change({title: conversationTitle(words)})
    add({role: 'user', text: words})
    toKeep = undefined
    photosAgain = undefined
    void kept.keep(store.get().title, 'user', words)
    const isSeller = IS_MIRVAK_V1 && role === 'seller'
    startWords = !isSeller && businessIntentOf(words) ? words : null
    ask(words, before)
  }

  const land = () => {
    const {state} = answer.store.get()
    const {text: said, cards, error} = state
    const start = cards.some(({type}) => type === 'start-store') ? null : startWords
    startWords = null
    if (said || cards.length) {
      const more = {...(cards.length > 0 && {cards}), ...(start && {start})}
      addAnswer({text: said, ...more})
      void kept.keep(store.get().title, 'assistant', said, cardsToKeep(cards))
    } else {
      const {text, failed: doors} = missingAnswer(state)
      if (!error) {
        const {title, thread} = store.get()
        const asked = thread.findLast(entry => entry.role === 'user')
        toKeep = () => void kept.keep(title, 'user', asked?.text ?? '')
      }
      addAnswer({text, doors, ...(error && start && {start})})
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
    startWords = null
    if (!text) return
    addAnswer({text})
    void kept.keep(store.get().title, 'assistant', text)
  }

  /** Asks the last question anew, in the place of the answer that did not come. */
  const again = () => {
    const {thread} = store.get()
    const at = thread.findLastIndex(entry => entry.role === 'user')
    if (at < 0 || isBusy()) return
    change({thread: thread.slice(0, at + 1)})
    if (photosAgain) photosAgain()
    else if (setup && lastTurn) void runTurn(lastTurn)
    else if (!setup) {
      keepNow()
      ask(thread[at]!.text, thread.slice(0, at))
    }
  }

  const startSetup = (seed?: string | null) => {
    const hasOne = role === 'seller'
    const title = hasOne ? i18n._(msg`Another business`) : i18n._(msg`Your new shop`)
    begin({title, isInSetup: true})
    const text = hasOne
      ? i18n._(
          msg`Let’s start another business. The one you have stays as it is. What is the new one about?`,
        )
      : i18n._(msg`Let’s open your shop. What do you make or do?`)
    const mine = isCurrent
    const own = kept
    setup = createSetupSession(undefined, sid => {
      if (!mine()) return
      // By this card the conversation finds its set-up again.
      toKeep = () => void own.keep(title, 'assistant', text, [{type: 'setup', sid}])
      if (hasCloudConsent()) keepNow()
    })
    // A first word that waits for the way there would look like one that was not heard.
    setup.open().catch(() => {})
    const ask = {question: '', choices: setupChoices()}
    add({role: 'assistant', text, setup: {steps: [], ask, failed: null}})
    if (seed?.trim()) void sendSetup(seed)
  }

  /** One turn of the set-up. Words that may not go out stand in the field again. */
  const sendSetup = async (given: string, photos: SetupPhoto[] = [], images?: string[]) => {
    const words = given.trim()
    if ((!words && !photos.length) || isBusy()) return
    const mine = isCurrent
    change({work: {steps: []}})
    const isAllowed = await ensureCloudConsent()
    if (!mine()) return
    if (!isAllowed) {
      change({work: null})
      if (words && !getAskComposer().draft) setAskDraft(words)
      return
    }
    const text = words || photosLine(photos.length)
    add({role: 'user', text, ...(images && {images})})
    // The first words that are kept stand behind the opening ones.
    await setup?.open().catch(() => {})
    if (!mine()) return
    keepNow()
    void kept.keep(store.get().title, 'user', text)
    lastTurn = newTurn(words, photos)
    await runTurn(lastTurn)
  }

  const runTurn = async (turn: SetupTurn) => {
    const isWanted = turns.start()
    const mine = isCurrent
    change({work: {steps: [], canStop: true}, answerKey: newKey()})
    const reply = await setup?.send(turn, steps => {
      if (mine() && isWanted() && store.get().work) change({work: {steps, canStop: true}})
    })
    if (!mine() || !isWanted()) return
    if (reply) {
      const {steps, ask, failed} = reply
      const text = [reply.text, ask?.question].filter(Boolean).join('\n\n')
      const doors = failed === 'failed' ? 'again' : undefined
      addAnswer({text, setup: {steps, ask, failed}, doors})
      if (text) void kept.keep(store.get().title, 'assistant', text)
      if (steps.length) void refresh(queryClient, [KEYS.storeProfile, KEYS.sellerProducts])
    }
    change({work: null})
  }

  const prepared = async (chosen: readonly Chosen[]) => {
    const photos = await Promise.all(chosen.map(photoForAssistant))
    return photos.filter(photo => photo !== undefined)
  }
  const tellPhotos = () =>
    Toast.show(i18n._(msg`The photos could not be prepared.`), {type: 'error'})

  const sendSetupPhotos = async (chosen: readonly Chosen[]) => {
    if (!chosen.length || isBusy()) return
    const mine = isCurrent
    change({work: {steps: []}})
    const photos = await prepared(chosen).catch(() => [])
    if (!mine()) return
    change({work: null})
    if (!photos.length) return void tellPhotos()
    await sendSetup(
      '',
      photos,
      chosen.map(({uri}) => uri),
    )
  }

  /** Has a listing written from photos. `pick` gives none when the user changes their mind. */
  const photoListing = async (title: string, pick: () => Promise<readonly Chosen[]>) => {
    if (isBusy()) return
    const mine = isCurrent
    await listFrom(async () => {
      const chosen = await pick()
      if (!chosen.length || !mine()) return []
      const text = photosLine(chosen.length)
      if (!store.get().title) change({title})
      add({role: 'user', text, images: chosen.map(({uri}) => uri)})
      void kept.keep(store.get().title || title, 'user', text)
      return chosen
    })
  }

  /** `choose` shows the photos in the conversation, unless they stand there already. */
  const listFrom = async (choose: () => Promise<readonly Chosen[]>) => {
    const mine = isCurrent
    const language = resolveAppLanguageCode()
    let chosen: readonly Chosen[] = []
    change({work: {steps: []}})
    try {
      const result = await draftListingFromPhotos({
        language: WRITTEN_LANGUAGES.includes(language) ? language : 'en',
        async prepare() {
          chosen = await choose()
          return prepared(chosen)
        },
      })
      const said = chosen.length > 0 && mine() && photoAnswerOf(i18n, withAddresses(result))
      if (!said) return
      const {text, listing} = said
      const canRetry = !result.ok && result.reason === 'failed'
      photosAgain = canRetry ? () => void listFrom(async () => chosen) : undefined
      const doors = canRetry ? ('again' as const) : ('later' as const)
      add({role: 'assistant', text, ...(listing ? {listing} : {doors})})
      if (listing) void kept.keep(store.get().title, 'assistant', text)
    } catch {
      if (mine()) tellPhotos()
    } finally {
      if (mine()) change({work: null})
    }
  }

  const loadChat = async (id: string, title: string, about: ProjectAbout | null = null) => {
    const asked = {id, title, about}
    begin({title, about, chatId: id, loading: asked}, id)
    const mine = isCurrent
    try {
      const messages = await readMessages(id)
      if (!mine()) return
      const sid = setupIdOf(messages)
      if (sid) setup = createSetupSession(sid)
      const thread = entriesOf(messages)
      // A link knows no title.
      const first = thread.find(({role}) => role === 'user')?.text ?? ''
      change({
        thread,
        loading: null,
        isInSetup: !!setup,
        title: title || conversationTitle(first),
      })
    } catch {
      if (!mine()) return
      // What is asked next begins a conversation of its own.
      kept = keptFor()
      change({chatId: null, loading: {...asked, hasFailed: true}})
    }
  }

  return {
    store,
    answer,
    isBusy,
    send,
    stop,
    again,
    startSetup,
    sendSetup,
    sendSetupPhotos,
    photoListing,
    loadChat,
    startChat: (about: ProjectAbout | null = null) => begin({about}),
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
    noteMade(made: AnswerCard[]) {
      const {thread} = store.get()
      const at = thread.findLastIndex(entry => entry.role === 'assistant')
      if (at < 0 || !made.length) return
      const entry = {...thread[at]!, made: [...(thread[at]!.made ?? []), ...made]}
      change({thread: thread.with(at, entry)})
    },
    /** The screen goes. */
    end() {
      latest.cancel()
      answer.abort()
      unlisten()
    },
  }
}

export type Talk = ReturnType<typeof createTalk>

const photosLine = (count: number) =>
  i18n._(msg`${plural(count, {one: 'A photo', other: '# photos'})}`)
