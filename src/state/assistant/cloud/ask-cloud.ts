/*
 * Turns a question into one wire request and takes the stream where that can carry everything.
 * When the stream gives undefined, or the question needs more, the same wire goes out as a plain
 * request. Errors of the plain request become answers with a reason, which answerState later reads
 * as a limit, as offline or as a plain failure.
 */
import {askAssistant, type PlainAnswer, type WireQuestion} from '@/lib/assistant/api/assistant'
import {readCards, splitMessages} from '@/lib/assistant/cards/read'
import {MAX_ATTACHMENTS} from '@/lib/assistant/limits'
import {aiLimitLine, aiLimitOf} from '@/lib/assistant/used-up'
import {isNetworkError} from '@/lib/errors/kinds'
import {askContextOf} from '@/state/assistant/ask/context-blocks'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {type AssistantAnswer, type AssistantQuestion, noAnswer} from '../engine/question'
import {noteEngine} from '../model/state'
import {forWire, getSurface} from '../surface/surface'
import {deviceTimeZone} from '../tools/clock'
import {askStream} from './ask-stream'

/**
 * With 14 turns behind a question, slice(-10) sends turns 5 to 14; a shorter history goes whole.
 */
const MOST_TURNS = 10
const TABS: Record<string, string> = {'ask-mirvak': 'inbox', 'bar-window': 'storefront'}

/** Has the backend answer. Whatever goes wrong is an answer, too. */
export async function askCloud(
  question: AssistantQuestion,
  words: string,
): Promise<AssistantAnswer> {
  const {onToken, hiddenContext, images = [], document, turnId, model} = question
  const wire: WireQuestion = {
    query: words,
    context: contextOf(question),
    surface: forWire(getSurface()),
    history: (question.history ?? []).slice(-MOST_TURNS).map(({role, text, refs}) => ({
      role,
      text,
      ...(refs?.length && {refs}),
    })),
    ...(model && {model}),
  }
  // The stream takes the wire alone, while hidden context, images and a turn id travel only in
  // `more` below. A limit or a stop also counts as streamed and ends here; only undefined leads to
  // the second request.
  if (onToken && !hiddenContext && !images.length && !document && !turnId) {
    const streamed = await askStream(wire, onToken)
    if (streamed) return streamed
  }
  try {
    const more = {turnId, hiddenContext, images: images.slice(0, MAX_ATTACHMENTS)}
    // An empty reply becomes an answer without words or cards instead of failing when it is taken
    // apart.
    const answer = answerOf((await askAssistant({...wire, ...more})) ?? {})
    if (answer.text) onToken?.(answer.text)
    return answer
  } catch (error) {
    return failureOf(error)
  }
}

function contextOf({source = 'ask-mirvak', lang, mode, document}: AssistantQuestion) {
  const {title, author} = document ?? {}
  const screen = askContextOf()
  return {
    tab: TABS[source] ?? 'dashboard',
    language: lang || resolveAppLanguageCode(),
    source,
    timezone: deviceTimeZone(),
    ...(mode && {mode: mode === 'explain' ? 'thinking' : 'quick'}),
    ...(title && {documentTitle: title}),
    ...(author && {documentAuthor: author}),
    // What the screen in front says of itself.
    ...(screen && {context: screen}),
  }
}

function answerOf({aiText, cards, navigate, usage}: PlainAnswer): AssistantAnswer {
  // Messages are taken out of the cards in either case, but their words serve as the text only
  // when aiText is empty or no string.
  const {text, cards: others} = splitMessages(readCards(cards))
  return {
    text: typeof aiText === 'string' && aiText ? aiText : text,
    cards: others,
    navigate: typeof navigate === 'string' ? navigate : null,
    from: 'cloud',
    reason: 'cloud',
    usage: typeof usage === 'object' ? (usage as AssistantAnswer['usage']) : null,
  }
}

function failureOf(error: unknown): AssistantAnswer {
  const {message, code, status} = error as {message?: string; code?: string; status?: number}
  noteEngine(`cloud failed: ${message}`)
  if (aiLimitOf(error) === 'photo-size') {
    return {...noAnswer('cloud', 'photo-too-large'), text: aiLimitLine('photo-size') ?? ''}
  }
  // The codes come before the status: a 429 with DAILY_LIMIT is 'daily-limit', and only a 429
  // without a known code ends as 'rate-limited'.
  if (code === 'DAILY_LIMIT') return noAnswer('cloud', 'daily-limit')
  if (code === 'AI_BUDGET') return noAnswer('cloud', 'ai-budget')
  if (isNetworkError(error)) return noAnswer('cloud', 'offline')
  return noAnswer('cloud', status === 429 ? 'rate-limited' : 'cloud failed')
}
