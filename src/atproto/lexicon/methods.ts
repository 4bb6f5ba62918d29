import type {ActorMethods} from './actor'
import type {AgeMethods} from './ageassurance'
import type {ChatMethods} from './chat'
import type {BookmarkMethods, DraftMethods} from './draft'
import type {FeedMethods} from './feed'
import type {GraphMethods} from './graph'
import type {LabelerMethods} from './labeler'
import type {NotificationMethods} from './notification'
import type {RepoMethods} from './repo'
import type {ContactMethods, ServerMethods, VideoMethods} from './server'
import type {UnspeccedMethods} from './unspecced'

/** Every method that the app calls, by its id. */
export interface Methods
  extends ActorMethods,
    AgeMethods,
    BookmarkMethods,
    ChatMethods,
    ContactMethods,
    DraftMethods,
    FeedMethods,
    GraphMethods,
    LabelerMethods,
    NotificationMethods,
    RepoMethods,
    ServerMethods,
    UnspeccedMethods,
    VideoMethods {}

export type MethodId = keyof Methods
export type Input<Id extends MethodId> = Methods[Id]['input']
export type Output<Id extends MethodId> = Methods[Id]['output']

type ProcedureId = {
  [Id in MethodId]: Methods[Id]['kind'] extends 'procedure' ? Id : never
}[MethodId]

/** The methods that are sent as a POST; all others are a GET. */
const procedures: Record<ProcedureId, true> = {
  'app.zudi.actor.putPreferences': true,
  'app.zudi.ageassurance.begin': true,
  'app.zudi.bookmark.createBookmark': true,
  'app.zudi.bookmark.deleteBookmark': true,
  'app.zudi.contact.dismissMatch': true,
  'app.zudi.contact.removeData': true,
  'app.zudi.contact.importContacts': true,
  'app.zudi.contact.startPhoneVerification': true,
  'app.zudi.contact.verifyPhone': true,
  'app.zudi.draft.createDraft': true,
  'app.zudi.draft.deleteDraft': true,
  'app.zudi.draft.updateDraft': true,
  'app.zudi.feed.sendInteractions': true,
  'app.zudi.graph.muteActor': true,
  'app.zudi.graph.muteActorList': true,
  'app.zudi.graph.muteThread': true,
  'app.zudi.graph.unmuteActor': true,
  'app.zudi.graph.unmuteActorList': true,
  'app.zudi.graph.unmuteThread': true,
  'app.zudi.notification.putActivitySubscription': true,
  'app.zudi.notification.putPreferencesV2': true,
  'app.zudi.notification.registerPush': true,
  'app.zudi.notification.unregisterPush': true,
  'app.zudi.notification.updateSeen': true,
  'chat.zudi.convo.acceptConvo': true,
  'chat.zudi.convo.addReaction': true,
  'chat.zudi.convo.deleteMessageForSelf': true,
  'chat.zudi.convo.leaveConvo': true,
  'chat.zudi.convo.muteConvo': true,
  'chat.zudi.convo.removeReaction': true,
  'chat.zudi.convo.sendMessage': true,
  'chat.zudi.convo.sendMessageBatch': true,
  'chat.zudi.convo.unmuteConvo': true,
  'chat.zudi.convo.updateAllRead': true,
  'chat.zudi.convo.updateRead': true,
  'com.atproto.identity.updateHandle': true,
  'com.atproto.moderation.createReport': true,
  'com.atproto.repo.applyWrites': true,
  'com.atproto.repo.createRecord': true,
  'com.atproto.repo.deleteRecord': true,
  'com.atproto.repo.putRecord': true,
  'com.atproto.repo.uploadBlob': true,
  'com.atproto.server.activateAccount': true,
  'com.atproto.server.confirmEmail': true,
  'com.atproto.server.createAccount': true,
  'com.atproto.server.createAppPassword': true,
  'com.atproto.server.createSession': true,
  'com.atproto.server.deactivateAccount': true,
  'com.atproto.server.deleteAccount': true,
  'com.atproto.server.deleteSession': true,
  'com.atproto.server.refreshSession': true,
  'com.atproto.server.requestAccountDelete': true,
  'com.atproto.server.requestEmailConfirmation': true,
  'com.atproto.server.requestEmailUpdate': true,
  'com.atproto.server.requestPasswordReset': true,
  'com.atproto.server.resetPassword': true,
  'com.atproto.server.revokeAppPassword': true,
  'com.atproto.server.updateEmail': true,
}

export function isProcedure(id: MethodId): id is ProcedureId {
  return id in procedures
}
