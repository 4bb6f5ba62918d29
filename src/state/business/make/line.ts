import {registerAccountReset} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import type {RoomWords} from '@/lib/business/draft/playbook'
import {nextQuestion} from '@/lib/business/draft/questions'
import {NAME_MAX} from '@/lib/business/limits'
import {kindFromWords} from '@/lib/business/sentence/kind'
import {type LineReading, readLine, withReading} from '@/lib/business/sentence/reading'
import {readsLikeName, tellsMore} from '@/lib/sentences/names'
import {getBusiness, setBusinessPendingRooms} from '@/state/business/business'
import {answerBusiness} from './one-line'

/** How far one is with the sentence that was written last. */
const line = createStore<'' | 'reading' | 'missed'>('')
export const useLineState = () => line.useValue()
export const forgetMissedLine = () => line.set(now => (now === 'missed' ? '' : now))

const readings = createLatest()
registerAccountReset('business line', () => {
  readings.cancel()
  line.set('')
})

/** What a sentence changes. "We have a spa" makes no spa of a hotel, and "No, I sell olives" a shop of it. */
function readingFor({kind}: ProjectDraft, read: LineReading, text: string): LineReading {
  if (!kind)
    return {...read, kind: read.kind ?? read.trade?.kind ?? kindFromWords(text) ?? undefined}
  const isMore = read.kind !== kind && tellsMore(text)
  return isMore ? {...read, kind: undefined, placeKind: undefined, trade: undefined} : read
}

/** Answers from one sentence as many questions as it tells of. Tells whether it told of any. */
export async function readBusinessLine(text: string, words: RoomWords): Promise<boolean> {
  const isLatest = readings.start()
  line.set('reading')
  const read = await readLine(text)
  if (!isLatest()) return false
  const {draft, editing} = getBusiness()
  const reading = readingFor(draft, read, text)
  const isEmpty = Object.values(reading).every(value => value === undefined)
  // Whoever is asked for the name may say it alone, and "Hotel California" can be a shop.
  if (
    editing === 'name' &&
    !read.name &&
    !read.roomCount &&
    (isEmpty || draft.kind) &&
    readsLikeName(text)
  ) {
    answerBusiness(old => ({...old, name: text.trim().slice(0, NAME_MAX)}), nextQuestion)
    line.set('')
    return true
  }
  if (isEmpty) {
    line.set('missed')
    return false
  }
  answerBusiness(old => withReading(old, reading, words), nextQuestion)
  // There are no rooms yet that it could count.
  const {rooms} = getBusiness().draft
  if (reading.roomCount && !rooms.length) setBusinessPendingRooms(reading.roomCount)
  line.set('')
  return true
}
