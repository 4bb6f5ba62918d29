import {createContext, useContext, useEffect, useMemo} from 'react'
import type {Interaction} from '@/atproto/lexicon/feed'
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
}

export interface FeedFeedback {
  enabled: boolean
  /** Takes the rows of the feed list, whatever they show. */
  onItemSeen: (row: FeedRow) => void
  sendInteraction: (interaction: Interaction) => void
  feedDescriptor: string | undefined
  feedSourceInfo: FeedbackSource | undefined
}

const FeedFeedbackContext = createContext<FeedFeedback>({
  enabled: false,
  onItemSeen: () => {},
  sendInteraction: () => {},
  feedDescriptor: undefined,
  feedSourceInfo: undefined,
})
FeedFeedbackContext.displayName = 'FeedFeedbackContext'

export const FeedFeedbackProvider = FeedFeedbackContext.Provider

export const useFeedFeedbackContext = () => useContext(FeedFeedbackContext)

/** Tells the generator of a feed what is done with its posts, while the feed's screen is `active`. */
export function useFeedFeedback(info: FeedbackSource | undefined, active: boolean): FeedFeedback {
  const agent = useAgent()
  const {metric, logger} = useAnalytics()
  const log = logger.useChild(logger.Context.FeedFeedback)
  const feedSourceInfo = info?.type === 'feed' ? info : undefined
  const did = (feedSourceInfo?.view as {did?: string} | undefined)?.did
  const feedDescriptor = info?.feedDescriptor
  const isHeard = isDiscoverFeed(feedDescriptor) || Boolean(feedSourceInfo?.acceptsInteractions)

  // It holds what waits to be sent, so only another feed or account may bring another.
  const reporter = useMemo(
    () =>
      did && feedDescriptor && isHeard
        ? createReporter({agent, did, feedDescriptor, metric, log: text => log.debug(text)})
        : undefined,
    [agent, did, feedDescriptor, isHeard, metric, log],
  )
  const current = active ? reporter : undefined

  useEffect(() => {
    if (!current) return
    const appState = onAppStateChange(state => {
      if (state === 'background') current.flush()
    })
    return () => {
      appState.remove()
      current.flush()
    }
  }, [current])

  return {
    enabled: Boolean(current),
    onItemSeen(row) {
      if (!current) return
      for (const {item, feedContext, reqId} of getItemsForFeedback(row)) {
        const event = 'app.zudi.feed.defs#interactionSeen'
        current.report(item, {item: item.uri, event, feedContext, reqId})
      }
    },
    sendInteraction(interaction) {
      if (!current) return
      log.debug('sendInteraction', {...interaction})
      current.report(interaction, interaction)
    },
    feedDescriptor,
    feedSourceInfo,
  }
}
