import type {AnyMessageView, MessageView} from '@/atproto/lexicon/chat'

export type WordsView = Extract<AnyMessageView, {text: string}>

export const isWords = (message: AnyMessageView): message is WordsView =>
  message.$type === 'chat.zudi.convo.defs#messageView'

/** Where a message stands alone, its kind need not be told. */
export const typed = (message: MessageView): WordsView => ({
  ...message,
  $type: 'chat.zudi.convo.defs#messageView',
})

/** What the service has told of an open conversation's messages. */
export class LoadedMessages {
  /** From pages of the history, the newest first. */
  private readonly pastMessages = new Map<string, AnyMessageView>()
  /** What came since, the oldest first. */
  private readonly newMessages = new Map<string, AnyMessageView>()

  get(id: string) {
    return this.pastMessages.get(id) ?? this.newMessages.get(id)
  }

  newest(): AnyMessageView | undefined {
    return [...this.newMessages.values()].at(-1) ?? this.pastMessages.values().next().value
  }

  inOrder(): AnyMessageView[] {
    return [...[...this.pastMessages.values()].toReversed(), ...this.newMessages.values()]
  }

  /** A page of older ones, the newest first. */
  takePast(messages: AnyMessageView[]) {
    for (const message of messages) {
      this.newMessages.delete(message.id)
      this.pastMessages.set(message.id, message)
    }
  }

  /** The newest page, where too much lies between it and what is there. */
  beginAnew(messages: AnyMessageView[]) {
    const newest = messages[0]?.rev ?? ''
    for (const {id, rev} of [...this.newMessages.values()]) {
      if (rev <= newest) this.newMessages.delete(id)
    }
    this.pastMessages.clear()
    this.takePast(messages)
  }

  /** A message that is there already stays where it stands; a new one goes before what is newer. */
  place(message: AnyMessageView) {
    if (this.replace(message)) return
    const {id, rev} = message
    const newer = [...this.newMessages.values()].filter(one => one.rev > rev)
    this.newMessages.set(id, message)
    for (const one of newer) {
      this.newMessages.delete(one.id)
      this.newMessages.set(one.id, one)
    }
  }

  replace(message: AnyMessageView): boolean {
    const place = [this.pastMessages, this.newMessages].find(messages => messages.has(message.id))
    place?.set(message.id, message)
    return !!place
  }

  remove(id: string): boolean {
    const wasPast = this.pastMessages.delete(id)
    return this.newMessages.delete(id) || wasPast
  }

  clear() {
    this.pastMessages.clear()
    this.newMessages.clear()
  }
}
