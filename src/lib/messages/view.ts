import type {MessageView} from '@/atproto/lexicon/chat'
import {
  anything,
  date,
  flag,
  having,
  id,
  list,
  map,
  need,
  or,
  row,
  text,
} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {MIRVAK_API_URL} from '@/env'
import {
  type Receipt,
  readReceipt,
  readWireEmbed,
  type WireEmbed,
  type WireMessage,
} from '@/lib/messages/api/types'

export interface RepliedMessage {
  id: string
  senderDid: string
  text: string | null
  embedType: string | null
  embedData: unknown
}

/** A message of the own chat service, as the app holds it. */
export interface MirvakMessageView {
  /** Begins with "pending-" until the service has stored it. */
  id: string
  conversationId: string
  senderDid: string
  text: string
  embed: WireEmbed | null
  replyTo: RepliedMessage | null
  isForwarded: boolean
  isEdited: boolean
  editedAt: string | null
  createdAt: string
  deletedAt: string | null
  reactions: Record<string, string[]>
  receipts: Receipt[]
  /** The last try to send it failed. */
  isFailed?: boolean
  /** The id that its sender's phone gave it. */
  clientId?: string
}

export const readOwnMessageView = row<MirvakMessageView>({
  id: need(id),
  conversationId: need(id),
  senderDid: need(text),
  text: or(text, ''),
  embed: or(readWireEmbed, null),
  replyTo: or(
    having({
      id: need(id),
      senderDid: or(text, ''),
      text: or(text, null),
      embedType: or(text, null),
      embedData: or(anything, null),
    }),
    null,
  ),
  isForwarded: or(flag, false),
  isEdited: or(flag, false),
  editedAt: or(date, null),
  createdAt: need(date),
  deletedAt: or(date, null),
  reactions: or(map(list(text)), {}),
  receipts: or(list(readReceipt), []),
  isFailed: flag,
  clientId: text,
})

export enum MirvakConvoStatus {
  Uninitialized = 'uninitialized',
  Initializing = 'initializing',
  Ready = 'ready',
  Error = 'error',
  Backgrounded = 'backgrounded',
  Suspended = 'suspended',
}

export enum MirvakConvoErrorCode {
  InitFailed = 'initFailed',
  NetworkError = 'networkError',
  AuthError = 'authError',
}

const ACTIVE: string[] = [
  MirvakConvoStatus.Ready,
  MirvakConvoStatus.Backgrounded,
  MirvakConvoStatus.Suspended,
]

/** One can write, read on and react. */
export const isMirvakConvoActive = ({status}: {status: string}) => ACTIVE.includes(status)

/** The service may write that there is none as one of the type "none". */
const NO_EMBED = 'none'

export function messageToView(message: WireMessage): MirvakMessageView {
  const {embed, replyTo} = message
  return {
    id: message.id,
    conversationId: message.conversationId,
    senderDid: message.sender.did,
    text: message.text ?? '',
    embed: embed && embed.type !== NO_EMBED ? readEmbed(embed) : null,
    replyTo: replyTo
      ? {
          id: replyTo.id,
          senderDid: replyTo.senderDid ?? '',
          text: replyTo.text ?? null,
          embedType: replyTo.embedType === NO_EMBED ? null : (replyTo.embedType ?? null),
          embedData: replyTo.embedData ?? null,
        }
      : null,
    isForwarded: message.isForwarded ?? false,
    isEdited: message.isEdited ?? false,
    editedAt: message.editedAt ?? null,
    createdAt: message.createdAt,
    deletedAt: message.deletedAt ?? null,
    reactions: message.reactions ?? {},
    receipts: message.receipts ?? [],
    ...(message.clientId && {clientId: message.clientId}),
  }
}

/** The service's form again, for what is kept of an open conversation. */
export const viewToMessage = ({senderDid, ...message}: MirvakMessageView): WireMessage => ({
  ...message,
  sender: {did: senderDid},
})

/** The data may be written as text, and its address may begin at the backend's root. */
export function readEmbed(embed: WireEmbed): WireEmbed {
  const data = typeof embed.data === 'string' ? parsed(embed.data) : embed.data
  const url = isRecord(data) ? data.url : undefined
  if (isRecord(data) && typeof url === 'string' && url.startsWith('/')) {
    return {...embed, data: {...data, url: MIRVAK_API_URL + url}}
  }
  return data === embed.data ? embed : {...embed, data}
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** What own messages tell beyond those of the network's chat. */
interface OwnExtensions {
  isEdited: boolean
  editedAt: string | null
  deletedAt: string | null
  replyTo: RepliedMessage | null
  isForwarded: boolean
  receipts: Receipt[]
  reactionsMap: Record<string, string[]>
  originalEmbed: WireEmbed | null
}

type ExtendedMessageView = Omit<MessageView, 'embed'> & {
  embed?: unknown
  _mirvak: OwnExtensions
}

/** An own message in the form of the network's chat, which the list of messages draws. */
export function toRizazadMessageView(view: MirvakMessageView): ExtendedMessageView {
  const {id, text, embed, createdAt, senderDid, reactions} = view
  const {isEdited, editedAt, deletedAt, replyTo, isForwarded, receipts} = view
  return {
    $type: 'chat.zudi.convo.defs#messageView',
    id,
    rev: id,
    text,
    sentAt: createdAt,
    sender: {did: senderDid},
    ...(embed && {embed}),
    reactions: Object.entries(reactions).flatMap(([value, dids]) =>
      dids.map(did => ({
        $type: 'chat.zudi.convo.defs#reactionView' as const,
        value,
        sender: {did},
        createdAt,
      })),
    ),
    _mirvak: {
      isEdited,
      editedAt,
      deletedAt,
      replyTo,
      isForwarded,
      receipts,
      reactionsMap: reactions,
      originalEmbed: embed,
    },
  }
}

export const hasMirvakExtensions = (view: object): view is ExtendedMessageView => '_mirvak' in view

export const getMirvakExtensions = (view: object): OwnExtensions | null =>
  hasMirvakExtensions(view) ? view._mirvak : null
