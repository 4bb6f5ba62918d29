import type {MessageView} from '@/atproto/lexicon/chat'
import {MirvakApiError, unwrap} from '@/lib/api/mirvak/client'
import {createKeyed} from '@/lib/api/mirvak/request'
import {createConversation, forwardMessage} from '@/lib/messages/api/conversations'
import type {WireEmbed} from '@/lib/messages/api/types'
import {isOwnConvoId as isOwnId} from '@/lib/messages/choice'
import {getMirvakExtensions} from '@/lib/messages/view'
import {keepIntent} from '@/state/kept-intents'

/** A quoted post travels by its address: the own chat draws no records of the network. */
function embedOf(message: MessageView): WireEmbed | null {
  const own = getMirvakExtensions(message)
  if (own) return own.originalEmbed
  const uri = (message.embed?.record as {uri?: string} | undefined)?.uri
  return uri ? {type: 'link', data: {url: uri}} : null
}

type Forwarded = Parameters<typeof forwardMessage>[1] & {to: string}

const forward = createKeyed(
  ({to, ...message}: Forwarded) => forwardMessage(to, message),
  keepIntent('forward'),
)

/** Sends a message on to somebody, by the own chat, whichever chat it came from. */
export async function forwardTo(did: string, message: MessageView): Promise<void> {
  const to = unwrap(await createConversation({members: [did]}))?.id
  if (!to) throw new MirvakApiError('Not a reply', 0, 'NETWORK_ERROR')
  const {id, text} = message
  await forward({to, id: isOwnId(id) ? id : '', text, embed: embedOf(message)})
}
