import type {MirvakConversation, WireEmbed, WireMessage} from '@/lib/messages/api/types'
import {Viewer} from '../../appview/viewer'
import type {World} from '../../world/world'
import type {Conversation, Conversations, Message} from './conversations'
import type {ChatFiles} from './files'

/** Conversations and messages as one member sees them. */
export class Views {
  constructor(
    private readonly world: World,
    private readonly conversations: Conversations,
    private readonly files: ChatFiles,
  ) {}

  message(message: Message, did: string): WireMessage {
    const {did: by, embed: _, isEarly, replyToId, editedAt, deletedAt, ...rest} = message
    return {
      ...rest,
      sender: {did: by},
      embed: this.embed(message, did),
      replyTo: replyToId ? this.quote(replyToId, did) : null,
      isForwarded: rest.isForwarded ?? false,
      isEdited: Boolean(editedAt),
      editedAt: editedAt ?? null,
      deletedAt: deletedAt ?? null,
    }
  }

  conversation(conversation: Conversation, did: string): MirvakConversation {
    const {id, type, name, description, avatar, seats, networkId} = conversation
    const viewer = new Viewer(this.world, 'backend', did)
    const last = this.conversations.seen(conversation, did).at(-1)
    const seat = seats.get(did)
    return {
      id,
      type,
      name,
      description,
      avatarUrl: avatar ? this.files.link(avatar, did) : null,
      members: [...seats].map(([member, {role}]) => {
        const {handle, displayName, avatar} = viewer.basic(member)
        return {did: member, handle, displayName, avatar, role}
      }),
      lastMessage: last ? this.message(last, did) : null,
      lastMessageAt: last?.createdAt ?? null,
      unreadCount: this.conversations.unread(conversation, did),
      status: seat?.accepted ? 'accepted' : 'request',
      isPinned: seat?.isPinned,
      isArchived: seat?.isArchived,
      isMuted: seat?.isMuted,
      rizazadConvoId: networkId ?? null,
    }
  }

  private embed({embed, isEarly}: Message, did: string): WireEmbed | null {
    const linked = embed && this.files.linked(embed, did)
    if (!linked || !isEarly) return linked
    const text = JSON.stringify(linked.data).replaceAll(this.world.addresses.backend, '')
    return {...linked, data: text}
  }

  private quote(id: string, did: string) {
    const {message} = this.conversations.find(id) ?? {}
    if (!message) return {id}
    const embed = this.embed(message, did)
    return {
      id,
      senderDid: message.did,
      text: message.text || null,
      embedType: embed?.type ?? null,
      embedData: embed?.data ?? null,
    }
  }
}
