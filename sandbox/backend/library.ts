import {Hono} from 'hono'
import {ok, queryOf, type Signed} from '../http/backend'
import {partAnswer} from '../http/parts'
import {voiceNote} from './chat/samples'

const READS = [
  [
    'goat',
    'Don’t Be Angry, But the Goat Is Back',
    'en',
    'A letter, a village and a very determined animal.',
  ],
  ['kiln', 'Fire, Slowly', 'en', 'What forty years at one kiln teach about waiting.'],
  ['train', 'Le train de six heures', 'fr', 'Onze voyageurs, une panne, un thé partagé.'],
  ['puits', 'La place du Puits', 'fr', 'Un marché raconté par ceux qui plient les tables.'],
  ['road', 'الطريق لا يعود كما ذهب', 'ar', 'دليل صغير للمشي البطيء في الجبال.'],
  ['sun', 'الشمس في الزاوية', 'ar', 'حكايات قصيرة لأطفال يرسمون على الجدران.'],
].map(([id, title, lang, description]) => ({id, title, lang, description, minutes: 12}))

/** How long every voice reads. */
const SPOKEN_SECONDS = 60

/** What the library offers to a newcomer, in the asked language first. */
export function library() {
  const app = new Hono<Signed>()
  const sorted = (lang: string) =>
    READS.toSorted((a, b) => Number(b.lang === lang) - Number(a.lang === lang))

  app.get('/picks', c => {
    const query = queryOf(c)
    const reads = sorted(query.textOr('lang', 'en').slice(0, 2))
    const topics = query.textOr('interests', 'craft,food,journeys').split(',').filter(Boolean)
    return ok(c, {topics, tonight: reads[0], listens: reads.slice(1, 3), reads: reads.slice(0, 4)})
  })
  app.get('/passages/search', c => {
    const query = queryOf(c)
    const wanted = query.text('q').toLowerCase()
    const passages = sorted(query.textOr('lang', 'en').slice(0, 2))
      .filter(({title, description}) => `${title} ${description}`.toLowerCase().includes(wanted))
      .map(({id, title, description}) => ({id, title, text: description}))
    return ok(c, {passages: passages.slice(0, query.limit(6))})
  })
  // A player that begins in the middle gets the voice from there on.
  app.get('/audio/:slug', c => {
    const start = Math.max(0, queryOf(c).number('start', 0))
    const {bytes} = voiceNote(Math.max(1, Math.round(SPOKEN_SECONDS - start)))
    return partAnswer(c, bytes, 'audio/wav')
  })
  return app
}
