import {nextTid} from '@/atproto/ids/tid'
import type {LogEntry, MessageInput, ReactionView} from '@/atproto/lexicon/chat'
import {didOf} from '../world/identities'
import {fileCid} from '../world/ids'
import type {World} from '../world/world'

export type Message = {
  id: string
  rev: string
  did: string
  input: MessageInput
  reactions: ReactionView[]
  sentAt: string
}

/** What one member sees of a conversation. */
type Seat = {
  accepted: boolean
  muted: boolean
  left: boolean
  readUntil: string
  hidden: Set<string>
}

export type Convo = {
  id: string
  rev: string
  members: string[]
  messages: Message[]
  seats: Map<string, Seat>
}

const HOUR = 3600_000

type Line = [by: string, hoursAgo: number, text: string]

/** The demo account's conversations; the last one is a request. */
const SEEDED: Line[][] = [
  [
    ['youssef', 30, 'Are you coming on Friday? I need somebody who laughs at the first guests.'],
    ['amina', 29, 'I’ll bring six bowls and my loud cousin.'],
    ['youssef', 28.5, 'Bring the bowls.'],
    ['youssef', 1, 'And the cousin. We have too much mint.'],
  ],
  [
    ['lea', 50, 'J’arrive le 12 mars, train de 10 h 40. On prend le café au port ?'],
    ['amina', 49, 'Au port, à 11 h. Prends une veste, le vent est bavard.'],
    ['lea', 3, 'Billet acheté ! Et la théière vient aussi.'],
  ],
  [
    ['khadija', 70, 'يا بنتي، الوعاء الأزرق انكسر. القطة تقول إنها لم تكن هناك.'],
    ['amina', 69, 'سأصنع لك واحدًا جديدًا، وواحدًا للقطة.'],
  ],
  [
    ['samir', 100, 'Maman appelle dans cinq minutes. On dit que je mange bien.'],
    ['amina', 99.9, 'Tu manges bien ?'],
    ['samir', 99.8, 'On dit que je mange bien.'],
  ],
  [['hugo', 6, 'Bonjour ! Youssef m’a montré vos bols. Vous expédiez à Marseille ?']],
]

export class Convos {
  private readonly all = new Map<string, Convo>()
  private readonly logs = new Map<string, LogEntry[]>()

  constructor(world: World) {
    const last = (lines: Line[]) => lines[lines.length - 1][1]
    for (const lines of SEEDED.toSorted((a, b) => last(b) - last(a))) {
      const dids = [didOf(lines[0][0]), didOf('amina')]
      const isRequest = !world.network.follows.get(dids[1], dids[0])
      const convo = this.between(dids)
      for (const [by, ago, text] of lines) {
        const sentAt = new Date(Date.now() - ago * HOUR).toISOString()
        this.say(convo, didOf(by), {text}, sentAt)
      }
      const seat = this.seat(convo, dids[1])
      seat.accepted = !isRequest
      seat.readUntil = convo.messages.findLast(({did}) => did === dids[1])?.rev ?? ''
    }
  }

  get(id: string) {
    return this.all.get(id)
  }

  of(did: string) {
    return [...this.all.values()]
      .filter(convo => convo.members.includes(did) && !this.seat(convo, did).left)
      .sort((a, b) => (a.rev < b.rev ? 1 : -1))
  }

  /** The conversation of exactly these people, begun when there is none. */
  between(dids: string[]): Convo {
    const members = [...new Set(dids)].sort()
    const found = [...this.all.values()].find(one => one.members.join() === members.join())
    if (found) return found
    const convo = {
      id: fileCid(members.join()).slice(-16),
      rev: nextTid(),
      members,
      messages: [],
      seats: new Map(),
    }
    this.all.set(convo.id, convo)
    return convo
  }

  seat(convo: Convo, did: string): Seat {
    const seat = convo.seats.get(did) ?? {
      accepted: true,
      muted: false,
      left: false,
      readUntil: '',
      hidden: new Set(),
    }
    convo.seats.set(did, seat)
    return seat
  }

  say(convo: Convo, did: string, input: MessageInput, sentAt = new Date().toISOString()): Message {
    const rev = this.touch(convo)
    const message = {id: nextTid(), rev, did, input, reactions: [], sentAt}
    convo.messages.push(message)
    const seat = this.seat(convo, did)
    seat.accepted = true
    seat.readUntil = rev
    for (const member of convo.members) this.seat(convo, member).left = false
    return message
  }

  unread(convo: Convo, did: string) {
    const {readUntil} = this.seat(convo, did)
    return convo.messages.filter(one => one.did !== did && one.rev > readUntil).length
  }

  touch(convo: Convo) {
    convo.rev = nextTid()
    return convo.rev
  }

  /** Every change is kept for each member, who asks for what is new. */
  log(convo: Convo, entry: LogEntry, to = convo.members) {
    for (const did of to) this.logs.set(did, [...(this.logs.get(did) ?? []), entry])
  }

  logSince(did: string, cursor: string) {
    return (this.logs.get(did) ?? []).filter(({rev}) => rev > cursor)
  }
}
