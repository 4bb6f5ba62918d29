import type {ProfileView} from './actor'
import type {MessageRef} from './chat'
import type {Nothing, Procedure, Query} from './method'
import type {BlobRef, RepoRef, StrongRef} from './repo'

/** What a service answers about the account that signs in or resumes. */
export interface SessionAnswer {
  accessJwt: string
  refreshJwt: string
  did: string
  handle: string
  didDoc?: unknown
  email?: string
  emailConfirmed?: boolean
  emailAuthFactor?: boolean
  active?: boolean
  /** Why the account is not active: "takendown", "suspended", "deactivated". */
  status?: string
}

export interface ServiceDescription {
  did: string
  availableUserDomains: string[]
  inviteCodeRequired?: boolean
  phoneVerificationRequired?: boolean
  links?: {privacyPolicy?: string; termsOfService?: string}
  contact?: {email?: string}
}

export interface AppPassword {
  name: string
  createdAt: string
  privileged?: boolean
}

export interface ModerationReport {
  reasonType: string
  reason?: string
  subject:
    | (RepoRef & {$type: 'com.atproto.admin.defs#repoRef'})
    | (StrongRef & {$type: 'com.atproto.repo.strongRef'})
    | MessageRef
}

export interface ServerMethods {
  'com.atproto.server.createSession': Procedure<
    {identifier: string; password: string; authFactorToken?: string; allowTakendown?: boolean},
    SessionAnswer
  >
  'com.atproto.server.createAccount': Procedure<
    {
      handle: string
      email?: string
      password?: string
      inviteCode?: string
      verificationCode?: string
      verificationPhone?: string
      /** What a verified phone number was answered with; signs up without an e-mail address. */
      phoneTicket?: string
      did?: string
    },
    SessionAnswer
  >
  'com.atproto.server.refreshSession': Procedure<Nothing, SessionAnswer>
  'com.atproto.server.getSession': Query<Nothing, Omit<SessionAnswer, 'accessJwt' | 'refreshJwt'>>
  'com.atproto.server.deleteSession': Procedure<Nothing>
  'com.atproto.server.describeServer': Query<Nothing, ServiceDescription>
  'com.atproto.server.getServiceAuth': Query<
    {aud: string; lxm?: string; exp?: number},
    {token: string}
  >
  'com.atproto.server.requestEmailConfirmation': Procedure<Nothing>
  'com.atproto.server.confirmEmail': Procedure<{email: string; token: string}>
  'com.atproto.server.requestEmailUpdate': Procedure<Nothing, {tokenRequired: boolean}>
  'com.atproto.server.updateEmail': Procedure<{
    email: string
    emailAuthFactor?: boolean
    token?: string
  }>
  'com.atproto.server.requestPasswordReset': Procedure<{email: string}>
  'com.atproto.server.resetPassword': Procedure<{token: string; password: string}>
  'com.atproto.server.listAppPasswords': Query<Nothing, {passwords: AppPassword[]}>
  'com.atproto.server.createAppPassword': Procedure<
    {name: string; privileged?: boolean},
    AppPassword & {password: string}
  >
  'com.atproto.server.revokeAppPassword': Procedure<{name: string}>
  'com.atproto.server.requestAccountDelete': Procedure<Nothing>
  'com.atproto.server.deleteAccount': Procedure<{did: string; password: string; token: string}>
  'com.atproto.server.deactivateAccount': Procedure<{deleteAfter?: string}>
  'com.atproto.server.activateAccount': Procedure<Nothing>
  'com.atproto.identity.resolveHandle': Query<{handle: string}, {did: string}>
  'com.atproto.identity.updateHandle': Procedure<{handle: string}>
  'com.atproto.moderation.createReport': Procedure<
    ModerationReport,
    {id: number; reasonType: string; reportedBy: string; createdAt: string}
  >
  'com.atproto.temp.checkSignupQueue': Query<
    Nothing,
    {activated: boolean; placeInQueue?: number; estimatedTimeMs?: number}
  >
  'com.atproto.temp.checkHandleAvailability': Query<
    {handle: string; email?: string; birthDate?: string},
    {
      handle: string
      result:
        | {$type: 'com.atproto.temp.checkHandleAvailability#resultAvailable'}
        | {
            $type: 'com.atproto.temp.checkHandleAvailability#resultUnavailable'
            suggestions: {handle: string; method: string}[]
          }
    }
  >
}

export interface ContactMethods {
  'app.zudi.contact.startPhoneVerification': Procedure<{phone: string}, Nothing>
  'app.zudi.contact.verifyPhone': Procedure<{phone: string; code: string}, {token: string}>
  'app.zudi.contact.importContacts': Procedure<
    {token: string; contacts: string[]},
    {matchesAndContactIndexes: {match: ProfileView; contactIndex: number}[]}
  >
  'app.zudi.contact.dismissMatch': Procedure<{subject: string}, Nothing>
  /** Whom the last address book had matched, without those who were dismissed. */
  'app.zudi.contact.getMatches': Query<Nothing, {matches: ProfileView[]}>
  'app.zudi.contact.removeData': Procedure<Nothing, Nothing>
}

export interface JobStatus {
  jobId: string
  did: string
  state: 'JOB_STATE_COMPLETED' | 'JOB_STATE_FAILED' | (string & {})
  progress?: number
  blob?: BlobRef
  error?: string
  message?: string
}

export interface VideoMethods {
  'app.zudi.video.getUploadLimits': Query<
    Nothing,
    {
      canUpload: boolean
      remainingDailyVideos?: number
      remainingDailyBytes?: number
      message?: string
      error?: string
    }
  >
  'app.zudi.video.getJobStatus': Query<{jobId: string}, {jobStatus: JobStatus}>
}
