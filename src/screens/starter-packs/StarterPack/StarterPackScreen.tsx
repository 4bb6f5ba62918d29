/*
 * Leads from a route to a starter pack page. A short link is first resolved to ordinary route
 * parameters, and from there both screens share StarterPackScreenInner. That one resolves the name
 * to a DID, reads the pack with it, validates the answer and picks what to draw: the full page,
 * the delete page for a maker whose list is gone, or a placeholder, error or missing-pack note.
 */
import {useLingui} from '@lingui/react/macro'
import type {StarterPackView} from '@/atproto/lexicon/graph'
import {validate} from '@/atproto/lexicon/validate'
import {StarterPack as Pack} from '@/components/icons/StarterPack'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {kindOf} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {useResolveDidQuery} from '@/state/feeds/queries/source/resolve-did'
import {useModerationOpts} from '@/state/moderation/options'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'
import {useWholeShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useStarterPackQuery} from '@/state/starter-packs/queries/query'
import {useResolvedStarterPackShortLink} from '@/state/starter-packs/queries/short-links'
import {InvalidStarterPack} from './InvalidStarterPack'
import {StarterPackScreenLoaded} from './StarterPackScreenLoaded'

/**
 * A resolved short link must have this shape too, as its data is passed on as routeParams.
 */
type RouteParams = ScreenProps<'StarterPack'>['route']['params']

/** One pack: who made it, its people, its feeds and what its people write. */
export function StarterPackScreen({route}: ScreenProps<'StarterPack'>) {
  useWholeShell()
  return (
    <Layout.Screen testID="starterPackScreen">
      <StarterPackScreenInner routeParams={route.params} />
    </Layout.Screen>
  )
}

/** The same, by a short link. */
export function StarterPackScreenShort({route}: ScreenProps<'StarterPackShort'>) {
  useWholeShell()
  // Without data there are two ways on: loading and errors go to the placeholder, which can retry,
  // and a lookup that settled with nothing means that the link leads to no pack.
  const {data, isLoading, isError, refetch} = useResolvedStarterPackShortLink(route.params)
  return (
    <Layout.Screen testID="starterPackScreen">
      {data ? (
        <StarterPackScreenInner routeParams={data} />
      ) : (
        <>
          <Layout.ViewHeader title="" />
          {isLoading || isError ? (
            <ListMaybePlaceholder
              isLoading={isLoading}
              isError={isError}
              onRetry={() => void refetch()}
            />
          ) : (
            <NoPack />
          )}
        </>
      )}
    </Layout.Screen>
  )
}

/**
 * Takes no retry handler, unlike the placeholder: it stands for a settled answer and not for a
 * failed request.
 */
function NoPack() {
  const {t} = useLingui()
  return (
    <LoadError
      icon={Pack}
      title={t`This starter pack does not exist`}
      message={t`Its maker may have deleted it.`}
    />
  )
}

/** A pack without its list is of use to its maker alone, who can delete it. */
const isValid = ({list, creator, record}: StarterPackView, ownDid: string | undefined) =>
  (list !== undefined || creator.did === ownDid) &&
  validate('app.zudi.graph.starterpack', record).success

function StarterPackScreenInner({routeParams}: {routeParams: RouteParams}) {
  const {name, rkey} = routeParams
  const {currentAccount} = useSession()
  // Nothing is shown before it is known what the reader wants to see.
  const preferences = usePreferencesQuery()
  const moderationOpts = useModerationOpts()
  const address = useResolveDidQuery(name)
  const did = address.data
  // did is undefined until the name is resolved, so the pack can be read only in a second step.
  const query = useStarterPackQuery({did, rkey})
  const {data: starterPack} = query
  // The view is validated first, so isValid can rely on the shape of creator and list; it then
  // checks the record against its own schema.
  const isUsable =
    starterPack &&
    validate('app.zudi.graph.defs#starterPackView', starterPack).success &&
    isValid(starterPack, currentAccount?.did)
  if (did && isUsable && moderationOpts) {
    // The key remounts the page when another pack takes its place, so state such as the
    // scrolled-away name does not carry over.
    return starterPack.list ? (
      <StarterPackScreenLoaded
        key={starterPack.uri}
        starterPack={starterPack}
        routeParams={routeParams}
        moderationOpts={moderationOpts}
      />
    ) : (
      <InvalidStarterPack rkey={rkey} />
    )
  }
  // The first step without a result answers for the page: preferences, then address, then pack.
  // With preferences loaded and no DID yet, asked is address, so its error is shown and a retry
  // repeats that step, not the pack query that waits for it.
  const asked = preferences.data ? (did ? query : address) : preferences
  // An error of the kind 'refused' counts as gone and offers no retry. Without an error, a pack
  // that arrived but did not return above is unreadable, for example one without a list opened by
  // somebody other than its maker.
  const {error} = asked
  // There is none, or one that can't be read.
  const isGone = kindOf(error) === 'refused' || (!error && !!starterPack && !!moderationOpts)
  return (
    <>
      <Layout.ViewHeader title="" />
      {isGone ? (
        <NoPack />
      ) : (
        <ListMaybePlaceholder
          isLoading={!error}
          isError
          errorMessage={error ? cleanError(error) : undefined}
          onRetry={() => void asked.refetch()}
        />
      )}
    </>
  )
}
