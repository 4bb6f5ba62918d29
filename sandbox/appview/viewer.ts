import type {
  ActorViewerState,
  Profile,
  ProfileView,
  ProfileViewBasic,
  ProfileViewDetailed,
  Status,
  StatusView,
  VerificationState,
} from '@/atproto/lexicon/actor'
import type {Label, SelfLabels} from '@/atproto/lexicon/label'
import type {BlobRef} from '@/atproto/lexicon/repo'
import {XrpcError} from '../http/errors'
import type {Call} from '../http/xrpc'
import type {Account} from '../world/accounts'
import {allowedBy} from '../world/gates'
import {LABELER_DID, NETWORK_LABELER_DID, VERIFIERS} from '../world/identities'
import {type Stored, typed} from '../world/repos'
import type {Service, World} from '../world/world'
import {listBasic, starterPackAt, starterPackBasic} from './things'

type ImageKind = 'avatar' | 'banner' | 'feed_thumbnail' | 'feed_fullsize'

const KNOWN_FOLLOWERS = 5

/** Whose labels the services give when a request names no labelers: the own ones trust both. */
const usualLabelers = (service: Service) =>
  service === 'pds' || service === 'appView'
    ? `${LABELER_DID};redact, ${NETWORK_LABELER_DID};redact`
    : `${NETWORK_LABELER_DID};redact`

/**
 * The network as one account sees it. `trusted` is false when the account was only named, not signed
 * in: then nothing shows that others could not read from public records.
 */
export class Viewer {
  /** Labelers by DID: true for those whose word is final. */
  private readonly labelers: Map<string, boolean>

  constructor(
    readonly world: World,
    private readonly service: Service,
    readonly did = '',
    readonly trusted = Boolean(did),
    labelers = usualLabelers(service),
  ) {
    const entries = labelers.split(',').map(entry => entry.trim().split(';'))
    this.labelers = new Map(entries.map(([labeler, right]) => [labeler, right === 'redact']))
  }

  /** What the account told the AppView in private. */
  get privately() {
    return this.trusted ? this.world.network.privateOf(this.did) : undefined
  }

  /** The account of a DID or handle, when it can be shown. */
  find(actor: string): Account {
    const account = this.world.accounts.find(actor)
    if (!account) throw new XrpcError('InvalidRequest', 'Profile not found')
    if (account.status === 'takendown') {
      throw new XrpcError('AccountTakedown', 'Account has been suspended')
    }
    if (account.status) throw new XrpcError('AccountDeactivated', 'Account is deactivated')
    return account
  }

  get isOwnService() {
    return this.service === 'pds' || this.service === 'appView'
  }

  /** Own services give addresses of the own data server, whoever hosts the file. */
  image(did: string, {ref}: BlobRef, kind: ImageKind) {
    const {backend, pds} = this.world.addresses
    return this.isOwnService
      ? `${pds}/xrpc/com.atproto.sync.getBlob?did=${encodeURIComponent(did)}&cid=${ref.$link}`
      : `${backend}/img/${kind}/plain/${did}/${ref.$link}@jpeg`
  }

  video(did: string, {ref}: BlobRef) {
    return `${this.world.addresses.backend}/video/${encodeURIComponent(did)}/${ref.$link}`
  }

  /** Labels of a record or account: its author's own, and those of labelers. */
  labels(uri: string, did: string, own: SelfLabels | undefined, cts: string): Label[] {
    const self = (own?.values ?? []).map(({val}) => ({src: did, uri, val, cts}))
    const given = this.world.network.labels.filter(
      label => label.uri === uri && this.labelers.has(label.src),
    )
    return [...self, ...given]
  }

  /** Its author has left or was taken down, or a labeler whose word is final took it down. */
  isGone({did, uri}: Stored<unknown>) {
    const author = this.world.accounts.get(did)
    const isTakenDown = ({uri: of, val, src}: Label) =>
      of === uri && val === '!takedown' && this.labelers.get(src)
    return !author || Boolean(author.status) || this.world.network.labels.some(isTakenDown)
  }

  isBlockedEitherWay(did: string) {
    const {blocks} = this.world.network
    const alone = blocks.get(this.did, did) || blocks.get(did, this.did)
    return Boolean(
      this.did && (alone || this.blockingList(did) || this.blockingList(this.did, did)),
    )
  }

  isMuted(did: string) {
    return Boolean(this.privately?.mutes.has(did) || this.mutingList(did))
  }

  /** Shown to signed-in people only, and this is a guest, or somebody who was only named. */
  isHiddenFromGuests(did: string) {
    if (this.trusted) return false
    const {labels} = this.profile(did)
    return Boolean(labels?.values.some(({val}) => val === '!no-unauthenticated'))
  }

  basic(did: string): ProfileViewBasic {
    const account = this.world.accounts.get(did)
    const {displayName, avatar, labels, pronouns} = this.profile(did)
    const hasLabeler = this.world.repos.get(`at://${did}/app.zudi.labeler.service/self`)
    return {
      did,
      handle: account?.handle ?? 'missing.invalid',
      displayName,
      pronouns,
      avatar: avatar && this.image(did, avatar, 'avatar'),
      associated: {
        chat: {allowIncoming: allowedBy(this.world.repos, did)},
        activitySubscription: {allowSubscriptions: 'followers'},
        ...(hasLabeler && {labeler: true}),
      },
      viewer: this.relation(did),
      labels: [
        ...this.labels(`at://${did}/app.zudi.actor.profile/self`, did, labels, this.since(did)),
        ...this.labels(did, did, undefined, this.since(did)),
      ],
      createdAt: this.since(did),
      verification: this.verification(did),
      status: this.status(did),
    }
  }

