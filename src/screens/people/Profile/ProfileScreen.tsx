/*
 * Turns the name in a route into a profile on the screen. Inner resolves the name to a DID, asks
 * for the profile by it, and then draws the games' short view, the full pages, the loading shapes
 * or an error, in that order of preference. Beside this, useSurroundings asks for what may stand
 * above the tabs and says when the head has settled and whether there is a store. All hooks of
 * Inner run before its first return, and a new one has to be placed there too.
 */
import {useQueries, useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {late} from '@/components/late'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {cleanError} from '@/lib/errors/texts'
import {goneReason} from '@/lib/people/gone'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useBookableSummaryQuery} from '@/state/bookings/queries/services/services'
import {useProfileStanding} from '@/state/cache/profile-shadow'
import {useResolveDidQuery} from '@/state/feeds/queries/source/resolve-did'
import {scheduledStreams} from '@/state/live/queries/schedule'
import {useModerationOpts} from '@/state/moderation/options'
import {isWhole, useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {shopsOf} from '@/state/shop/queries/shops/shops'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {playlistsOf} from '@/state/videos/queries/playlists'
import {NoAccount} from './NoAccount'
import {ProfileHeaderLoading} from './ProfileHeaderLoading'
import {ProfilePages} from './ProfilePages'
import {BackSlot} from './ProfileStickyBar'

/**
 * Loaded by a dynamic import, as only the games app draws it.
 */
const PlayerProfile = late(() => import('./PlayerProfile'), 'PlayerProfile')

/** So long the tabs and posts wait for what would push them down. */
const HEAD_MS = 1000
/** What the way back takes at the top. */
const HEAD = 52

/** One account: who it is, and what it has to show. */
export function ProfileScreen({route}: ScreenProps<'Profile'>) {
  return (
    <Layout.Screen noInsetTop testID="profileScreen" style={useTheme().atoms.bg}>
      <Inner {...route.params} />
    </Layout.Screen>
  )
}

function Inner({name, hideBackButton = false}: ScreenProps<'Profile'>['route']['params']) {
  const {top} = useSafeAreaInsets()
  const {currentAccount} = useSession()
  const moderationOpts = useModerationOpts()
  // All that changes a profile knows it by its DID.
  const isOwn = name === 'me' || name === currentAccount?.handle
  // For "me" and for one's own handle the DID of the session goes in, and not the name. Signed
  // out, "me" leaves nothing to resolve.
  const resolved = useResolveDidQuery(isOwn ? currentAccount?.did : name)
  const query = useProfileQuery({did: resolved.data})
  const profile = useProfileStanding(query.data)
  const {isHeadLoading, hasStore} = useSurroundings(
    IS_GAMES_APP ? undefined : resolved.data,
    !!profile && isWhole(profile),
  )

  // Stands before the check for moderation options, so the games do not wait for them.
  if (profile && IS_GAMES_APP) return <PlayerProfile profile={profile} />
  if (profile && moderationOpts) {
    // The key makes another DID a new component: scroll handles, pager and the counted view all
    // start over. The profile need not be whole yet, and isPlaceholder says so.
    return (
      <ProfilePages
        key={profile.did}
        profile={profile}
        moderationOpts={moderationOpts}
        isPlaceholder={!isWhole(profile)}
        isHeadLoading={isHeadLoading}
        hasStore={hasStore}
        hideBackButton={hideBackButton}
      />
    )
  }
  // Errors are looked at only below the returns for a profile, so a failed refetch does not take
  // away pages that can still be drawn.
  const error = resolved.error ?? query.error
  if (!error) {
    return (
      <View>
        <ProfileHeaderLoading />
        {!hideBackButton && <Back />}
      </View>
    )
  }
  const reason = goneReason(error)
  // Asks again at the step that failed: the profile when the DID is known, the resolving when it
  // is not.
  const retry = () => void (resolved.data ? query : resolved).refetch()
  // The way back is laid over this view, so the text starts below it. With an inset of 47 the
  // padding is 99.
  return (
    <View style={[a.flex_1, {paddingTop: top + HEAD}]}>
      {reason ? (
        <NoAccount reason={reason} />
      ) : (
        <LoadError message={cleanError(error)} onRetry={retry} />
      )}
      {!hideBackButton && <Back />}
    </View>
  )
}

/** Shops and playlists are asked for beside the profile itself. Nothing is drawn until the last has come. */
function useSurroundings(did: string | undefined, isProfileKnown: boolean) {
  const {hasSession} = useSession()
  const queryClient = useQueryClient()
  const store = useStoreProfileQuery(did ?? '')
  const bookable = useBookableSummaryQuery({did})
  const others = [
    shopsOf(did),
    playlistsOf(did, hasSession),
    {...scheduledStreams(did), enabled: hasSession && !!did},
  ]
  // isLoading is false for a query that is switched off, so one that is never asked does not hold
  // the head back.
  const isKnown = isProfileKnown && !store.isLoading && !bookable.isLoading
  // Looks into the cache without subscribing. A query that is switched off counts as at hand,
  // since no answer will come.
  const isAtHand = () =>
    others.every(({queryKey, enabled}) => !enabled || queryClient.getQueryData(queryKey))
  // Worked out in the first render: when everything is cached, the head is ready at once and
  // nothing waits.
  const [isDone, setDone] = useState(() => isKnown && isAtHand())
  // From then on, whoever shows them hears of them.
  const isAsking = useQueries({
    queries: isDone ? [] : others,
    // Folded into one boolean, so the screen renders again when that changes and not for each
    // answer.
    combine: asked => asked.some(({isLoading}) => isLoading),
  })
  // Set during the render, so no frame is painted with all answers there and the head still held.
  // isDone is never set back, and the check for it keeps this from looping.
  if (isKnown && !isAsking && !isDone) setDone(true)
  // The upper bound of the wait: 1000 ms after mounting the head counts as done, whatever is still
  // missing. The timer is cleared when the answers come first or the screen goes.
  useEffect(() => {
    if (isDone) return
    const timer = setTimeout(() => setDone(true), HEAD_MS)
    return () => clearTimeout(timer)
  }, [isDone])
  const isStore = !!store.data?.storeName || !!bookable.data?.hasService
  const isUnknown = store.isPending || bookable.isPending
  // A store name or a bookable service is enough for true, even while the other is pending. With
  // neither, one pending answer gives undefined, and false needs both to have come.
  return {isHeadLoading: !isDone, hasStore: isStore || (isUnknown ? undefined : false)}
}

/** Where the bar will have it. */
function Back() {
  const {top} = useSafeAreaInsets()
  return (
    <View style={[a.absolute, useReading().atStart(12), {top: top + 8}]}>
      <BackSlot />
    </View>
  )
}
