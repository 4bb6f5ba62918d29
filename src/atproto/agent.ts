import {createSerial} from '@/base/serial'
import {AtUri} from './ids/at-uri'
import {nextTid} from './ids/tid'
import type {Preference, Profile, Status} from './lexicon/actor'
import type {Like, Post, Repost} from './lexicon/feed'
import type {Block, Follow, ListBlock} from './lexicon/graph'
import type {Input, MethodId} from './lexicon/methods'
import type {StrongRef, WriteDelete} from './lexicon/repo'
import {validate} from './lexicon/validate'
import * as change from './preferences/change'
import {changeKnown} from './preferences/known'
import {type Preferences, readPreferences} from './preferences/read'
import {SessionAgent} from './session-agent'
import {type CallArguments, type CallOptions, isRecordMissing, isXrpcError, NO_ANSWER} from './xrpc'

/** Records that are read, changed and written: one at a time, for all agents of an account. */
const inTurn = createSerial()

const MAX_TRIES = 5

type New<T> = Omit<T, '$type' | 'createdAt'>

/** What an account does on the network. Anything that isn't here goes through `call`. */
export class Agent extends SessionAgent {
  /** The keys of records that may be there, by what they say: nobody answered. */
  private readonly inDoubt = new Map<string, string>()

  getProfile(params: Input<'app.zudi.actor.getProfile'>, options?: CallOptions) {
    return this.call('app.zudi.actor.getProfile', params, options)
  }

  getProfiles(params: Input<'app.zudi.actor.getProfiles'>, options?: CallOptions) {
    return this.call('app.zudi.actor.getProfiles', params, options)
  }

  resolveHandle(params: {handle: string}, options?: CallOptions) {
    return this.call('com.atproto.identity.resolveHandle', params, options)
  }

  /** The DID of an account that goes by its DID already, or by its handle. */
  async didOf(name: string): Promise<string> {
    return name.startsWith('did:') ? name : (await this.resolveHandle({handle: name})).data.did
  }

  uploadBlob(file: Input<'com.atproto.repo.uploadBlob'>, options?: CallOptions) {
    return this.call('com.atproto.repo.uploadBlob', file, options)
  }

  createModerationReport(
    report: Input<'com.atproto.moderation.createReport'>,
    options?: CallOptions,
  ) {
    return this.call('com.atproto.moderation.createReport', report, options)
  }

  async getPost({repo, rkey}: {repo: string; rkey: string}) {
    const collection = 'app.zudi.feed.post'
    const {data} = await this.call('com.atproto.repo.getRecord', {repo, collection, rkey})
    return {uri: data.uri, cid: data.cid ?? '', value: data.value as Post}
  }

  /**
   * Writes a record into the account's repository. Its key is made here when none is given. Where only the
   * answer was lost, the record is there: a second one, now or with the next try, would outlive its undoing.
   */
  async createRecord(collection: string, record: object, rkey?: string): Promise<StrongRef> {
    const content = JSON.stringify([collection, record])
    const tried = rkey ? undefined : this.inDoubt.get(content)
    this.inDoubt.delete(content)
    const place = {repo: this.assertDid, collection, rkey: rkey ?? tried ?? nextTid()}
    const value = {$type: collection, createdAt: new Date().toISOString(), ...record}
    try {
      const found = tried && (await this.findRecord(place))
      if (found) return found
      const {data} = await this.call('com.atproto.repo.createRecord', {...place, record: value})
      return {uri: data.uri, cid: data.cid}
    } catch (error) {
      const isLost = isXrpcError(error) && error.status === NO_ANSWER
      const found = isLost && (await this.findRecord(place).catch(() => undefined))
      if (found) return found
      if (isLost || tried) this.inDoubt.set(content, place.rkey)
      throw error
    }
  }

  /** A record of the account, if it is there. */
  async findRecord(place: Input<'com.atproto.repo.getRecord'>) {
    const found = await this.readOwn(place)
    return found && {uri: found.uri, cid: found.cid ?? ''}
  }

  /** For what does no more when it is done twice: where no answer came, it is asked for once more. */
  async callSurely<Id extends MethodId>(id: Id, ...args: CallArguments<Id>) {
    const {did} = this
    try {
      return await this.call(id, ...args)
    } catch (error) {
      const isLost = isXrpcError(error) && error.status === NO_ANSWER
      if (!isLost || this.did !== did) throw error
      return this.call(id, ...args)
    }
  }

  /** Takes a record of the account back, by its address. */
  async deleteRecord(uri: string) {
    const place = {repo: this.assertDid, ...this.ownPlace(uri)}
    await this.callSurely('com.atproto.repo.deleteRecord', place)
  }

  /** The deletion of a record of the account, for a call that writes many. */
  deletionOf(uri: string): WriteDelete {
    return {$type: 'com.atproto.repo.applyWrites#delete', ...this.ownPlace(uri)}
  }

  /** A stranger's record may have the key of an own one, which must not go in its place. */
  private ownPlace(uri: string) {
    const {host, collection, rkey} = new AtUri(uri)
    if (host !== this.assertDid) throw new Error('The record belongs to another account')
    return {collection, rkey}
  }

  post(post: New<Post> & {createdAt?: string}) {
    return this.createRecord('app.zudi.feed.post', post)
  }

