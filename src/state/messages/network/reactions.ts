import type {ReactionView} from '@/atproto/lexicon/chat'
import type {WordsView} from './messages'

/** A reaction of the user's that the service has not answered yet. */
export interface OwnReaction {
  messageId: string
  reaction: ReactionView
  isAdded: boolean
}

/** An own reaction lies over what the service tells, so one that fails takes back nothing else. */
export function withOwnReactions(message: WordsView, all: readonly OwnReaction[]): WordsView {
  const own = all.filter(({messageId}) => messageId === message.id)
  if (!own.length) return message
  let reactions = message.reactions ?? []
  for (const {reaction, isAdded} of own) {
    const isIt = ({value, sender}: ReactionView) =>
      value === reaction.value && sender.did === reaction.sender.did
    if (!isAdded) reactions = reactions.filter(one => !isIt(one))
    else if (!reactions.some(isIt)) reactions = [...reactions, reaction]
  }
  return {...message, reactions}
}
