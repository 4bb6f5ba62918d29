/*
 * Starts a sandbox with 2,000 posts, signs in and loads its timeline, then times the selection
 * that makes pages ready to draw. One case is a first page alone, the other a page added below
 * those already selected. Network and copying stay outside the clock, and the medians are printed
 * beside an estimate for a phone.
 */
import {fileURLToPath} from 'node:url'
import {Agent} from '@/atproto/agent'
import type {FeedViewPost} from '@/atproto/lexicon/feed'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {FeedTuner} from '@/lib/feeds/api/tuner/tuner'
import type {FeedAPI} from '@/lib/feeds/api/types'
import {createPageSelection} from '@/state/feeds/queries/select'
import type {FeedPageRecord} from '@/state/feeds/queries/types'
import {startSandbox} from '../sandbox/server'

/**
 * Twenty such pages make 2,000 posts, the last lying under 1,900. The row names below spell these
 * numbers out, so they have to change along with it.
 */
const PAGE = 100
const ROUNDS = 200
const FRAME_MS = 16
/** The phone's script engine interprets: plain rules take about so many times as long as here. */
const PHONE = 8

const MUTED_WORDS = [
  'spoiler',
  'final',
  'match',
  'خبر',
  'politique',
  'crypto',
  'giveaway',
  'advert',
]

/** What a page of a feed costs before it can be drawn: tuning and moderating its posts. */
export async function run() {
  // Port 0 lets the system pick a free one, and the agent takes the address from the settings.
  const sandbox = await startSandbox({port: 0, posts: 2000})
  try {
    const agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
    const {handle, password} = sandbox.accounts.amina
    await agent.login({identifier: handle, password})
    const pages = await loadPages(agent, 20)
    const inputs = {
      moderationOpts: await moderationOf(agent),
      isDiscover: false,
      feedTuners: [
        FeedTuner.removeOrphans,
        FeedTuner.followedRepliesOnly({userDid: agent.assertDid}),
        FeedTuner.dedupThreads,
        FeedTuner.removeMutedThreads,
      ],
    }
    const all = {pages, pageParams: []}
    // Holds the same page objects as `all`, without the last, as when a reader has just reached
    // the end of the list.
    const before = {pages: pages.slice(0, -1), pageParams: []}

    const rows = {
      'a page of 100 posts': median(() => {
        // Copied before the clock starts: each round gets new post objects, and the copying isn't
        // counted.
        const data = {pages: [fresh(pages[0])], pageParams: []}
        return time(() => createPageSelection()(data, inputs))
      }),
      'one more page under 1,900 posts': median(() => {
        // A new selection for each round, which first takes the earlier pages untimed. One kept
        // for all rounds would have met the last page already from the second round on.
        const select = createPageSelection()
        select(before, inputs)
        return time(() => select(all, inputs))
      }),
    }
    console.table(
      Object.fromEntries(
        Object.entries(rows).map(([what, ms]) => [
          what,
          {
            'ms here': Number(ms.toFixed(2)),
            'ms on a phone, about': Number((ms * PHONE).toFixed(1)),
            'within a frame': ms < FRAME_MS ? 'yes' : 'NO',
          },
        ]),
      ),
    )
  } finally {
    await sandbox.close()
  }
}

async function loadPages(agent: Agent, count: number): Promise<FeedPageRecord[]> {
  const pages: FeedPageRecord[] = []
  let cursor: string | undefined
  while (pages.length < count) {
    const {data} = await agent.call('app.zudi.feed.getTimeline', {limit: PAGE, cursor})
    // An empty object fills the place of the API, so the selection must not call it.
    pages.push({api: {} as FeedAPI, feed: data.feed, cursor: data.cursor, fetchedAt: Date.now()})
    cursor = data.cursor
    // A timeline without a further cursor ends the loading early, with fewer pages than `count`.
    if (!cursor) break
  }
  return pages
}

async function moderationOf(agent: Agent): Promise<ModerationOpts> {
  const {moderationPrefs} = await agent.getPreferences()
  const words = MUTED_WORDS.map((value, id) => ({
    id: String(id),
    value,
    targets: ['content', 'tag'],
    actorTarget: 'all',
  }))
  return {
    userDid: agent.assertDid,
    prefs: {...moderationPrefs, mutedWords: [...moderationPrefs.mutedWords, ...words]},
  }
}

/** A page as it comes from the network, of which nothing is known yet. */
const fresh = (page: FeedPageRecord): FeedPageRecord => ({
  ...page,
  feed: structuredClone(page.feed) as FeedViewPost[],
})

/**
 * For synchronous work alone: of a promise it would time only the making.
 */
function time(action: () => unknown): number {
  const start = performance.now()
  action()
  return performance.now() - start
}

function median(measure: () => number): number {
  const times = Array.from({length: ROUNDS}, measure).sort((a, b) => a - b)
  // `ROUNDS` must be even: 200 gives index 100, the upper of the two middle times, while an odd
  // number would give no index at all.
  return times[ROUNDS / 2]
}

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
