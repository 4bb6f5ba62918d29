import {createContext, useContext, useEffect, useMemo, useRef} from 'react'
import type {Interaction} from '@/atproto/lexicon/feed'
import {Logger} from '@/logger'
import {onAppStateChange} from '@/platform/app-state'
import {useAnalytics} from '@/state/analytics/analytics'
import {useAgent} from '@/state/session'
import {isDiscoverFeed} from './events'
import {createReporter} from './reporter'
import {type FeedRow, getItemsForFeedback} from './rows'

/** What a screen knows of its feed: the part of the feed's source info that is read here. */
export interface FeedbackSource {
  type: 'feed' | 'list'
  feedDescriptor: string
  acceptsInteractions?: boolean
  /** Of a feed generator; `did` is the generator's own. */
  view?: object
  creatorDid?: string
}

export interface FeedFeedback {
  enabled: boolean
  /** Takes the rows of the feed list, whatever they show. */
  onItemSeen: (row: FeedRow) => void
  sendInteraction: (interaction: Interaction) => void
  /** Sends what waits, as its screen leaves. */
  flush: () => void
  feedDescriptor: string | undefined
  feedSourceInfo: FeedbackSource | undefined
}

const log = Logger.create(Logger.Context.FeedFeedback)

/** For what no feed has served. */
export const NO_FEEDBACK: FeedFeedback = {
  enabled: false,
  onItemSeen: () => {},
  sendInteraction: () => {},
  flush: () => {},
  feedDescriptor: undefined,
  feedSourceInfo: undefined,
}

const FeedFeedbackContext = createContext<FeedFeedback>(NO_FEEDBACK)
FeedFeedbackContext.displayName = 'FeedFeedbackContext'

export const FeedFeedbackProvider = FeedFeedbackContext.Provider

export const useFeedFeedbackContext = () => useContext(FeedFeedbackContext)

/**
 * Tells the generator of a feed what is done with its posts, while the feed's screen is `active`. Every
 * row of the feed reads this: it stays the same when the screen comes to the front and leaves it.
 */
export function useFeedFeedback(info: FeedbackSource | undefined, active: boolean): FeedFeedback {
  const agent = useAgent()
  const {metric} = useAnalytics()
  const feedSourceInfo = info?.type === 'feed' ? info : undefined
  const view = feedSourceInfo?.view as {did?: string} | undefined
  // The own feeds have no record: whoever makes them also listens.
  const did = view ? view.did : feedSourceInfo?.creatorDid
  const feedDescriptor = info?.feedDescriptor
  const isHeard = isDiscoverFeed(feedDescriptor) || Boolean(feedSourceInfo?.acceptsInteractions)

  // It holds what waits to be sent, so only another feed or account may bring another.
  const reporter = useMemo(
    () =>
      did && feedDescriptor && isHeard
        ? createReporter({agent, did, feedDescriptor, metric, log: text => log.debug(text)})
        : undefined,
    [agent, did, feedDescriptor, isHeard, metric],
  )
  const current = useRef<typeof reporter>(undefined)

  useEffect(() => {
    if (!reporter || !active) return
    current.current = reporter
    const appState = onAppStateChange(state => {
      if (state === 'background') reporter.flush()
    })
    return () => {
      current.current = undefined
      appState.remove()
      reporter.flush()
    }
  }, [reporter, active])

  return {
    enabled: Boolean(reporter),
    onItemSeen(row) {
      for (const {item, feedContext, reqId} of getItemsForFeedback(row)) {
        const event = 'app.zudi.feed.defs#interactionSeen'
        current.current?.report(item, {item: item.uri, event, feedContext, reqId})
      }
    },
    sendInteraction(interaction) {
      if (!current.current) return
      log.debug('sendInteraction', {...interaction})
      current.current.report(interaction, interaction)
    },
    flush: () => current.current?.flush(),
    feedDescriptor,
    feedSourceInfo,
  }
}
