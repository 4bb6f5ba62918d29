import {Accounts} from './accounts'
import {Market} from './market/market'
import {Codes, type Message} from './messages'
import {Network} from './network'
import {Repos} from './repos'

/** The servers that the sandbox stands in for, each with an address of its own. */
export type Service = 'backend' | 'pds' | 'network' | 'publicAppView' | 'appView'

export type Addresses = Record<Service, string>

/** Everything that the services know together. Each of them reads and changes the same world. */
export class World {
  readonly accounts = new Accounts()
  readonly repos = new Repos()
  readonly network = new Network(this.repos)
  readonly outbox: Message[] = []
  readonly codes = new Codes(this.outbox)
  readonly market = new Market()
  /** So many messages at least have the longest chat. */
  longestChat = 0
  /** So many stories at least has Youssef. */
  storyCount = 0
  /** So many bookings more has Karim. */
  bookingCount = 0
  /** So many payouts more has Amina. */
  payoutCount = 0
  /** So many dishes at least has Dar Naji. */
  dishCount = 0
  /** The addresses of the seeded posts that have a name. */
  postsByName = new Map<string, string>()

  /** What the own backend says over its sockets, as it goes out. */
  written: (message: unknown) => string = JSON.stringify

  constructor(readonly addresses: Addresses) {}
}
