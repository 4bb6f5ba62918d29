/*
 * Shows the posts around the remembered town as a grid, with the games row on top in the games
 * app. It begins with the narrower feed; a button in the empty state and at the end of the list
 * widens it, and the texts change along with that. A refresh reloads the feed and whatever the
 * parent passed in together.
 */
import {useLingui} from '@lingui/react/macro'
import {Suspense, useState} from 'react'
import {late} from '@/components/late'
import {IS_GAMES_APP} from '@/env'
import {isolated} from '@/lib/strings/text'
import {useCommunityGridPosts, useWiderNearby} from '@/state/home/queries/explore/community'
import {usePlaceMemory} from '@/state/places/memory'
import {GridState} from '../sentence/GridState'
import {type PageProps, PostsPage} from './PostsPage'

/** Only those who have it pay for it. */
const GamesRow = late(() => import('@/components/games/row/GamesRow'), 'GamesRow')

const RondaStrip = late(() => import('@/components/ronda/RondaStrip'), 'RondaStrip')

/**
 * Both rows share one boundary, so while either is still loading neither is shown.
 */
const Games = ({active}: {active: boolean}) => (
  <Suspense fallback={null}>
    <GamesRow active={active} />
    <RondaStrip active={active} />
  </Suspense>
)

interface Props extends PageProps {
  /** Posts that stand elsewhere already. */
  avoid?: ReadonlySet<string>
  /** Looks with each refresh whether there is something else to show by now. */
  onRefresh?: () => Promise<unknown>
}

/** What is posted about the reader's town. */
export function CommunityPage({avoid, onRefresh, ...page}: Props) {
  const {t} = useLingui()
  const {city} = usePlaceMemory()
  // Nothing here sets it back to false, so the wider feed stays until the page unmounts.
  const [isWider, setWider] = useState(false)
  const feed = useWiderNearby(useCommunityGridPosts(true, avoid), city, isWider)
  const refetch = async () => {
    // ForYouPage passes its own refetch as onRefresh, so a pull here also asks again for picks.
    // Only the feed's result goes back to the caller, but a rejection of either one rejects the
    // whole refresh.
    const [isRead] = await Promise.all([feed.refetch(), onRefresh?.()])
    return isRead
  }
  const town = city && isolated(city)
  // Without a town there is nothing to widen, and once it is wider the button goes.
  const emptyWay =
    town && !isWider ? {label: t`Older posts, too`, onPress: () => setWider(true)} : undefined
  const emptyText = () => {
    if (!town) return t`Nobody has posted anything yet.`
    return isWider ? t`Nothing about ${town} yet.` : t`Nothing new from ${town} lately.`
  }
  const endText = () => {
    if (!town) return t`That is all for now.`
    return isWider ? t`That is all about ${town}.` : t`That is all from ${town} for now.`
  }
  return (
    <PostsPage
      {...page}
      testID="exploreCommunity"
      ListHeaderComponent={IS_GAMES_APP ? <Games active={page.isActive} /> : undefined}
      feed={{...feed, refetch}}
      renderState={state => <GridState {...state} emptyText={emptyText()} emptyWay={emptyWay} />}
      renderEnd={() => (
        <GridState
          empty
          loading={false}
          failed={false}
          onRetry={refetch}
          emptyText={endText()}
          emptyWay={emptyWay}
        />
      )}
    />
  )
}
