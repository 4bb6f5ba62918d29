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

/** Two lists in order become one, without those in whose place a newer one stands. */
function merged(kept: readonly Entry[], fresh: readonly Entry[]): Entry[] {
  const all: Entry[] = []
  let at = 0
  for (const entry of kept) {
    if (entry.isOld) continue
    while (at < fresh.length && fresh[at]!.text < entry.text) all.push(fresh[at++]!)
    all.push(entry)
  }
  while (at < fresh.length) all.push(fresh[at++]!)
  return all
}

/** The people of one agent: all of them in memory and in order, and in blocks on the phone. */
export class Register {
  /** In order, without those who are gone. */
  people: readonly Entry[] = []
  cursor: string | undefined
  /** When everybody was last here. */
  loadedAt: number | undefined

  private byId = new Map<string, Entry>()
  private slots: Entry[] = []
  /** Not in order yet. */
  private fresh: Entry[] = []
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
    if (this.device) for (const block of this.unwritten) this.write(block)
  }

  /** What is shown of somebody has changed. */
  refresh(id: string) {
    const entry = this.byId.get(id)
    if (entry) entry.person = this.shownAs(entry.record)
  }

  setCursor(cursor: string) {
    this.cursor = cursor
    this.keep('cursor', cursor)
  }

  setLoaded() {
    this.loadedAt = Date.now()
    this.keep('loaded', String(this.loadedAt))
  }

  clear() {
    this.people = []
    this.byId = new Map()
    this.slots = []
    this.fresh = []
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
      // The first ones show at once. To put all in order each time would take longer than the reading.
      if (this.fresh.length >= this.people.length) this.sort()
      yield
    }
    this.sort()
    this.cursor = device.get(this.key('cursor'))
    this.loadedAt = Number(device.get(this.key('loaded'))) || undefined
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
    if (before) before.isOld = true
    const entry = {record, person, text, slot}
    this.byId.set(id, entry)
    this.slots[slot] = entry
    this.fresh.push(entry)
  }

  private sort() {
    if (!this.fresh.length) return
    const there = this.fresh.filter(({isOld, record}) => !isOld && !record.deleted)
    this.people = merged(this.people, there.sort(byText))
    this.fresh = []
  }

  private write(block: number) {
    const entries = this.slots.slice(block * BLOCK, (block + 1) * BLOCK)
    const text = JSON.stringify(entries.map(({record}) => record))
    if (this.device?.set(this.key(block), text)) this.unwritten.delete(block)
  }

  /** Never tells of people whom the phone doesn't have: they would be missing for good. */
  private keep(name: string, text: string) {
    if (!this.unwritten.size) this.device?.set(this.key(name), text)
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
