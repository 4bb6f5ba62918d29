import {interestKeywords} from '@/lib/feeds/api/interest-keywords'
import type {Draft, Shape} from '../draft'
import {FOOD} from './food'
import {OTHERS} from './others'
import {POPULAR} from './popular'
import type {Said} from './said'
import {sceneIn} from './scenes'
import {type Language, WRITERS} from './writers'

const ALL: [topic: string, said: Said[]][] = Object.entries({food: FOOD, ...POPULAR, ...OTHERS})
const BUSIEST = ALL.filter(([topic]) => !(topic in OTHERS))

const SHAPES: Shape[] = ['wide', 'tall', 'square', 'tall', 'long', 'square', 'wide']
const isArabic = (text: string) => /[\u0600-\u06ff]/.test(text)
const LANGUAGES: Language[] = ['en', 'fr', 'ar']

/** Hours ago: a sixth of a topic's posts are of today, half are of this week, and all of this month. */
function agoOf(index: number, count: number) {
  const today = count / 6
  const week = count / 2
  if (index < today) return 2 + (16 * index) / today
  if (index < week) return 28 + (130 * (index - today)) / (week - today)
  return 176 + (510 * (index - week)) / (count - week)
}

/** The words by which a topic is looked for, where the text itself has none of them. */
function tagsOf(topic: string, text: string) {
  const words = interestKeywords[topic]
  const names = [words[0], words.find(isArabic) ?? words[0]]
  return names
    .filter(name => !text.toLowerCase().includes(name))
    .map(name => name.replace(' ', '_'))
}

/** Among Arabic words, the sign of a Latin tag would stand at its wrong side: it has none, and comes last. */
function taggedIn(lang: Language, words: string[]) {
  const isTag = (word: string) => lang !== 'ar' || isArabic(word)
  return [...words.filter(isTag).map(word => `#${word}`), ...words.filter(word => !isTag(word))]
}

function postOf(topic: string, index: number, [scene, text]: Said, ago: number, town?: string) {
  const lang = LANGUAGES[index % LANGUAGES.length]
  const writers = WRITERS[lang]
  const {name} = writers[Math.floor(index / LANGUAGES.length + topic.length) % writers.length]
  const tags = taggedIn(lang, [...tagsOf(topic, text), ...(town ? [town] : [])])
  const shape = SHAPES[(index + topic.length) % SHAPES.length]
  return {
    by: name,
    ago,
    text: [text, ...tags].join(' '),
    images: [[scene, sceneIn(lang, scene), shape]],
    liked: index % 5,
  } satisfies Draft
}

/** Two towns of which much is told, one of them a little less than fills a page. */
const NEARBY = {Essaouira: 19, Rabat: 17}

/** Posts with a picture about everything that people care for, a quarter of them from two towns. */
export function topicPosts(): Draft[] {
  const left: Record<string, number> = {...NEARBY}
  const nextTown = () => {
    const town = left.Essaouira >= left.Rabat ? 'Essaouira' : 'Rabat'
    return left[town]-- > 0 ? town : undefined
  }
  const townOf = (index: number) => {
    if (index % 4 === 1) return index % 8 === 1 ? 'Marrakech' : 'Fès'
    return index % 4 === 2 ? nextTown() : undefined
  }
  return ALL.flatMap(([topic, said], at) =>
    said.map((one, index) =>
      postOf(topic, index, one, agoOf(index, said.length) + at / 10, townOf(index)),
    ),
  )
}

const TOWNS = ['Essaouira', 'Marrakech', 'Rabat', 'Fès']

/** So many more of this week, about what most people read, for trying long grids. */
export function moreTopicPosts(count: number): Draft[] {
  return Array.from({length: count}, (_, index) => {
    const [topic, said] = BUSIEST[index % BUSIEST.length]
    const turn = Math.floor(index / BUSIEST.length)
    const town = turn % 4 === 1 ? TOWNS[(turn >> 2) % TOWNS.length] : undefined
    const place = turn % said.length
    return postOf(topic, place, said[place], 20 + (140 * index) / count, town)
  })
}
