/*
 * Describes chat data as it travels as JSON, together with the calls that fetch and change it.
 * `ChatMethods` maps a method name to its parameters and answer, and most answers are built from
 * `ConvoView` or the message views. `ChatTypes` maps a `$type` name to its shape, so code that has
 * read a name can look up the type. A message goes in as `MessageInput` and comes back as
 * `MessageView`; changes to conversations are read as `LogEntry` items from `getLog`. All of it is
 * erased at compile time, so incoming data is not checked here.
 */
import type {ActorViewerState, ProfileAssociated, VerificationState} from './actor'
import type {RecordEmbed, RecordView} from './embed'
import type {Label} from './label'
import type {Paging, Procedure, Query} from './method'
import type {Facet} from './richtext'

/** The record "self" that says who may write to an account. */
export interface ChatDeclaration {
  $type: 'chat.zudi.actor.declaration'
  /**
   * `string & {}` accepts any other string while editors still suggest the three literals. Code
   * that switches on this value therefore needs a default branch.
   */
  allowIncoming: 'all' | 'following' | 'none' | (string & {})
}

export interface ChatProfileViewBasic {
  $type?: 'chat.zudi.actor.defs#profileViewBasic'
  did: string
  handle: string
  displayName?: string
  avatar?: string
  associated?: ProfileAssociated
  viewer?: ActorViewerState
  labels?: Label[]
  createdAt?: string
  /**
   * Optional, so `undefined` has to be handled apart from an explicit `false`.
   */
  chatDisabled?: boolean
  verification?: VerificationState
}

export interface MessageInput {
  $type?: 'chat.zudi.convo.defs#messageInput'
  text: string
  facets?: Facet[]
  /**
   * Going in, this is a bare reference to a record. Images, video and link cards do not fit this
   * type.
   */
  embed?: RecordEmbed
}

export interface MessageSender {
  $type?: 'chat.zudi.convo.defs#messageViewSender'
  did: string
}

export interface ReactionView {
  $type?: 'chat.zudi.convo.defs#reactionView'
  value: string
  sender: {did: string}
  createdAt: string
}

export interface MessageView {
  $type?: 'chat.zudi.convo.defs#messageView'
  id: string
  rev: string
  text: string
  facets?: Facet[]
  /**
   * Coming back, the reference has become a view, which may also say that the record is missing,
   * blocked or detached.
   */
  embed?: RecordView
  reactions?: ReactionView[]
  sender: MessageSender
  sentAt: string
}

export interface DeletedMessageView {
  $type?: 'chat.zudi.convo.defs#deletedMessageView'
  id: string
  rev: string
  sender: MessageSender
  sentAt: string
}

/**
 * Turns an optional `$type` into a required one. In a union the name must be present, since a
 * value without it could not be told apart by `$type`.
 */
type Typed<T, Name extends string> = Omit<T, '$type'> & {$type: Name}

/**
 * A plain `MessageView`, such as the answer of `sendMessage`, does not fit here until its `$type`
 * is filled in, because there the field is optional.
 */
export type AnyMessageView =
  | Typed<MessageView, 'chat.zudi.convo.defs#messageView'>
  | Typed<DeletedMessageView, 'chat.zudi.convo.defs#deletedMessageView'>

export interface ConvoView {
  $type?: 'chat.zudi.convo.defs#convoView'
  id: string
  rev: string
  members: ChatProfileViewBasic[]
  lastMessage?: AnyMessageView
  /**
   * Holds the reaction together with the message it belongs to. The message here is a
   * `MessageView`, so its text can be read without first ruling out a deleted one.
   */
  lastReaction?: {
    $type: 'chat.zudi.convo.defs#messageAndReactionView'
    message: MessageView
    reaction: ReactionView
  }
  muted: boolean
  /**
   * May be absent or a string other than the two named, so testing for "not request" is not the
   * same as testing for "accepted".
   */
  status?: 'request' | 'accepted' | (string & {})
  unreadCount: number
}

interface LogBase {
  rev: string
  convoId: string
}

