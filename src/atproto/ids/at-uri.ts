import {isDid, isHandle} from './did'

const PARTS = /^at:\/\/([^\s/?#]+)(?:\/([a-z0-9.-]+)(?:\/([\w.:~-]{1,512}))?)?\/?$/i

/** The address of an account, a collection or a record. */
export class AtUri {
  /** The account's DID, or its handle. */
  readonly host: string
  /** Empty for the address of an account. */
  readonly collection: string
  /** Empty for the address of a collection. */
  readonly rkey: string

  /** Throws when the text is no such address. */
  constructor(private readonly text: string) {
    const [, host = '', collection = '', rkey = ''] = PARTS.exec(text) ?? []
    const valid = host.startsWith('did:') ? isDid(host) : isHandle(host)
    if (!valid || rkey === '.' || rkey === '..') throw new Error(`Invalid AT URI: ${text}`)
    this.host = host
    this.collection = collection
    this.rkey = rkey
  }

  toString() {
    return this.text
  }
}

/** For addresses that come from links and from other people's records. */
export function parseAtUri(text: string | undefined): AtUri | undefined {
  try {
    return text ? new AtUri(text) : undefined
  } catch {
    return undefined
  }
}
