import {registerAccountReset} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {NAME_MAX} from '@/lib/business/draft/draft'
import type {RoomWords} from '@/lib/business/draft/playbook'
import {nextQuestion} from '@/lib/business/draft/questions'
import {kindFromWords} from '@/lib/business/sentence/kind'
import {type LineReading, readLine, withReading} from '@/lib/business/sentence/reading'
import {getBusiness, setBusinessPendingRooms} from '@/state/business/business'
import {answerBusiness} from './wizard'

/** How far one is with the sentence that was written last. */
const line = createStore<'' | 'reading' | 'missed'>('')
export const useLineState = () => line.useValue()
export const forgetMissedLine = () => line.set(now => (now === 'missed' ? '' : now))

const readings = createLatest()
registerAccountReset('business line', () => {
  readings.cancel()
  line.set('')
})

/** Answers from one sentence as many questions as it tells of. Tells whether it told of any. */
export async function readBusinessLine(text: string, words: RoomWords): Promise<boolean> {
  const isLatest = readings.start()
  line.set('reading')
  const read = await readLine(text)
  if (!isLatest()) return false
  const {draft, editing} = getBusiness()
  const reading: LineReading = {
    ...read,
    kind: read.kind ?? (draft.kind ? undefined : (kindFromWords(text) ?? undefined)),
  }
  const isEmpty = Object.values(reading).every(value => value === undefined)
  // Whoever is asked for the name may say it alone.
  if (isEmpty && editing === 'name') reading.name = text.trim().slice(0, NAME_MAX)
  else if (isEmpty) {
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
