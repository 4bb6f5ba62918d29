import type {MessageDescriptor} from '@lingui/core'
import type {ActionSlots, ActionVerb} from '@/lib/actions/action'
import {saidToPage} from '@/lib/actions/said-to-page'
import {parseAction} from '@/lib/assistant/words/parse-action'
import {nameAndMore} from '@/lib/sentences/left'
import type {HapticStyle} from '@/platform/haptics'
import {isRoomBusy, switchRoom} from '@/state/assistant/rooms/rooms'
import {runVornTurn} from '@/state/assistant/rooms/run-turn'
import {isStayAsk, stayPlace} from '@/state/assistant/rooms/stay'
import {startToolSession, storyOfSession} from '@/state/assistant/tool-session'
import {getFood} from '@/state/food/food-page'
import {beginAction} from '@/state/home/explore/begin'
import {shownChat} from '@/state/messages/inbox-island/chat'
import {focusField} from '@/state/messages/inbox-island/field'
import {closeSpineInbox, INBOX} from '@/state/messages/inbox-island/inbox'
import type {StripPick} from '@/state/messages/inbox-island/pick'
import {
  activeSlot,
  caretIn,
  clearSentence,
  fill,
  findSentence,
  firstEmpty,
  getSentence,
  readSentence,
  rememberPlace,
  type SentenceHandover,
  setCaret,
  setHandover,
  setSentence,
  typeInto,
} from '@/state/messages/inbox-island/sentence'
import {islandStage} from '@/state/messages/inbox-island/stage'
import {getInboxIsland, inboxIsland} from '@/state/messages/inbox-island/view-state'
import {workAsked} from '@/state/rides/drive/asked'
import {openDrivePage} from '@/state/rides/drive/open'
import {getLiveJob} from '@/state/rides/live-job'
import {getPageComposer} from '@/state/shell/hub/composer'
import {type HubRoute, hubEntries, pushFreshHubPage} from '@/state/shell/hub/entries'
import {openFromIsland} from '@/state/shell/islands/open-from-island'

interface AskRequest {
  /** What stands in the field, without one. */
  text?: string
  /** Goes along with the question, and never shows. */
  hiddenContext?: string
  images?: string[]
  document?: {title?: string; author?: string}
}

/** What the island lends to those who ask in it. */
interface AskHands {
  haptic: (style: HapticStyle) => void
  expand: () => void
  /** Stands for an answer that failed. */
  failText: string
  translate: (message: MessageDescriptor) => string
  /** The conversation that the question is about, as text. */
  about?: string
}

const HIDDEN = {
  book: 'The person is booking a service near them on Mirvak. Find what fits, one short question at a time, and set the booking up here.',
  other:
    'The person is asking what is worth visiting near them. Answer with real places, closest first.',
}

const SHOP_PAGES: HubRoute['name'][] = [
  ...(['orders', 'bookings', 'team', 'products', 'services', 'store'] as const),
  ...(['delivery', 'hours'] as const),
]

const given = <T>(value: T) => ({value, weak: false})

const emptyField = () => {
  clearSentence()
  islandStage.set(null)
  inboxIsland.setQuery('')
}

