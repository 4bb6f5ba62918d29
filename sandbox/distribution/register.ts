import {randomUUID} from 'node:crypto'
import type {PeoplePage, Person} from '@/lib/distribution/api/types'
import {invalid} from './answers'

/** Somebody in the register, with what phones are not told. */
export interface Entry extends Person {
  code: string
  confirmedAt?: string
  /** The spreadsheet or the rehearsal that they came with. */
  batchId?: string
  runId?: string
}

interface Place {
  /** Which register: one that was made anew counts anew. */
  epoch: string
  /** All changes up to this one were told. */
  at: number
  /** Whoever was gone by this change was never told of. */
  began: number
}

const PAGE = 1000

const isPlace = (value: unknown): value is Place =>
  typeof value === 'object' && value !== null && 'epoch' in value && 'at' in value

function placeOf(cursor: string): Place {
  try {
    const place: unknown = JSON.parse(Buffer.from(cursor, 'base64url').toString())
    if (isPlace(place)) return place
  } catch {}
  throw invalid('"since" is no cursor')
}

const cursorOf = (place: Place) => Buffer.from(JSON.stringify(place)).toString('base64url')

/** Everybody, in the order in which they were last changed. */
export class Register {
  private readonly entries = new Map<string, {entry: Entry; change: number}>()
  private readonly epoch = randomUUID()
  private changes = 0
  private lastCode = 210_000

  nextCode() {
    return String(++this.lastCode)
  }

  /** Adds somebody, or changes them: from now on they stand last, and every phone is told. */
  put(entry: Entry) {
    this.entries.delete(entry.id)
    this.entries.set(entry.id, {entry, change: ++this.changes})
    this.lastCode = Math.max(this.lastCode, Number(entry.code) || 0)
  }

  remove(entry: Entry) {
    this.put({...entry, deleted: true})
  }

  get(id: string): Entry | undefined {
    const entry = this.entries.get(id)?.entry
    return entry?.deleted ? undefined : entry
  }

  all(): Entry[] {
    return [...this.entries.values()].flatMap(({entry}) => (entry.deleted ? [] : entry))
  }

  /** What has changed since, for whoever may see it. A change that is made while pages are read comes last. */
  page(since: string | undefined, maySee: (entry: Entry) => boolean): PeoplePage {
    const given = since ? placeOf(since) : undefined
    const start = given?.epoch === this.epoch ? given : {at: 0, began: this.changes}
    const people: Person[] = []
    let at = start.at
    for (const {entry, change} of this.entries.values()) {
      if (change <= start.at || !maySee(entry)) continue
      if (entry.deleted && change <= start.began) continue
      if (people.length === PAGE) {
        return {people, cursor: this.cursorAt(at, start.began), hasMore: true}
      }
      people.push(toldOf(entry))
      at = change
    }
    return {people, cursor: this.cursorAt(this.changes, start.began), hasMore: false}
  }

  private cursorAt(at: number, began: number) {
    return cursorOf({epoch: this.epoch, at, began})
  }
}

/** As a phone keeps them. */
export function toldOf({confirmedAt: _, batchId: _batch, runId: _run, ...person}: Entry): Person {
  return person.deleted ? {id: person.id, deleted: true} : person
}
