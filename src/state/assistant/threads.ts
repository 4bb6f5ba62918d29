import type {PostView} from '@/atproto/lexicon/feed'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {withChoice} from '@/lib/assistant/cards/questions'
import {getSpineSearch, onSpineSearch, type SpineSearch, setSpineSearch} from '../search/search'
import {navigationRef} from '../shell/navigation/ref'
import type {AnyState} from '../shell/routes/state'
import {screenInFront} from './ask/context-blocks'

/** The clip that was watched when somebody asked. */
export interface AskOrigin {
  kind: 'clip'
  post: PostView
  thumbUri: string
}

export type AskBlock = {id: string} & (
  | {type: 'words'; text: string; mine: true}
  | {
      type: 'words'
      text: string
      mine: false
      thinking: boolean
      cards?: readonly AnswerCard[]
      /** The text only says that there is no answer. */
      failed?: boolean
    }
  | {type: 'people'; query: string}
  | {type: 'tool'; name: string}
  | {type: 'media'}
  /** The posts for the words of its question. */
  | {type: 'grid'; query: string}
)

/** A question with all that came with it. */
export interface AskStep {
  id: string
  words: string
  blocks: readonly AskBlock[]
}

interface Ask {
  /** The key of the screen over which it opened. */
  screen: string | undefined
  steps: readonly AskStep[]
  origin?: AskOrigin
  /** What was typed when its screen was left. */
  draft: string
}

/** Each screen can have its own. Only the one of the screen in front is open. */
interface Asks {
  front: string | undefined
  all: readonly Ask[]
  /** The answer that is being made. There is one at a time. */
  underway: string
}

const store = createStore<Asks>({front: undefined, all: [], underway: ''})
const NO_STEPS: readonly AskStep[] = []
const AT_REST = {
  open: false,
  focused: false,
  query: '',
  submitted: '',
} satisfies Partial<SpineSearch>

const inFront = ({front, all}: Asks) => all.find(({screen}) => screen === front)
const stepsOf = (asks: Asks) => inFront(asks)?.steps ?? NO_STEPS
const holds = ({blocks}: AskStep, block: string) => blocks.some(({id}) => id === block)
const isAnswering = (asks: Asks) => stepsOf(asks).some(step => holds(step, asks.underway))

export function getAsk() {
  const ask = inFront(store.get())
  const steps = ask?.steps ?? NO_STEPS
  return {
    open: ask !== undefined,
    thread: steps.flatMap(({blocks}) => blocks),
    depth: Math.max(1, steps.length),
  }
}

export const useAskOpen = () => store.useValue(asks => inFront(asks) !== undefined)
export const useAskSteps = () => store.useValue(stepsOf)
/** Tells the threads of different screens apart. */
export const useAskThreadId = () => store.useValue(asks => stepsOf(asks)[0]?.id)
/** A fresh ask has no thread yet: then the typed words can still become something else. */
export const useHasAskThread = () => useAskThreadId() !== undefined
/** The open ask waits for an answer. Until it is there, nothing more can be asked. */
export const isAskAnswering = () => isAnswering(store.get())
export const useIsAskAnswering = () => store.useValue(isAnswering)
export const askOrigin = () => inFront(store.get())?.origin

/** Opens a fresh ask over the screen in front, with the bar's field for it. */
export function openAsk(origin?: AskOrigin) {
  const front = screenInFront()
  setSpineSearch({...AT_REST, open: true, inline: true})
  drop(({screen}) => screen === front)
  const ask = {screen: front, steps: NO_STEPS, origin, draft: ''}
  store.set(asks => ({...asks, front, all: [...asks.all, ask]}))
}

let made = 0
const newId = () => `ask-${++made}`

const changeFront = (change: (ask: Ask) => Ask) =>
  store.set(asks => {
    const ask = inFront(asks)
    return ask ? {...asks, all: asks.all.map(one => (one === ask ? change(ask) : one))} : asks
  })

const isFailed = (step: AskStep | undefined) =>
  step?.blocks.some(block => block.type === 'words' && !block.mine && block.failed) === true

/**
 * Adds the words, an answer to come, and the people and posts for the words. Blank words are refused,
 * and so is everything while no ask is open. Asked again, a failed question keeps its place.
 */
export function askThought(words: string): {answer?: string} {
  const text = words.trim()
  if (!text || !inFront(store.get())) return {}
  const answer = newId()
  changeFront(ask => {
    const last = ask.steps.at(-1)
    const again = isFailed(last) && last?.words === text ? last : undefined
    const id = again?.id ?? newId()
    const step: AskStep = {
      id,
      words: text,
      blocks: [
        {id: `${id}-words`, type: 'words', text, mine: true},
        {id: answer, type: 'words', text: '', mine: false, thinking: true},
        {id: `${id}-people`, type: 'people', query: text},
        {id: `${id}-grid`, type: 'grid', query: text},
      ],
    }
    return {...ask, steps: [...ask.steps.slice(0, again ? -1 : undefined), step]}
  })
  store.set(asks => ({...asks, underway: answer}))
  return {answer}
}

interface Whole {
  cards?: readonly AnswerCard[]
  /** The text only says that there is no answer. */
  failed?: boolean
}

