import type {MessageView} from '@/atproto/lexicon/chat'
import {createConversation, forwardMessage} from '@/lib/api/mirvak/chat/calls'
import type {WireEmbed} from '@/lib/api/mirvak/chat/types'
import {getMirvakExtensions} from '@/lib/messages/view'
import {isOwnConvoId as isOwnId} from '../conversation/choice'

/** A quoted post travels by its address: the own chat draws no records of the network. */
function embedOf(message: MessageView): WireEmbed | null {
  const own = getMirvakExtensions(message)
  if (own) return own.originalEmbed
  const uri = (message.embed?.record as {uri?: string} | undefined)?.uri
  return uri ? {type: 'link', data: {url: uri}} : null
}

/** Sends a message on to somebody, by the own chat, whichever chat it came from. */
export async function forwardTo(did: string, message: MessageView): Promise<void> {
  const {success, data} = await createConversation({members: [did]})
  if (!success || !data?.id) throw new Error('no conversation')
  const {id, text} = message
  await forwardMessage(data.id, {id: isOwnId(id) ? id : '', text, embed: embedOf(message)})
}