  person(did: string): ProfileView {
    const {description} = this.profile(did)
    return {...this.basic(did), $type: undefined, description, indexedAt: this.since(did)}
  }

  detailed(did: string): ProfileViewDetailed {
    const {network, repos} = this.world
    const {banner, pinnedPost, website, joinedViaStarterPack: joinedVia} = this.profile(did)
    const pack = joinedVia && starterPackAt(this, joinedVia.uri)
    const person = this.person(did)
    const count = (collection: string) => repos.list(did, collection).length
    return {
      ...person,
      $type: undefined,
      website,
      banner: banner && this.image(did, banner, 'banner'),
      followersCount: network.follows.to(did).size + (network.crowds.get(did) ?? 0),
      followsCount: network.follows.from(did).size,
      postsCount: count('app.zudi.feed.post'),
      pinnedPost,
      joinedViaStarterPack: pack && starterPackBasic(this, pack),
      associated: {
        ...person.associated,
        lists: count('app.zudi.graph.list'),
        feedgens: count('app.zudi.feed.generator'),
        starterPacks: count('app.zudi.graph.starterpack'),
      },
      viewer: person.viewer && {...person.viewer, knownFollowers: this.knownFollowers(did)},
    }
  }

  /** Followers of an account that the viewer follows. */
  followersKnown(did: string): string[] {
    const {follows} = this.world.network
    const mine = follows.from(this.did)
    return [...follows.to(did).keys()].filter(follower => mine.has(follower))
  }

  private knownFollowers(did: string) {
    const known = this.followersKnown(did)
    if (!known.length || did === this.did) return
    const followers = known.slice(0, KNOWN_FOLLOWERS).map(one => this.basic(one))
    return {count: known.length, followers}
  }

  private relation(did: string): ActorViewerState | undefined {
    if (!this.did) return
    const {follows, blocks} = this.world.network
    return {
      muted: this.isMuted(did),
      mutedByList: this.mutingList(did),
      blockedBy: Boolean(blocks.get(did, this.did) || this.blockingList(this.did, did)),
      blocking: blocks.get(this.did, did)?.uri,
      blockingByList: this.blockingList(did),
      following: follows.get(this.did, did)?.uri,
      followedBy: follows.get(did, this.did)?.uri,
      activitySubscription: this.privately?.subscriptions.get(did),
    }
  }

  /** The list through which the viewer muted the account. */
  private mutingList(did: string) {
    return this.listWith([...(this.privately?.listMutes ?? [])], did)
  }

  private blockingList(did: string, by = this.did) {
    const blocked = this.world.repos.list(by, 'app.zudi.graph.listblock')
    return this.listWith(
      blocked.map(({value}) => String(value.subject)),
      did,
    )
  }

  private listWith(lists: string[], member: string) {
    const {lists: known, members} = this.world.network
    const found = lists
      .map(uri => known.get(uri))
      .find(list => list && members.get(list.uri, member))
    return found && listBasic(this, found)
  }

  private verification(did: string): VerificationState | undefined {
    const records = this.world.network.verifications.get(did) ?? []
    const isVerifier = VERIFIERS.includes(did)
    if (!records.length && !isVerifier) return
    const handle = this.world.accounts.get(did)?.handle
    const {displayName = ''} = this.profile(did)
    const verifications = records.map(({uri, did: issuer, value}) => ({
      issuer,
      uri,
      isValid:
        VERIFIERS.includes(issuer) && value.handle === handle && value.displayName === displayName,
      createdAt: value.createdAt,
    }))
    const isVerified = verifications.some(({isValid}) => isValid)
    return {
      verifications,
      verifiedStatus: isVerified ? 'valid' : records.length ? 'invalid' : 'none',
      trustedVerifierStatus: isVerifier ? 'valid' : 'none',
    }
  }

  /** What the account is doing now, until its time is over. */
  private status(did: string): StatusView | undefined {
    const record = this.world.repos.get(`at://${did}/app.zudi.actor.status/self`)
    if (!record) return
    const {status, embed, durationMinutes = 60, createdAt} = typed<Status>(record).value
    const ends = Date.parse(createdAt) + durationMinutes * 60_000
    const {external} = embed ?? {}
    return {
      uri: record.uri,
      cid: record.cid,
      status,
      record: record.value,
      embed: external && {
        $type: 'app.zudi.embed.external#view',
        external: {
          ...external,
          thumb: external.thumb && this.image(did, external.thumb, 'feed_thumbnail'),
        },
      },
      expiresAt: new Date(ends).toISOString(),
      isActive: ends > Date.now(),
    }
  }

  private profile(did: string): Partial<Profile> {
    const record = this.world.repos.get(`at://${did}/app.zudi.actor.profile/self`)
    return (record?.value ?? {}) as Partial<Profile>
  }

  private since(did: string) {
    return this.world.accounts.get(did)?.createdAt ?? new Date(0).toISOString()
  }
}

export const viewerOf = ({world, service, viewer, http}: Call) =>
  new Viewer(world, service, viewer, undefined, http.req.header('atproto-accept-labelers'))
