/*
 * Opens the page editor for one of two things: the home page of a business project, or a page of
 * the seller's own store. Both build an editor for a place and hand it to the same layout. The
 * store must first load its themes, since its place is made of the active theme and the chosen
 * page; a project needs just its id.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {NoThemeBody} from '@/components/web-store/builder/NoThemeBody'
import {useProjectQuery} from '@/state/business/queries/projects'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useThemesQuery} from '@/state/web-store/queries/themes'
import {Editor} from './Editor'
import {usePageEditor} from './usePageEditor'

/** Where a seller puts the pages of the web store together, or the home page of a business project. */
export function StorefrontBuilderScreen({route}: ScreenProps<'StorefrontBuilder'>) {
  // A `projectId` wins over `page`, which then has no effect. Without either, the store opens on
  // 'home'.
  const {projectId, page = 'home'} = route.params ?? {}
  return projectId ? <ProjectBuilder projectId={projectId} /> : <StoreBuilder first={page} />
}

function ProjectBuilder({projectId}: {projectId: string}) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const editor = usePageEditor({projectId})
  // Whoever has two businesses sees which one this is.
  const {data: project} = useProjectQuery(projectId)
  return (
    <StudioScreen testID="storefrontBuilder">
      <StudioHead title={inLine(t`Home page`, project?.title)} />
      <Editor editor={editor} />
    </StudioScreen>
  )
}

function StoreBuilder({first}: {first: string}) {
  const {t} = useLingui()
  const {data: themes, isError, isFetching, refetch} = useThemesQuery()
  // `first` counts only when this component mounts; afterwards the page picker decides.
  const [page, setPage] = useState(first)
  const active = themes?.find(({isActive}) => isActive)
  // Called before the branches below, as hooks must run at every render. Until an active theme is
  // known it gets undefined, and there is no wanted page.
  const editor = usePageEditor(active && {themeId: active.id, key: page})
  return (
    <StudioScreen testID="storefrontBuilder">
      <StudioHead title={t`Storefront`} />
      {themes?.length ? (
        <Editor editor={editor} store={{themes, active, setPage, refetch}} />
      ) : themes ? (
        <NoThemeBody />
      ) : isError && !isFetching ? (
        <LoadError
          variant="page"
          sentence={t`Your web store could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={[a.px_lg, a.pt_md]}>
          <Loading rows={6} leading="thumb" subtitle />
        </View>
      )}
    </StudioScreen>
  )
}