/** One change of the account's conversations. `$type` names its kind. */
export type LogEntry =
  | (LogBase & {
      /**
       * These kinds carry just `rev` and `convoId`; a reader that needs the conversation itself
       * has to get it elsewhere, for instance with `getConvo`.
       */
      $type:
        | 'chat.zudi.convo.defs#logBeginConvo'
        | 'chat.zudi.convo.defs#logAcceptConvo'
        | 'chat.zudi.convo.defs#logLeaveConvo'
        | 'chat.zudi.convo.defs#logMuteConvo'
        | 'chat.zudi.convo.defs#logUnmuteConvo'
    })
  | (LogBase & {
      $type:
        | 'chat.zudi.convo.defs#logCreateMessage'
        | 'chat.zudi.convo.defs#logDeleteMessage'
        | 'chat.zudi.convo.defs#logReadMessage'
      /**
       * Can be a deleted message, which has no `text`; check `message.$type` before reading it.
       */
      message: AnyMessageView
    })
  | (LogBase & {
      $type: 'chat.zudi.convo.defs#logAddReaction' | 'chat.zudi.convo.defs#logRemoveReaction'
      message: AnyMessageView
      reaction: ReactionView
    })

/** What a report about a message names. */
export interface MessageRef {
  $type: 'chat.zudi.convo.defs#messageRef'
  did: string
  convoId: string
  messageId: string
}

/**
 * Each key repeats the `$type` literal of its interface. The compiler does not compare the two, so
 * a rename has to be made in both places.
 */
export interface ChatTypes {
  'chat.zudi.actor.declaration': ChatDeclaration
  'chat.zudi.actor.defs#profileViewBasic': ChatProfileViewBasic
  'chat.zudi.convo.defs#messageView': MessageView
  'chat.zudi.convo.defs#deletedMessageView': DeletedMessageView
  'chat.zudi.convo.defs#convoView': ConvoView
  'chat.zudi.convo.defs#messageRef': MessageRef
}

/**
 * Answers are wrapped unevenly: `sendMessage` returns the message itself, `addReaction` returns it
 * under `message`, and `muteConvo` returns the conversation under `convo`. In `sendMessageBatch`
 * each item names its own `convoId`, so one call may serve several conversations. `acceptConvo`
 * may answer without a `rev`.
 */
export interface ChatMethods {
  'chat.zudi.convo.getConvo': Query<{convoId: string}, {convo: ConvoView}>
  'chat.zudi.convo.getConvoForMembers': Query<{members: string[]}, {convo: ConvoView}>
  'chat.zudi.convo.getConvoAvailability': Query<
    {members: string[]},
    {canChat: boolean; convo?: ConvoView}
  >
  'chat.zudi.convo.listConvos': Query<
    {readState?: 'unread'; status?: 'request' | 'accepted'} & Paging,
    {cursor?: string; convos: ConvoView[]}
  >
  'chat.zudi.convo.getMessages': Query<
    {convoId: string} & Paging,
    {cursor?: string; messages: AnyMessageView[]}
  >
  'chat.zudi.convo.getLog': Query<{cursor?: string}, {cursor?: string; logs: LogEntry[]}>
  'chat.zudi.convo.sendMessage': Procedure<{convoId: string; message: MessageInput}, MessageView>
  'chat.zudi.convo.sendMessageBatch': Procedure<
    {items: {convoId: string; message: MessageInput}[]},
    {items: MessageView[]}
  >
  'chat.zudi.convo.deleteMessageForSelf': Procedure<
    {convoId: string; messageId: string},
    DeletedMessageView
  >
  'chat.zudi.convo.addReaction': Procedure<
    {convoId: string; messageId: string; value: string},
    {message: MessageView}
  >
  'chat.zudi.convo.removeReaction': Procedure<
    {convoId: string; messageId: string; value: string},
    {message: MessageView}
  >
  'chat.zudi.convo.acceptConvo': Procedure<{convoId: string}, {rev?: string}>
  'chat.zudi.convo.leaveConvo': Procedure<{convoId: string}, {convoId: string; rev: string}>
  'chat.zudi.convo.muteConvo': Procedure<{convoId: string}, {convo: ConvoView}>
  'chat.zudi.convo.unmuteConvo': Procedure<{convoId: string}, {convo: ConvoView}>
  'chat.zudi.convo.updateRead': Procedure<{convoId: string; messageId?: string}, {convo: ConvoView}>
  'chat.zudi.convo.updateAllRead': Procedure<
    {status?: 'request' | 'accepted'},
    {updatedCount: number}
  >
}
