import {hasArabic} from '@/lib/strings/arabic-script'
import {plainText} from '@/lib/strings/plain'

/** What a newsroom wrote. */
interface Report {
  uri: string
  did: string
  headline: string
  link?: string
  /** An instant. */
  at: string
}

/** One event, as one or several newsrooms tell of it. */
export interface Story<Item extends Report> {
  key: string
  /** The newest. */
  lead: Item
  /** The newest first. */
  items: Item[]
  outlets: number
  at: string
}

const TRACKING = /^(utm_.+|fbclid|gclid|mc_[ce]id)$/i

/** The same for every address that leads to one article; none for what is no address. */
export function linkKey(link: string | undefined): string | undefined {
  if (!link || !URL.canParse(link)) return
  const {hostname, pathname, searchParams} = new URL(link)
  const query = [...searchParams]
    .filter(([name]) => !TRACKING.test(name))
    .map(pair => pair.join('='))
    .toSorted()
    .join('&')
  return `${hostname.replace(/^www\./, '')}${pathname.replace(/\/$/, '')}?${query}`
}

/** The Arabic article, with what is written in one with it: "بالرباط" is "الرباط". */
const ARTICLE = /^(?:[وفبك]?ال|لل)(?=\p{L}{3})/u

const rootOf = (word: string) => word.replace(ARTICLE, '')

/** So common that they tell nothing of what a headline is about. */
const COMMON = new Set(
  [
    'about after again against also been before being between could during first from have here into just last',
    'like made make more most much near never next only other over said says should since some still such than',
    'that their them then there these they this those through time today under until very want week were what',
    'when where which while will with without would year years your',
    'apres aussi autre autres avant avec avoir bien cette ceux chez comme contre dans depuis deux deja dont elle',
    'elles encore entre etre faire fait font jour leur leurs mais meme moins nous notre nouveau nouvelle parce',
    'pendant plus pour pourquoi quand quel quelle sans selon sera sont sous soir tous tout toute toutes tres vers',
    'votre vous',
    'التي الذي الذين الى إلى أمام أنه أول أيام اليوم بعد بين تحت ثلاث جديد جديدة حتى حول خلال دون ذلك سنة ضد على',
    'عام عبر عند عندما غير فوق قبل كان كانت كما كيف لكن مثل مرة مرتين منذ هذا هذه هنا هناك يوم',
  ]
    .join(' ')
    .split(' ')
    .map(word => rootOf(plainText(word))),
)

const SHORTEST = 4
const SHORTEST_ARABIC = 3

/** The words by which a headline is known again. */
export const headlineWords = (headline: string): Set<string> =>
  new Set(
    plainText(headline)
      .split(/[^\p{L}\p{N}]+/u)
      .map(rootOf)
      .filter(word => word.length >= (hasArabic(word) ? SHORTEST_ARABIC : SHORTEST))
      // A year stands in many headlines.
      .filter(word => /\p{L}/u.test(word) && !COMMON.has(word)),
  )

interface Draft<Item> {
  items: Item[]
  words: Set<string>
  links: Set<string>
}

const BY_LINK = 2

/** How much a report has to do with a story: 0 for nothing. */
function scoreOf(words: Set<string>, link: string | undefined, story: Draft<unknown>): number {
  if (link && story.links.has(link)) return BY_LINK
  const shared = [...words].filter(word => story.words.has(word)).length
  const ratio = shared / Math.max(1, Math.min(words.size, story.words.size))
  return shared >= 3 || (shared >= 2 && ratio >= 0.5) ? ratio : 0
}

const instantOf = ({at}: Report) => Date.parse(at) || 0

/** Joins what several newsrooms tell of one event. The story with the newest report comes first. */
export function storiesOf<Item extends Report>(reports: readonly Item[]): Story<Item>[] {
  const stories: Draft<Item>[] = []
  for (const item of reports.toSorted((a, b) => instantOf(b) - instantOf(a))) {
    const words = headlineWords(item.headline)
    const link = linkKey(item.link)
    let best: Draft<Item> = {items: [], words: new Set(), links: new Set()}
    let highest = 0
    for (const story of stories) {
      const score = scoreOf(words, link, story)
      if (score > highest) [best, highest] = [story, score]
    }
    if (!highest) stories.push(best)
    best.items.push(item)
    for (const word of words) best.words.add(word)
    if (link) best.links.add(link)
  }
  return stories.map(({items}) => {
    const lead = items[0]!
    return {key: lead.uri, lead, items, outlets: outletsOf(items), at: lead.at}
  })
}

export const outletsOf = (items: readonly Report[]) => new Set(items.map(({did}) => did)).size

const BRIEF = 5

/** What most newsrooms tell of, and of that the newest. */
export const briefOf = <Item extends Report>(stories: readonly Story<Item>[]): Story<Item>[] =>
  stories
    .toSorted((a, b) => b.outlets - a.outlets || instantOf(b.lead) - instantOf(a.lead))
    .slice(0, BRIEF)
