/*
 * Renders a starter-pack query that its parent owns: a card for each loaded pack, then a skeleton,
 * an error with a retry, or a button for the next page. Fetching again and paging from here act on
 * the same result that the parent looks at.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {Loader} from '@/components/Loader/Loader'
import {StarterPackCard, StarterPackCardSkeleton} from '@/components/starter-packs/StarterPackCard'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {useActorStarterPacksQuery} from '@/state/starter-packs/queries/actor-starter-packs'

/** The starter packs that the reader has made, above the lists. */
export function MyStarterPacks({query}: {query: ReturnType<typeof useActorStarterPacksQuery>}) {
  const {t} = useLingui()
  const {data, error, refetch, hasNextPage, isFetchingNextPage, fetchNextPage} = query
  // Keeps the order of the pages: 3 packs and then 2 give 5 cards. Empty before the first page.
  const packs = data?.pages.flatMap(({starterPacks}) => starterPacks) ?? []
  // Cards stay when a later fetch fails. The error then stands below them, marked as a part, and
  // replaces the button for more.
  return (
    <View style={[a.px_lg, a.gap_md]}>
      {packs.map(pack => (
        <StarterPackCard key={pack.uri} view={pack} />
      ))}
      {error ? (
        <ErrorMessage
          isPart={!!data}
          message={cleanError(error)}
          onPressTryAgain={() => void refetch()}
        />
      ) : (
        !data && <StarterPackCardSkeleton />
      )}
      {hasNextPage && !error && (
        <Button
          label={t`More starter packs`}
          size="small"
          color="secondary"
          disabled={isFetchingNextPage}
          onPress={() => void fetchNextPage()}
        >
          {isFetchingNextPage && <ButtonIcon icon={Loader} position="left" />}
          <ButtonText>{t`More starter packs`}</ButtonText>
        </Button>
      )}
    </View>
  )
}