const forget = (answer: string) =>
  store.set(asks => (asks.underway === answer ? {...asks, underway: ''} : asks))

/** Notes a choice on the question of the open ask that offers it, unless an answer comes. Whether it did. */
export function chooseInAsk(label: string): boolean {
  const asks = store.get()
  const answers = stepsOf(asks).flatMap(({blocks}) =>
    blocks.flatMap(block =>
      block.type === 'words' && !block.mine ? {id: block.id, cards: [...(block.cards ?? [])]} : [],
    ),
  )
  const answered = isAnswering(asks) ? undefined : withChoice(answers, label)
  if (!answered) return false
  const cardsOf = new Map(answered.map(({id, cards}) => [id, cards]))
  const noted = (block: AskBlock): AskBlock =>
    block.type === 'words' && !block.mine ? {...block, cards: cardsOf.get(block.id)} : block
  changeFront(ask => ({
    ...ask,
    steps: ask.steps.map(step => ({...step, blocks: step.blocks.map(noted)})),
  }))
  return true
}

/**
 * Sets the text of an answer, whichever ask holds it. With `whole` nothing more comes: if there is
 * nothing by then, its place goes.
 */
export function answerThought(answer: string, text: string, whole?: Whole) {
  const {cards = [], failed = false} = whole ?? {}
  if (whole) forget(answer)
  const isNothing = whole !== undefined && !text.trim() && !cards.length
  const thinking = !whole && !text
  const next: AskBlock = {id: answer, type: 'words', mine: false, thinking, text, cards, failed}
  const answered = (step: AskStep): AskStep => ({
    ...step,
    blocks: step.blocks.flatMap(block => {
      if (block.id !== answer) return [block]
      return isNothing ? [] : [next]
    }),
  })
  store.set(asks => {
    const held = asks.all.find(({steps}) => steps.some(step => holds(step, answer)))
    if (!held) return asks
    const steps = held.steps.map(step => (holds(step, answer) ? answered(step) : step))
    return {...asks, all: asks.all.map(ask => (ask === held ? {...ask, steps} : ask))}
  })
}

/** One step back: the last question goes with all that came with it, and with the first one the ask. */
export function backAsk(): 'closed' | 'open' {
  const ask = inFront(store.get())
  if (!ask) return 'closed'
  const last = ask.steps.at(-1)
  if (last && holds(last, store.get().underway)) endAnswer()
  if (ask.steps.length > 1) {
    changeFront(now => ({...now, steps: now.steps.slice(0, -1)}))
    return 'open'
  }
  drop(one => one.screen === ask.screen)
  return 'closed'
}

const ends = new Set<() => void>()

/** Hears when nobody waits for the answer any more that is being made. Returns what ends that. */
export function onAnswerEnd(listener: () => void) {
  ends.add(listener)
  return () => void ends.delete(listener)
}

/** Nobody waits any more for the answer that is being made. What there is of it stays. */
export function endAnswer() {
  const {underway: answer} = store.get()
  if (!answer) return
  forget(answer)
  for (const end of [...ends]) end()
  const block = store
    .get()
    .all.flatMap(({steps}) => steps.flatMap(({blocks}) => blocks))
    .find(({id}) => id === answer)
  if (block?.type === 'words') answerThought(answer, block.text, {})
}

/** Asks go, and with them the answer that one of them waits for. */
function drop(goes: (ask: Ask) => boolean) {
  const gone = store.get().all.filter(goes)
  if (!gone.length) return
  const {underway} = store.get()
  if (gone.some(({steps}) => steps.some(step => holds(step, underway)))) endAnswer()
  store.set(asks => ({...asks, all: asks.all.filter(ask => !goes(ask))}))
}

// Before its first question an ask is no more than the bar's open field.
onSpineSearch(({open}) => {
  const {front} = store.get()
  if (!open) drop(({screen, steps}) => screen === front && !steps.length)
})

/** Whoever goes to a `screen` by its seat, and not back, wants the page, and no open field over it. */
export const closeAskField = (screen: string | undefined) =>
  drop(one => one.screen === screen && !one.steps.length)

registerAccountReset('spine ask', () => drop(() => true))

const keysOf = ({routes}: AnyState): unknown[] =>
  routes.flatMap(({key, state}) => [key, ...(state ? keysOf(state) : [])])

/** Another screen came in front: the bar is at rest there, or has what was typed when it was left. */
function follow() {
  const before = store.get()
  if (!before.all.length) return
  const front = screenInFront()
  if (front !== before.front) {
    const left = inFront(before)
    const draft = getSpineSearch().query
    const all = before.all.map(ask => (ask === left ? {...ask, draft} : ask))
    const now = {...before, front, all}
    const found = inFront(now)
    store.set(now)
    if (left) setSpineSearch(AT_REST)
    if (found) {
      const words = {query: found.draft, focused: !found.steps.length}
      setSpineSearch({...AT_REST, open: true, inline: true, ...words})
    }
  }
  const state: AnyState | undefined = navigationRef.getRootState()
  const keys = new Set(state && keysOf(state))
  drop(({screen}) => !keys.has(screen))
}

/** An ask stays with its screen. Returns what ends that. */
export const followScreens = () => navigationRef.addListener('state', follow)
