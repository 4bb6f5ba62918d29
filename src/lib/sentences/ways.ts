import {hearTime} from './hear'
import {isFree, type Sentence} from './sentence'
import {towns} from './towns'
import {oneOf} from './words'

/** From where somebody rides, and where to. */
export interface Way {
  from?: string
  to?: string
}

const toWords = oneOf(
  'to|towards|toward|into|vers|pour|a|au|aux|jusqu a|jusqu au|destination|الي|ل|اتجاه|باتجاه|l|tal|n7iyt',
)
const fromWords = oneOf('from|de|du|d|depuis|من|mn|men')
/** They begin or end what is said, and belong to no place. */
const others = oneOf(
  'please|pls|svp|stp|merci|thanks|thank you|s il vous plait|s il te plait|عافاك|شكرا|من فضلك|لو سمحت|3afak|and|et|with|avec|for|مع|m3a|at|on|around|near me',
)

const notTo = oneOf('له|لها|لنا|لك|لكم|لهم|ليل|ليله|لان|لو|لا|لم|لن|ليس|ليا|ليك|لي|لكن|ليوم|لازم')

/** What is to be done comes before the place: "to go to the station". */
const verbs = oneOf(
  'go|get|take|be|take me|ride|aller|me rendre|order|book|have|find|commander|prendre',
)

/** Where a ride begins and where it ends, by what is left once the hour is taken out. */
export function wayIn(sentence: Sentence): Way {
  const {text, words} = sentence
  const way: Way = {}
  for (let at = 0; at < words.length; at++) {
    if (!isFree(sentence, at)) continue
    const {text: word, from: start} = words[at]!
    // Without its accent "à" is an English article, too.
    const isArticle = word === 'a' && text[start]!.toLowerCase() === 'a' && !towns(words, at + 1)
    const onto = word.length > 2 && word >= '\u0600' && word.startsWith('ل') && !notTo(words, at)
    const [to, from] = [isArticle ? undefined : toWords(words, at), fromWords(words, at)]
    const lead = to?.pre === '' ? to : from?.pre === '' ? from : undefined
    const first = lead?.next ?? (onto && at > 0 ? at : words.length)
    if (
      first >= words.length ||
      !isFree(sentence, first) ||
      words[first]!.isMark ||
      verbs(words, first)
    )
      continue
    let end = first
    const isEnd = (index: number) =>
      (words[index]!.isMark && words[index]!.text !== '-') ||
      (index > first && (isTo(sentence, index) || others(words, index) !== undefined))
    while (end < words.length && isFree(sentence, end) && !isEnd(end)) end++
    if (end === first) continue
    const name = text.slice(words[first]!.from, words[end - 1]!.to)
    const key = lead && lead === from ? 'from' : 'to'
    way[key] ??= lead ? name : name.replace(/^لل/, 'ال').replace(/^ل(?!ا?ل)/, '')
    at = end - 1
  }
  // "Take me home".
  const home = words.findIndex((word, at) => word.text === 'home' && isFree(sentence, at))
  if (!way.to && home > 0 && !way.from?.includes('home')) way.to = 'home'
  return way
}

/** Another place begins: "from home to the station", "من البيت إلى المحطة". */
function isTo({text, words}: Sentence, at: number) {
  const to = toWords(words, at)
  const isArticle =
    words[at]!.text === 'a' && text[words[at]!.from]!.toLowerCase() === 'a' && !towns(words, at + 1)
  const from = fromWords(words, at)
  // "La gare de Rabat" is one place.
  const isFrom = from?.pre === '' && !/^d[eu]$/.test(words[at]!.text)
  return (to?.pre === '' && !isArticle) || isFrom || /^لل/.test(words[at]!.text)
}

/** What a sentence says of a ride: its way and its hour. */
export function hearRide(text: string, now: Date) {
  const heard = hearTime(text, now)
  return {...heard, way: wayIn(heard.sentence)}
}
