/*
 * Loads the pages of one project and draws a tile for each, which opens that page in a sheet.
 * Loading, failure and an empty list are dealt with first, in that order, so the grid below can
 * count on at least one page.
 */
import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {ArticleIcon} from '@/components/icons/ArticleIcon'
import {GlobeIcon} from '@/components/icons/GlobeIcon'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import type {ProjectKind} from '@/lib/business/kind'
import {pageAddress, pagesQueryOptions} from '@/state/business/queries/pages'
import {useHaptics} from '@/state/preferences/useHaptics'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {SectionTile, TileGrid, type TileSize, TilesLoading} from './tiles'

interface Props extends TileSize {
  projectId: string
  kind: ProjectKind
}

/** The web pages of a business. */
export function PagesGrid({projectId, kind, w, h}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {data, isPending, refetch} = useQuery(pagesQueryOptions(projectId))
  if (isPending) return <TilesLoading w={w} h={h} />
  // The query keeps its data when a later fetch fails, so the error shows only if no pages were
  // ever loaded.
  if (!data) {
    return (
      <LoadError
        variant="page"
        sentence={t`The pages could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  if (!data.pages.length) return <Empty sentence={t`There is no page on the web yet.`} />
  // A page without a slug gets the globe. The address is shown only if the page is published and
  // has a url; one of the two is not enough.
  return (
    <TileGrid>
      {data.pages.map(({id, slug, title, url, published}) => (
        <SectionTile
          key={id}
          testID={`page-${id}`}
          w={w}
          h={h}
          icon={slug ? ArticleIcon : GlobeIcon}
          label={title || (kind === 'page' ? t`Your page` : t`Home page`)}
          note={published && url ? pageAddress(url) : t`Not on the web yet`}
          onPress={() => {
            haptic('Light')
            // The sheet needs both ids: the project's and the page's own.
            openSheetPage({name: 'project-page', id: projectId, pageId: id})
          }}
        />
      ))}
    </TileGrid>
  )
}
