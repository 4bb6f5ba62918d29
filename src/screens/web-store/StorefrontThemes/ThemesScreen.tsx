/*
 * Lists the themes of a store and, under them, the ways to a new one. Two queries feed it: the
 * themes decide between list, error and loader, while the templates are passed down and show their
 * own state. A pull fetches both again. `Shelf` splits the themes into active and others, and
 * joins each row to the callbacks of `useDeeds`.
 */
import {useLingui} from '@lingui/react/macro'
import {Fragment} from 'react'
import {RefreshControl, View} from 'react-native'
import {ColorPalette_Stroke2_Corner0_Rounded as Palette} from '@/components/icons/ColorPalette'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Loader} from '@/components/Loader/Loader'
import {Empty} from '@/components/notes/Empty'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {atoms as a, useTheme} from '@/components/theme'
import type {Theme} from '@/lib/web-store/api/themes'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useTemplatesQuery, useThemesQuery} from '@/state/web-store/queries/themes'
import {Beginnings} from './Beginnings'
import {Card, Sep, SLabel} from './pieces'
import {ThemeRow} from './ThemeRow'
import {useDeeds} from './useDeeds'

/** The looks of the web store: the one that visitors see, the others, and what new ones are made from. */
export function ThemesScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Themes already loaded stay in view when a later fetch fails, since `themes` is tried before
  // the error. With none loaded, `isFetching` brings the loader back during a retry.
  const {data: themes, isError, isFetching, refetch} = useThemesQuery()
  const templates = useTemplatesQuery()
  // One promise for both fetches, so the pull covers the templates as well as the themes.
  const pull = usePull(() => Promise.all([refetch(), templates.refetch()]))
  const bottom = useBottomBarOffset(24)
  return (
    <StudioScreen testID="storefrontThemes">
      <StudioHead title={t`Storefront looks`} />
      <Layout.Content
        contentContainerStyle={{paddingBottom: bottom}}
        refreshControl={
          <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
        }
      >
        {themes ? (
          <>
            <Shelf themes={themes} />
            <Beginnings templates={templates} />
          </>
        ) : isError && !isFetching ? (
          <LoadError
            variant="page"
            sentence={t`Your looks could not be loaded.`}
            onRetry={() => void refetch()}
          />
        ) : (
          <View style={[a.align_center, {paddingVertical: 72}]}>
            <Loader size="xl" />
          </View>
        )}
      </Layout.Content>
    </StudioScreen>
  )
}

function Shelf({themes}: {themes: readonly Theme[]}) {
  const {t} = useLingui()
  // Called before the early return, since hooks must run in the same order at each render. One
  // call serves all rows, so there is one busy id for the whole shelf.
  const {busyId, ...deeds} = useDeeds()
  if (!themes.length) {
    return (
      <Empty
        icon={Palette}
        sentence={t`Your shop has no web store yet. Begin with one of these.`}
      />
    )
  }
  const active = themes.filter(({isActive}) => isActive)
  const others = themes.filter(({isActive}) => !isActive)
  const groups = [
    {title: t`On the web now`, list: active},
    {title: t`Your other looks`, list: others},
  ]
  // A group without themes is dropped together with its heading: with two looks and neither
  // active, only 'Your other looks' is shown.
  return groups
    .filter(({list}) => list.length)
    .map(({title, list}) => (
      <Fragment key={title}>
        <SLabel text={title} />
        <Card>
          {list.map((theme, index) => (
            <Fragment key={theme.id}>
              {index > 0 && <Sep />}
              <ThemeRow theme={theme} isBusy={theme.id === busyId} {...deeds} />
            </Fragment>
          ))}
        </Card>
      </Fragment>
    ))
}
