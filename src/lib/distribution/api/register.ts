import {textOf, wordsOf} from './search'
import type {Person} from './types'

/** So many people lie in one text on the phone: a change of one of them writes no more than that. */
const BLOCK = 200

interface Entry {
  /** As the backend told. */
  record: Person
  /** As it is shown: with what was done here since. */
  person: Person
  text: string
  /** Its place on the phone. */
  slot: number
  /** A newer one stands in its place. */
  isOld?: boolean
}

/** Where the register lies on the phone. */
interface Device {
  get(key: string): string | undefined
  /** Tells whether the phone took it. What a full one doesn't take lives as long as the app. */
  set(key: string, text: string): boolean
  remove(key: string): void
}

export interface LocalSearch {
  agentId?: string
  confirmed?: boolean
  limit?: number
}

const byText = ({text: one}: Entry, {text: other}: Entry) =>
  one < other ? -1 : one > other ? 1 : 0

const isThere = ({isOld, record}: Entry) => !isOld && !record.deleted

/** Two lists in order become one, without those who are there no more. */
function merged(one: readonly Entry[], other: readonly Entry[]): Entry[] {
  const all: Entry[] = []
  let at = 0
  for (const entry of one) {
    if (!isThere(entry)) continue
    for (; at < other.length && other[at]!.text < entry.text; at++) {
      if (isThere(other[at]!)) all.push(other[at]!)
    }
    all.push(entry)
  }
  for (; at < other.length; at++) if (isThere(other[at]!)) all.push(other[at]!)
  return all
}

/** The people of one agent: all of them in memory and in order, and in blocks on the phone. */
export class Register {
  /**
   * In order, without those who are gone. While everybody comes for the first time, new ones stand behind the
   * others: nobody moves from under a finger.
   */
  people: Entry[] = []
  cursor: string | undefined
  /** When everybody was last here. */
  loadedAt: number | undefined

  private byId = new Map<string, Entry>()
  private slots: Entry[] = []
  private fresh: Entry[] = []
  /** Somebody in the list is there no more, or stands elsewhere. */
  private hasOld = false
  /** Until then: the same people in a few parts, each in order and longer than the next. */
  private parts: Entry[][] | undefined = []
  /** Blocks that the phone does not have as they are. */
  private readonly unwritten = new Set<number>()
  private device: Device | undefined
  /** That was before the phone's store was open. */
  private isCleared = false

  constructor(
    private readonly agentKey: string,
    private readonly shownAs: (record: Person) => Person,
  ) {}

  get(id: string): Entry | undefined {
    return this.byId.get(id)
  }

  search(query: string, {agentId, confirmed, limit = Number.POSITIVE_INFINITY}: LocalSearch) {
    let entries = this.people
    for (const word of wordsOf(query)) entries = entries.filter(({text}) => text.includes(word))
    const found: Person[] = []
    for (const {person} of entries) {
      if (found.length >= limit) break
      if (agentId !== undefined && person.agentId !== agentId) continue
      if (confirmed === undefined || !!person.confirmed === confirmed) found.push(person)
    }
    return found
  }

  /** Each is new, or takes the place of the kept one. */
  put(records: readonly Person[]) {
    for (const record of records) this.insert(record)
    this.sort()
  }

  /** Brings the phone up to date. Its cursor never tells of people whom it doesn't have: they would be missing for good. */
  write() {
    const {device, cursor, loadedAt} = this
    if (!device) return
    for (const block of this.unwritten) {
      const entries = this.slots.slice(block * BLOCK, (block + 1) * BLOCK)
      const text = JSON.stringify(entries.map(({record}) => record))
      if (!device.set(this.key(block), text)) return
      this.unwritten.delete(block)
    }
    if (cursor) device.set(this.key('cursor'), cursor)
    if (loadedAt) device.set(this.key('loaded'), String(loadedAt))
  }

  /** What is shown of somebody has changed. */
  refresh(id: string) {
    const entry = this.byId.get(id)
    if (entry) entry.person = this.shownAs(entry.record)
  }

  setLoaded() {
    this.settle()
    this.loadedAt = Date.now()
  }

  clear() {
    this.people = []
    this.byId = new Map()
    this.slots = []
    this.fresh = []
    this.parts = []
    this.cursor = undefined
    this.loadedAt = undefined
    this.unwritten.clear()
    if (this.device) this.erase(this.device)
    else this.isCleared = true
  }

  /** Reads what the phone has, block by block. Whoever loops over it lets others take their turn. */
  *read(device: Device): Generator<void> {
    this.device = device
    if (this.isCleared) this.erase(device)
    const {slots} = this
    for (let block = 0; this.slots === slots; block++) {
      const text = device.get(this.key(block))
      if (text === undefined) break
      for (const record of JSON.parse(text) as Person[]) this.insert(record)
      this.unwritten.clear()
      this.sort()
      yield
    }
    const all = this.settle()
    this.cursor = device.get(this.key('cursor'))
    this.loadedAt = Number(device.get(this.key('loaded'))) || undefined
    if (!this.loadedAt) this.parts = [all]
  }

  private key(name: string | number) {
    return `${this.agentKey}/${name}`
  }

  private insert(record: Person) {
    const {id, deleted} = record
    const person = this.shownAs(record)
    const text = textOf(record)
    const before = this.byId.get(id)
    const slot = before?.slot ?? this.slots.length
    this.unwritten.add(Math.floor(slot / BLOCK))
    if (before?.text === text && before.record.deleted === deleted) {
      Object.assign(before, {record, person})
      return
    }
    if (before) before.isOld = this.hasOld = true
    const entry = {record, person, text, slot}
    this.byId.set(id, entry)
    this.slots[slot] = entry
    this.fresh.push(entry)
  }

  private sort() {
    if (!this.fresh.length) return
    let part = this.fresh.filter(isThere).sort(byText)
    this.fresh = []
    if (!this.parts) {
      this.people = merged(this.people, part)
      return
    }
    if (this.hasOld) this.people = this.people.filter(isThere)
    this.hasOld = false
    this.people = this.people.concat(part)
    while (this.parts.length && this.parts.at(-1)!.length <= part.length) {
      part = merged(this.parts.pop()!, part)
    }
    this.parts.push(part)
  }

  /** Everybody is here: now all stand in order. */
  private settle() {
    if (this.parts) this.people = this.parts.reduceRight((all, part) => merged(part, all), [])
    this.parts = undefined
    return this.people
  }

  /** From the end: what is left when the app ends meanwhile can be read, and is loaded over. */
  private erase(device: Device) {
    device.remove(this.key('cursor'))
    device.remove(this.key('loaded'))
    let blocks = 0
    while (device.get(this.key(blocks)) !== undefined) blocks++
    while (blocks) device.remove(this.key(--blocks))
  }
}
