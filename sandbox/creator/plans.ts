/*
 * Keeps the planned posts of a world and puts them into their authors' repos when their time
 * comes. A plan goes from scheduled to publishing and ends as published or failed; `publishDue`
 * and `comes` both lead into the same private `publish`. Rows are changed in place, so whoever
 * holds a row from `find` sees its new status. `plansOf` gives the store that belongs to a world
 * and lets the world's other side set off the publishing.
 */
import {nextTid} from '@/atproto/ids/tid'
import {findPreference} from '@/atproto/preferences/read'
import {RichText} from '@/atproto/rich-text/rich-text'
import {XrpcError} from '@/atproto/xrpc'
import type {ScheduledPostStatus} from '@/lib/composer/api/plans'
import {createPostgateRecord} from '@/lib/posts/who-may-quote'
import {createThreadgateRecord} from '@/lib/posts/who-may-reply'
import {resolveRT} from '@/state/composer/finish'
import {otherSideOf} from '../controls/other-side'
import {checkRecord} from '../pds/record-rules'
import {didOf} from '../world/identities'
import {Shelf} from '../world/market/shelf'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {PLANS} from './plans-seed'

const HALF_HOUR = 1800_000

/** When people read. */
const READ_AT = [9, 12, 18]

/** People plan for whole and half hours, and for those of the day. */
function inHours(hours: number) {
  const halves = (Date.now() + hours * 2 * HALF_HOUR) / HALF_HOUR
  // Rounds away from now, so that a plan ahead stays ahead and a past one stays past. At 10:10, 3
  // hours give 13:30 and -0.01 gives 10:00.
  const at = new Date((hours > 0 ? Math.ceil(halves) : Math.floor(halves)) * HALF_HOUR)
  // More than a day away, the date is no longer today's, so a new hour cannot carry the time
  // across now. 26 leaves 2 when divided by 3 and lands on 18:00, in the time zone of the process.
  if (Math.abs(hours) > 24) at.setHours(READ_AT[Math.floor(Math.abs(hours)) % 3], 0)
  return at.toISOString()
}
const POST = 'app.zudi.feed.post'

export interface PlannedPost {
  id: string
  text: string
  scheduled_at?: string
  status: ScheduledPostStatus
  uri?: string
  /** Why it did not go out, in each language. */
  error?: readonly [en: string, fr: string, ar: string]
}

const REFUSED = [
  'The post could not be published.',
  'La publication n’a pas pu sortir.',
  'تعذّر نشر المنشور.',
] as const

/** What creators have planned to post. It goes out by itself. */
export class Plans {
  private readonly shelf = new Shelf<PlannedPost>()

  constructor(private readonly world: World) {
    for (const [by, seeds] of Object.entries(PLANS)) {
      for (const [at, [hours, status, text, error]] of seeds.entries()) {
        this.add(didOf(by), {
          id: `plan-${by}-${at + 1}`,
          text,
          status,
          error,
          scheduled_at: hours === undefined ? undefined : inHours(hours),
        })
      }
    }
    this.addPublished(didOf('youssef'))
  }

  /** Posts of somebody who has planned each of them. */
  private addPublished(did: string) {
    // Replies are left out; the rest get ids from their record keys.
    const posts = this.world.repos.list(did, POST).filter(({value}) => !('reply' in value))
    for (const {uri, rkey, value, indexedAt} of posts) {
      const {text} = value as unknown as {text: string}
      this.add(did, {
        id: `plan-${rkey}`,
        text,
        uri,
        scheduled_at: indexedAt,
        status: 'published',
      })
    }
  }

  add = (did: string, post: PlannedPost) => this.shelf.add(did, post)
  remove = (id: string) => this.shelf.remove(id)
  find = (id: string) => this.shelf.get(id)

  /** What comes next stands first, then what has no time, then what has been, the latest first. */
  of(did: string): PlannedPost[] {
    const now = Date.now()
    // The first number is the group and the second the order within it. Past times are negated, so
    // that the latest comes first in an ascending sort.
    const rank = ({scheduled_at}: PlannedPost) => {
      if (!scheduled_at) return [1, 0]
      const time = Date.parse(scheduled_at)
      return time >= now ? [0, time] : [2, -time]
    }
    return this.shelf.of(did).sort((one, other) => {
      const [a, first] = rank(one)
      const [b, second] = rank(other)
      return a - b || first - second
    })
  }

  /** Publishes all whose time has come. */
  async publishDue() {
    const now = new Date().toISOString()
    // Comparing strings works because both sides come from `toISOString`: same length, same zone,
    // largest unit first.
    const due = this.shelf
      .all()
      .filter(({status, scheduled_at}) => status === 'scheduled' && scheduled_at! <= now)
    await Promise.all(due.map(({id}) => this.publish(id)))
  }

  /** Its time is now. */
  async comes(id: string) {
    const found = this.find(id)
    if (found?.row.status !== 'scheduled') throw new Error(`"${id}" is not planned`)
    // Without this the published post would keep its later time and be listed among what is still
    // to come.
    found.row.scheduled_at = new Date().toISOString()
    await this.publish(id)
  }

  private async publish(id: string) {
    const {owner, row} = this.find(id)!
    // Set before the first await, so that a second pass that begins meanwhile does not take the
    // same plan and post it twice.
    row.status = 'publishing'
    try {
      const {text, facets} = await resolveRT(this.names, new RichText({text: row.text}))
      const rkey = nextTid()
      const createdAt = new Date().toISOString()
      const record = checkRecord(POST, rkey, {text, ...(facets && {facets}), createdAt})
      // The post goes first, because the gates refer to its address and reuse its key.
      row.uri = this.world.repos.put(owner, POST, rkey, record).uri
      this.closeTo(owner, row.uri, rkey)
      row.status = 'published'
    } catch {
      // Nothing is thrown on, so one failed plan does not stop the others of the same pass.
      row.status = 'failed'
      row.error = REFUSED
    }
  }

  /** The account's own rules for replies and quotes hold for these posts, too. */
  private closeTo(owner: string, post: string, rkey: string) {
    const {threadgateAllowRules: allow, postgateEmbeddingRules: embeddingRules} =
      findPreference(
        this.world.accounts.get(owner)?.preferences ?? [],
        'app.zudi.actor.defs#postInteractionSettingsPref',
      ) ?? {}
    // An empty list of reply rules still makes a gate, while an empty list of quote rules makes
    // none.
    const gates = [
      allow && createThreadgateRecord({post, allow}),
      embeddingRules?.length && createPostgateRecord({post, embeddingRules}),
    ]
    for (const gate of gates) {
      if (gate) this.world.repos.put(owner, gate.$type, rkey, checkRecord(gate.$type, rkey, gate))
    }
  }

  /**
   * Takes the place of a network client for `resolveRT` and looks handles up among this world's
   * accounts.
   */
  private readonly names = {
    resolveHandle: async ({handle}: {handle: string}) => {
      const found = this.world.accounts.find(handle)
      if (!found) throw new XrpcError(400, 'InvalidRequest', 'Nobody has this name')
      return {data: {did: found.did}}
    },
  }
}

export const plansOf = perWorld(world => {
  const plans = new Plans(world)
  otherSideOf(world).join('planned posts', () => void plans.publishDue())
  return plans
})
