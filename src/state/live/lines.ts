import {createStore} from '@/base/store'
import {createOwnSerial} from '@/lib/async/own-serial'
import {backendWords} from '@/lib/errors/texts'
import type {LiveChatLine} from '@/lib/live/api/streaming/chat'
import {randomUUID} from '@/platform/random'

/** A line as the room shows it. Notes are the room's own, and come from nobody. */
export interface RoomLine extends Omit<LiveChatLine, 'kind'> {
  kind: LiveChatLine['kind'] | 'note'
  isPending?: boolean
  hasFailed?: boolean
  /** What the backend said to that. */
  reason?: string | null
  /** The lists of the backend don't have it yet, or never will. */
  isHere?: boolean
  /** It was said while one was in the room. */
  isNew?: boolean
}

/** An own line is called the same before and after the backend has named it. */
export const keyOf = ({did, id, clientId}: Pick<RoomLine, 'did' | 'id' | 'clientId'>) =>
  clientId ? `${did} ${clientId}` : id

/**
 * What the room shows once the backend has listed its lines. Each stays where one saw it first; new ones
 * follow, and those that the backend has no more are gone.
 */
function withListed(
  shown: readonly RoomLine[],
  listed: readonly LiveChatLine[],
  isNew = true,
): RoomLine[] {
  const others = new Map(listed.map(line => [keyOf(line), line]))
  const kept = shown.flatMap(line => {
    // Where the list doesn't tell what an own line was called here, the answer to it has told its id.
    const key = others.has(keyOf(line)) ? keyOf(line) : line.id
    const found = others.get(key)
    others.delete(key)
    if (!line.isHere) return found ? line : []
    return found ? {...found, clientId: line.clientId, isNew: true} : line
  })
  return [...kept, ...[...others.values()].map(line => ({...line, isNew}))]
}

type Post = (line: {message: string; clientId: string}) => Promise<LiveChatLine | undefined>

/** The lines of one room, oldest first, with those that are on their way. */
export function createLines(did: string, post: Post) {
  const lines = createStore<RoomLine[]>([])
  const inTurn = createOwnSerial()
  let isFirstList = true

  const own = (kind: RoomLine['kind'], text: string): RoomLine => {
    const id = randomUUID()
    const createdAt = new Date().toISOString()
    return {id, clientId: id, did, kind, text, createdAt, isHere: true, isNew: true}
  }
  /** Nothing that is learned late changes a line that the backend has listed. */
  const change = (clientId: string, part: Partial<RoomLine>) =>
    lines.set(all =>
      all.map(line => (line.isHere && line.clientId === clientId ? {...line, ...part} : line)),
    )
  const deliver = async ({clientId = '', text}: RoomLine) => {
    try {
      const said = await inTurn('lines', () => post({message: text, clientId}))
      // A list that came before the answer, and doesn't tell what the line was called here, has brought it already.
      lines.set(all => all.filter(line => line.clientId === clientId || line.id !== said?.id))
      change(clientId, {...said, clientId, isPending: false})
    } catch (error) {
      change(clientId, {isPending: false, hasFailed: true, reason: backendWords(error)})
    }
  }

  return {
    store: lines,
    list(listed: readonly LiveChatLine[]) {
      const isNew = !isFirstList
      isFirstList = false
      lines.set(all => withListed(all, listed, isNew))
    },
    send(text: string) {
      const line = {...own('chat', text), isPending: true}
      lines.set(all => [...all, line])
      void deliver(line)
    },
    retry(id: string) {
      const line = lines.get().find(one => one.id === id && one.hasFailed)
      if (!line?.clientId) return
      change(line.clientId, {isPending: true, hasFailed: false})
      void deliver(line)
    },
    note: (text: string) => lines.set(all => [...all, own('note', text)]),
    drop: (id: string) => lines.set(all => all.filter(line => line.id !== id)),
  }
}

/** "🌹 Rose", and how many where it is not one. */
export const giftWords = ({emoji, name, quantity = 1}: NonNullable<RoomLine['gift']>) =>
  `${emoji} ${name}${quantity > 1 ? `\u00A0×${quantity}` : ''}`