  deletePost(uri: string) {
    return this.deleteRecord(uri)
  }

  like(uri: string, cid: string, via?: StrongRef) {
    const like: New<Like> = {subject: {uri, cid}, via}
    return this.createRecord('app.zudi.feed.like', like)
  }

  deleteLike(uri: string) {
    return this.deleteRecord(uri)
  }

  repost(uri: string, cid: string, via?: StrongRef) {
    const repost: New<Repost> = {subject: {uri, cid}, via}
    return this.createRecord('app.zudi.feed.repost', repost)
  }

  deleteRepost(uri: string) {
    return this.deleteRecord(uri)
  }

  follow(did: string, via?: StrongRef) {
    const follow: New<Follow> = {subject: did, via}
    return this.createRecord('app.zudi.graph.follow', follow)
  }

  deleteFollow(uri: string) {
    return this.deleteRecord(uri)
  }

  block(did: string) {
    const block: New<Block> = {subject: did}
    return this.createRecord('app.zudi.graph.block', block)
  }

  unblock(uri: string) {
    return this.deleteRecord(uri)
  }

  mute(actor: string) {
    return this.callSurely('app.zudi.graph.muteActor', {actor})
  }

  unmute(actor: string) {
    return this.callSurely('app.zudi.graph.unmuteActor', {actor})
  }

  muteModList(list: string) {
    return this.callSurely('app.zudi.graph.muteActorList', {list})
  }

  unmuteModList(list: string) {
    return this.callSurely('app.zudi.graph.unmuteActorList', {list})
  }

  blockModList(list: string) {
    const block: New<ListBlock> = {subject: list}
    return this.createRecord('app.zudi.graph.listblock', block)
  }

  /** The list's view tells the address of the account's own block. */
  async unblockModList(list: string) {
    const {data} = await this.call('app.zudi.graph.getList', {list, limit: 1})
    const block = data.list.viewer?.blocked
    if (block) await this.deleteRecord(block)
  }

  /** Changes the account's profile. */
  upsertProfile(update: (old: Profile | undefined) => Profile | Promise<Profile>) {
    return this.upsertSelf('app.zudi.actor.profile', update)
  }

  /** Says what the account is doing now. */
  putStatus(status: Omit<Status, '$type'>) {
    // Nothing is taken over from the one before: where it can't be read, the guard tells whether there is one.
    return this.upsertSelf(
      'app.zudi.actor.status',
      () => status,
      () => undefined,
    )
  }

  /**
   * Changes the one record of a kind. When somebody else changed it in between, the change is made again
   * on what they left.
   */
  private upsertSelf<Kept extends object>(
    collection: 'app.zudi.actor.profile' | 'app.zudi.actor.status',
    update: (old: Kept | undefined) => object | Promise<object>,
    onUnread?: () => undefined,
  ) {
    const repo = this.assertDid
    const place = {repo, collection, rkey: 'self'}
    return inTurn(`${repo} ${collection}`, async () => {
      for (let tries = 1; ; tries++) {
        const old = await this.readOwn(place).catch(onUnread)
        const record = {...(await update(old?.value as Kept | undefined)), $type: collection}
        const checked = validate(collection, record)
        if (!checked.success) throw checked.error
        try {
          const swapRecord = old?.cid ?? null
          const {data} = await this.call('com.atproto.repo.putRecord', {
            ...place,
            record,
            swapRecord,
          })
          return data
        } catch (error) {
          if (tries >= MAX_TRIES || !isXrpcError(error, 'InvalidSwap')) throw error
        }
      }
    })
  }

  /** The record as it stands; nothing where there is none. */
  async readOwn(place: Input<'com.atproto.repo.getRecord'>) {
    try {
      return (await this.call('com.atproto.repo.getRecord', place)).data
    } catch (error) {
      if (!isRecordMissing(error)) throw error
    }
  }

  /** Also makes the account's labelers those of every later call. */
  async getPreferences(): Promise<Preferences> {
    const {data} = await this.call('app.zudi.actor.getPreferences')
    return this.read(data.preferences)
  }

  setPersonalDetails(details: Parameters<typeof change.setPersonalDetails>[0]) {
    return this.updatePreferences(change.setPersonalDetails(details))
  }

  setInterestsPref(interests: Parameters<typeof change.setInterests>[0]) {
    return this.updatePreferences(change.setInterests(interests))
  }

  async setPostInteractionSettings(
    settings: Parameters<typeof change.setPostInteractionSettings>[0],
  ) {
    return this.updatePreferences(change.setPostInteractionSettings(settings))
  }

  /**
   * Reads, changes and writes the preferences, one change at a time:
   *
   *     await agent.updatePreferences(addSavedFeeds([feed]))
   */
  updatePreferences(make: change.PreferenceChange): Promise<Preferences> {
    const did = this.assertDid
    return inTurn(`${did} preferences`, async () => {
      const {data} = await this.call('app.zudi.actor.getPreferences')
      const preferences = changeKnown(data.preferences, make)
      if (this.did !== did) throw new Error('The account has changed')
      await this.call('app.zudi.actor.putPreferences', {preferences})
      return this.read(preferences)
    })
  }

  private read(list: Preference[]) {
    const preferences = readPreferences(list)
    this.labelers = preferences.moderationPrefs.labelers.map(({did}) => did)
    return preferences
  }
}
