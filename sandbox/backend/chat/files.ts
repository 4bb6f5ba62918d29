import type {Context} from 'hono'
import type {WireEmbed} from '@/lib/messages/api/types'
import {BackendError} from '../../http/errors'
import {isRecord} from '../../http/fields'
import {partAnswer} from '../../http/parts'
import {isExpired, readToken, signToken} from '../../http/tokens'
import {pictureAnswer} from '../../pictures/answer'
import type {World} from '../../world/world'
import type {Conversations} from './conversations'

const PATH = '/api/v1/chat/files/'
const AUDIENCE = 'chat-file'
const HOUR = 3600
const LASTS = 6 * HOUR

/**
 * The files of messages and groups. Each reader gets a link of their own, which works for some hours
 * and only while they belong to a conversation that has the file.
 */
export class ChatFiles {
  private readonly places = new Map<string, Set<string>>()
  private readonly links = new Map<string, {link: string; until: number; count: number}>()

  constructor(
    private readonly world: World,
    private readonly conversations: Conversations,
  ) {}

  /** The address under which a message keeps the file. */
  add(conversationId: string, cid: string, extension: string) {
    const path = `${PATH}${cid}.${extension.replace(/\W/g, '') || 'bin'}`
    this.allow(path, conversationId)
    return path
  }

  /** The same for a while, so that nobody loads a picture twice. */
  link(path: string, did: string, isRenewed = false) {
    const key = `${did} ${path}`
    const found = this.links.get(key)
    if (found && !isRenewed && found.until > Date.now()) return found.link
    const token = signToken({aud: AUDIENCE, sub: did, jti: path}, LASTS)
    // A picture that failed is loaded again only from another address.
    const count = (found?.count ?? 0) + 1
    const link = `${this.world.addresses.backend}${path}?key=${token}&link=${count}`
    this.links.set(key, {link, until: Date.now() + (LASTS / 2) * 1000, count})
    return link
  }

  /** What a message carries, as one member may load it. */
  linked(embed: WireEmbed, did: string, isRenewed = false): WireEmbed {
    const {data} = embed
    if (!isRecord(data) || !isKept(data.url)) return embed
    return {...embed, data: {...data, url: this.link(data.url, did, isRenewed)}}
  }

  /** What somebody hands on: its file is now in one more conversation. */
  handedOn(embed: WireEmbed, did: string, conversationId: string): WireEmbed {
    const data = typeof embed.data === 'string' ? parsed(embed.data) : embed.data
    if (!isRecord(data) || typeof data.url !== 'string') return {...embed, data}
    const {backend} = this.world.addresses
    if (!URL.canParse(data.url, backend)) return {...embed, data}
    const {origin, pathname} = new URL(data.url, backend)
    if (origin !== new URL(backend).origin || !isKept(pathname)) return {...embed, data}
    if (!this.mayLoad(pathname, did)) throw new BackendError(404, 'File not found', 'NOT_FOUND')
    this.allow(pathname, conversationId)
    return {...embed, data: {...data, url: pathname}}
  }

  answer(c: Context) {
    const {path} = c.req
    const claims = readToken(c.req.query('key') ?? '')
    const isGood = claims?.aud === AUDIENCE && claims.jti === path && !isExpired(claims)
    if (!isGood || !this.mayLoad(path, claims.sub ?? '')) {
      throw new BackendError(403, 'This link no longer works', 'LINK_EXPIRED')
    }
    const file = this.world.repos.file(path.slice(PATH.length).split('.')[0])
    if (!file) throw new BackendError(404, 'File not found', 'NOT_FOUND')
    if (!(file.content instanceof Uint8Array)) return pictureAnswer(file)
    // Nothing that somebody sent runs as a page of this address.
    const isShown = /^(image|video|audio)\/(?!svg)/.test(file.mimeType)
    return partAnswer(c, file.content, isShown ? file.mimeType : 'application/octet-stream')
  }

  private mayLoad(path: string, did: string) {
    const places = [...(this.places.get(path) ?? [])]
    return places.some(id => this.conversations.get(id)?.seats.has(did))
  }

  private allow(path: string, conversationId: string) {
    this.places.set(path, (this.places.get(path) ?? new Set()).add(conversationId))
  }
}

const isKept = (url: unknown): url is string => typeof url === 'string' && url.startsWith(PATH)

function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
