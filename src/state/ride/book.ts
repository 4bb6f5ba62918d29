import {registerAccountReset} from '@/base/account-scope'
import {
  type AskAnswer,
  type AskForRide,
  askForRide,
  cancelRequest,
  type RoadPlace,
  readRoad,
} from '@/lib/api/mirvak/ride'
import {kindOf} from '@/lib/errors/kinds'
import {kmApart} from '@/lib/places/label'
import {randomUUID} from '@/platform/random'
import {pointIn} from './places'

/** The last ride for later whose answer was lost. It may be booked. */
let unanswered: AskForRide | undefined

/** A phone that lies still finds itself some metres further each time. */
const HERE_KM = 0.05

function isSamePlace(one: RoadPlace, other: RoadPlace) {
  const [from, to] = [pointIn(one), pointIn(other)]
  return from && to ? kmApart(from, to) < HERE_KM : one.label === other.label
}

const isSameRide = (one: AskForRide, other: AskForRide) =>
  one.scheduledFor === other.scheduledFor &&
  isSamePlace(one.pickup, other.pickup) &&
  isSamePlace(one.drop, other.drop)

/** The rider has heard that it failed, and asks for another one in its place. */
async function withdraw(ask: AskForRide) {
  if (!(await readRoad()).scheduled) return
  try {
    // Others may be booked beside it: its key brings the answer that was lost, which names it.
    const {request} = await askForRide(ask)
    if (request) await cancelRequest(request.id)
  } catch (error) {
    if (kindOf(error) !== 'refused') throw error
  }
}

/** Books a ride for later once, also when its answer is lost and the rider asks again. */
export async function bookRide(ask: AskForRide): Promise<AskAnswer> {
  const before = unanswered
  const isAgain = before !== undefined && isSameRide(before, ask)
  if (before && !isAgain) await withdraw(before)
  const booking = {...ask, requestKey: isAgain ? before.requestKey : randomUUID()}
  try {
    const answer = await askForRide(booking).catch(error => {
      if (kindOf(error) === 'offline') return askForRide(booking)
      throw error
    })
    unanswered = undefined
    return answer
  } catch (error) {
    const kind = kindOf(error)
    unanswered = kind === 'offline' || kind === 'trouble' ? booking : undefined
    throw error
  }
}

/** The rider sees that a ride is booked for then: it is theirs to keep. */
export function keepBooked(at: string) {
  if (Date.parse(unanswered?.scheduledFor ?? '') === Date.parse(at)) unanswered = undefined
}

registerAccountReset('booked ride', () => {
  unanswered = undefined
})
