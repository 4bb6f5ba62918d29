import type {MessageView} from '@/atproto/lexicon/chat'
import {EMOJI_REACTION_LIMIT} from './limits'

type Reacted = Pick<MessageView, 'reactions'>

export const hasAlreadyReacted = ({reactions = []}: Reacted, did: string, emoji: string) =>
  reactions.some(({value, sender}) => value === emoji && sender.did === did)

/** Nobody puts more emojis on one message; taking one's own away still works. */
export const hasReachedReactionLimit = ({reactions = []}: Reacted, did: string) =>
  reactions.filter(({sender}) => sender.did === did).length >= EMOJI_REACTION_LIMIT