/** Where the words of the island's field go. */
export function createRouter({haptic, expand, failText, translate, about}: AskHands) {
  function begin(verb: ActionVerb, slots: ActionSlots) {
    closeSpineInbox()
    beginAction(verb, slots)
  }

  function askMirvak(request: AskRequest = {}) {
    const text = (request.text ?? getInboxIsland().query).trim()
    if (!text || isRoomBusy('ask')) return
    const work = workAsked(text)
    if (work === 'courier') {
      emptyField()
      return openFromIsland(INBOX, 'Courier')
    }
    if (work) {
      haptic('Light')
      emptyField()
      return openDrivePage()
    }
    if (beginAction.isFilled() && isStayAsk(text)) {
      haptic('Light')
      emptyField()
      const name = stayPlace(text)
      return begin('stay', {
        ...(name && {where: given({name, said: name})}),
        ...parseAction('stay', text, {}),
      })
    }
    const {hiddenContext, images, document} = request
    const page = hubEntries().at(-1)?.route
    const chat = shownChat.get()
    const isOfPage = (!chat || chat.isSmall) && !hiddenContext && !images?.length && !document
    // Whoever has chosen a kitchen, or waits for a meal, speaks of that.
    const isHungry = page?.name === 'eat' && getFood().step.name === 'places'
    const verb = page?.name === 'ride' || isHungry ? page.name : undefined
    const isFree = isOfPage && beginAction.isFilled() && !getLiveJob()
    const slots = verb && isFree && saidToPage(verb, text)
    if (slots) {
      haptic('Light')
      emptyField()
      return begin(verb, slots)
    }
    haptic('Medium')
    if (!shownChat.get()) {
      switchRoom('ask', {messages: [], conversation: null})
      shownChat.set({id: null, title: null})
      expand()
    }
    shownChat.set(chat => chat && {...chat, isSmall: false})
    emptyField()
    const story = storyOfSession(page && 'session' in page ? page.session : undefined)
    void runVornTurn({
      room: 'ask',
      text,
      intent: 'general',
      failText,
      images,
      document,
      hiddenContext: [hiddenContext, story, about].filter(Boolean).join('\n\n') || undefined,
    })
  }

  function carryOut(): boolean {
    const sentence = getSentence()
    const handover = sentence?.text && readSentence(sentence)
    if (!handover) return false
    const {action, said} = handover
    const verb = action === 'ride' || action === 'eat' || action === 'stay' ? action : undefined
    if (verb && !beginAction.isFilled()) return false
    // The assistant is busy: the sentence stays.
    if (!verb && isRoomBusy('ask')) return true
    haptic('Medium')
    setHandover(handover)
    emptyField()
    if (verb) begin(verb, slotsOf(verb, handover))
    else askMirvak({text: said, hiddenContext: action === 'book' ? HIDDEN.book : HIDDEN.other})
    return true
  }

  /** The field's own send. */
  function askHere() {
    const composer = getPageComposer()
    if (!getSentence() && !composer) {
      const written = findSentence(getInboxIsland().query, translate)
      if (written) setSentence(written)
    }
    if (carryOut()) return
    if (composer) {
      const text = getInboxIsland().query.trim()
      if (!text) return
      haptic('Light')
      emptyField()
      return composer.onSend(text)
    }
    const page = hubEntries().at(-1)?.route.name
    if (!shownChat.get() && page && SHOP_PAGES.includes(page)) {
      return askMirvak({
        hiddenContext: `The seller is on the "${page}" page of their shop in Mirvak's island, and asks about it.`,
      })
    }
    askMirvak()
  }

  function fillSlot(pick: StripPick) {
    const sentence = getSentence()
    const at = activeSlot()
    if (!sentence || at < 0) return
    haptic('Light')
    if (pick.opens === 'map') {
      return pushFreshHubPage({name: 'ride', session: startToolSession('ride')})
    }
    if (pick.value) rememberPlace(pick.value)
    const [, more] = nameAndMore(sentence.slots[at]!.words, sentence.action === 'stay')
    const {sentence: filled} = fill(sentence, at, (pick.words ?? pick.label).trim(), pick.value)
    // When it is to be stays said.
    const caretAt = caretIn(filled, at)[0]
    const text = filled.text.slice(0, caretAt) + more + filled.text.slice(caretAt)
    const next = (more && typeInto(filled, text, caretAt + more.length)) || filled
    setSentence(next)
    inboxIsland.setQuery(next.text)
    const caret = caretIn(next, firstEmpty(next))
    setCaret(caret[0])
    focusField(caret)
  }

  return {askMirvak, askHere, carryOut, fillSlot}
}

function slotsOf(
  verb: 'ride' | 'eat' | 'stay',
  {rest, places, things}: SentenceHandover,
): ActionSlots {
  const names = verb === 'eat' ? things : places.map(({text}) => text)
  const parsed = parseAction(verb, rest, {names: names.join(', ')}) ?? {}
  const [what] = things
  if (verb === 'eat') return {...(what && {what: given(what)}), ...parsed}
  // Who only said from where they ride is asked where to.
  const isOpen = verb === 'ride' && !places[1]?.text
  const name = isOpen ? undefined : places[0]?.text
  return {
    ...(isOpen && {where: undefined}),
    ...(name && {where: given({name, said: name})}),
    ...parsed,
  }
}
