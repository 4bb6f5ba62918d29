import {ownPlaceNamed, sauces} from './doors'
import {hearStay, hearTime, saidIn} from './hear'
import {journey} from './journeys'
import {isPartOfName, nameAndMore} from './left'
import {hearMeal} from './meals'
import {numberAt} from './numbers'
import {houses, rooms} from './places'
import {says} from './sentence'
import {townNamed} from './towns'
import {hearRide} from './ways'
import {stayWish} from './wishes'
import {oneOf} from './words'

/** A gap of a phrase such as "A ride from … to …", as somebody has filled it. */
export interface Gap {
  /** The words before the gap in the phrase. */
  before: string
  words: string
  /** What was picked for it is its name, whatever that says. */
  picked?: string
}

/** Whether a gap tells when, and names nothing: "Manger … à 20h", "Eat … in an hour". */
function isWhen({before, words}: Gap, isStay: boolean, now: Date): boolean {
  const isTime = (lead: string) => {
    const {sentence} = (isStay ? hearStay : hearTime)(lead + words, now)
    const {taken} = sentence
    const at = sentence.words.findIndex(({from}) => from >= lead.length)
    return taken[at] === true && !(taken[at + 1] === false && isPartOfName(sentence, at))
  }
  // "20 minutes" is no place, whatever leads to it.
  return isTime(before) || (/^\d/.test(words) && isTime(' in '))
}

function nameIn({before, words, picked}: Gap, isStay: boolean, now: Date): string {
  if (picked) return picked
  const text = before + words
  // "De Rabat, non, de Salé": what leads to the gap tells what was taken back in it.
  const isChanged = !isStay && saidIn(text).text !== text
  const {from, to} = isChanged ? hearRide(text, now).way : {}
  return (from ?? to)?.value ?? nameAndMore(words, isStay, now)[0]
}

/** "… à l’aéroport mon vol est à 20h": the place alone. The flight's hour is not that of the ride. */
function beforeJourney(start: Gap, goal: Gap, now: Date): string | undefined {
  const text = start.before + start.words + goal.before
  const {way, isWhenOpen} = hearRide(text + goal.words, now)
  const [to] = way.to?.at ?? []
  const isThere = isWhenOpen && !goal.picked && to?.from === text.length
  return isThere && says(saidIn(goal.words.slice(to.to - to.from)), journey)
    ? way.to!.value
    : undefined
}

/** From where to where a ride goes. An hour in the second gap leaves both places to the first. */
function placesOfRide(start: Gap, goal: Gap, now: Date): [from?: string, to?: string] {
  const isTimed = !goal.picked && isWhen(goal, false, now)
  const first = start.picked ? undefined : hearRide(`${start.before}${start.words}`, now).way
  const from = nameIn(start, false, now)
  if (isTimed) return first?.to ? [first.from?.value, first.to.value] : [from]
  const to = beforeJourney(start, goal, now) ?? nameIn(goal, false, now)
  if (!first?.from || !first.to) return [from, to]
  // "De la gare au stade à Rabat" goes to the stadium there.
  return [first.from.value, goal.picked ?? `${first.to.value}${goal.before}${to}`]
}

const the = oneOf('la|l|le|les')

function isSauce({words: text}: Gap): boolean {
  const {words} = saidIn(text)
  return sauces(words, the(words, 0)?.next ?? 0) !== undefined
}

/** What somebody eats, and where it is brought. */
function mealOfPhrase(dish: Gap, door: Gap, now: Date): {what?: string; place?: string} {
  const whole = hearMeal(`${dish.words}${door.before}${door.words}`, now)
  if (!door.picked && (isWhen(door, false, now) || isSauce(door)))
    return {what: whole.what, place: whole.door?.value}
  const {what, door: own} = hearMeal(dish.words, now)
  if (isCount(door)) return {what, place: whole.door?.value}
  const place = nameIn(door, false, now)
  // "Une salade au bureau à Rabat".
  const isOwn = own !== undefined && ownPlaceNamed(own.value) !== undefined
  if (!own || door.picked) return {what, place}
  return {what, place: isOwn ? own.value : `${own.value}${door.before}${place}`}
}

/** "À deux" tells how many eat. */
function isCount({words: text, picked}: Gap): boolean {
  const {words} = saidIn(text)
  const count = numberAt(words, 0)
  const behind = words[count?.next ?? 0]
  return !picked && count?.isArticle === false && (!behind || behind.isMark || behind.text === 'a')
}

const article = oneOf('a|an|un|une|my|our|شي|chi')

/** Where somebody sleeps. "A riad in Essaouira" and "the beach at Agadir" are in these towns. */
function townOfStay(gap: Gap, now: Date): string | undefined {
  if (gap.picked) return gap.picked
  const sentence = saidIn(gap.words)
  const {words} = sentence
  const town = stayWish(gap.before + gap.words, now).place?.value
  const isNone = isWhen(gap, true, now)
  const isHouse = [houses, rooms].some(one => says(sentence, one)) || article(words, 0)
  const isTown = town !== undefined && townNamed(town) !== undefined
  if (town && (isTown || isHouse || isNone || words[0]?.number !== undefined)) return town
  return isNone ? undefined : nameIn(gap, true, now)
}

/** The gaps of a phrase that somebody wrote out, and what stands around them. */
interface Written {
  around: string[]
  words: string[]
}

/** "Une course de la gare au stade": the goal has another word before it than the phrase has. */
function writtenRide(text: string, now: Date): Written | undefined {
  const {way, sentence} = hearRide(text, now)
  const [from] = way.from?.at ?? []
  const [to] = way.to?.at ?? []
  if (!from || !to || from.to > to.from) return undefined
  const between = sentence.text.slice(from.to, to.from)
  return {
    around: [sentence.text.slice(0, from.from), between, sentence.text.slice(to.to)],
    words: [way.from!.value, way.to!.value],
  }
}

/** "Manger une salade au bureau demain": what stands behind the verb has a door in it. */
function writtenMeal(verb: string, text: string, now: Date): Written | undefined {
  const {what, door, sentence} = hearMeal(text, now)
  const [at] = door?.at ?? []
  const dish = at && sentence.text.slice(0, at.from).trimEnd()
  if (!what || !door || !dish) return undefined
  return {around: [verb, ' ', sentence.text.slice(at.to)], words: [dish, door.value]}
}

/** The names in the gaps of a phrase: places in their order, and what is wanted there. */
export function namesIn(
  action: string,
  gaps: readonly Gap[],
  now: Date,
): {places: (string | undefined)[]; thing?: string} {
  const [first, second] = gaps
  if (action === 'stay') {
    const town = townOfStay(first!, now)
    return {places: town ? [town] : []}
  }
  if (!second) return {places: [first!.words]}
  if (action === 'ride') return {places: placesOfRide(first!, second, now)}
  if (action !== 'eat') return {places: [second.words], thing: first!.words}
  const {what, place} = mealOfPhrase(first!, second, now)
  return {places: place ? [place] : [], thing: what}
}

/** A ride or a meal whose words are not quite those of the phrase. Behind `from` its own begin. */
export function writtenOut(
  action: string,
  said: string,
  from: number,
  now: Date,
): Written | undefined {
  if (action === 'ride') return writtenRide(said, now)
  return action === 'eat' ? writtenMeal(said.slice(0, from), said.slice(from), now) : undefined
}
