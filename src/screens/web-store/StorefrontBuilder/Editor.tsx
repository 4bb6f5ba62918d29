/*
 * Lays out the editing of one page: choosing the page, its sections, the save button and, for a
 * store, the looks below. The draft lives in the `editor` passed in, and the parts here only show
 * it or call its functions. Switching pages or activating a look first asks about changes that
 * were not sent. Without an active theme the page and its save button are left out, but the looks
 * stay, so that one can be activated. A business project comes without `store` and gets just the
 * sections and the button.
 */
import {useLingui} from '@lingui/react/macro'
import {RefreshControl, View} from 'react-native'
import Animated from 'react-native-reanimated'
import {useLeave} from '@/components/forms/useLeave'
import {PreviewEyeIcon} from '@/components/icons/PreviewEyeIcon'
import {useRow} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {SaveBar, useFormColors} from '@/components/web-store/builder/form'
import {PagePicker} from '@/components/web-store/builder/PagePicker'
import {useFloating} from '@/components/web-store/builder/useFloating'
import {isolated} from '@/lib/strings/text'
import type {Theme} from '@/lib/web-store/api/themes'
import {askFirst} from '@/state/shell/ask-first'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {Looks} from './Looks'
import {Sections} from './Sections'
import type {PageEditor} from './usePageEditor'

/** What the store has beside the sections of one page. */
interface Store {
  themes: readonly Theme[]
  /** The one that visitors see. Without it no page can be edited. */
  active?: Theme
  /**
   * Changes only which page is wanted; the editor stays on a page with unsaved changes until they
   * are discarded.
   */
  setPage: (page: string) => void
  refetch: () => Promise<{error?: unknown}>
}

interface Props {
  editor: PageEditor
  /** A business project has its sections alone. */
  store?: Store
}

/**
 * Asks before changes are lost. Gives the question for what takes their place on this screen: what is being saved
 * comes back by itself there if it fails.
 */
function useMayDrop({isDirty, isUnsent, forget}: PageEditor) {
  const {t} = useLingui()
  const title = t`Leave without saving?`
  const message = t`Your changes to this page will be lost.`
  const stay = t`Stay`
  const whileSaving = {
    title: t`Leave already?`,
    message: t`The page is still being saved. If that fails, your changes will be lost.`,
    stay: t`Wait`,
  }
  // There are two cases. With `isUnsent`, something was never sent, and leaving loses it. With
  // `isDirty` alone, everything is on its way, and it is lost only if saving fails, so the milder
  // question is put.
  useLeave(isDirty || isUnsent, forget, isUnsent ? {message, stay} : whileSaving)
  // Gives true at once where nothing is unsent, also during a save. Otherwise the answer decides,
  // and callers must wait for it before they drop or replace anything.
  return async () =>
    !isUnsent || askFirst({title, message, no: stay, yes: t`Leave`, isDestructive: true})
}

export function Editor({editor, store}: Props) {
  const {atoms} = useTheme()
  const row = useRow()
  const {place, isDirty, isUnsent, refetch, discard} = editor
  const mayDrop = useMayDrop(editor)
  // The page and the list of themes are loaded again together. A project has no themes, so an
  // empty result without an error stands in their place.
  const pull = usePull(async () => Promise.all([refetch(), store?.refetch() ?? {}]))
  const bottom = useBottomBarOffset(16)
  const floating = useFloating(isDirty, bottom)
  // The order matters: ask, discard, then switch. A changed draft holds the editor on its own
  // page, so without `discard` the new page would be wanted but not shown.
  const switchPage = async (page: string) => {
    if (!(await mayDrop())) return
    discard()
    store?.setPage(page)
  }
  return (
    <Layout.Content
      {...floating.page}
      contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_md, {paddingBottom: bottom + 8}]}
      refreshControl={
        <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
      }
    >
      <View onLayout={floating.onGroup} style={a.gap_md}>
        {store?.active && place && 'key' in place && (
          <View style={[row, a.align_center, a.justify_between]}>
            <PagePicker page={place.key} onChoose={page => void switchPage(page)} />
            <Preview />
          </View>
        )}
        {store && <Stray editor={editor} {...store} />}
        {(!store || store.active) && (
          <>
            <Page editor={editor} />
            <Animated.View style={floating.button}>
              <Save editor={editor} />
            </Animated.View>
          </>
        )}
      </View>
      {store && (
        <View style={a.pt_lg}>
          <Looks
            themes={store.themes}
            mayDrop={mayDrop}
            // What was written meanwhile, and nobody was asked about, stays.
            onActivated={isUnsent ? discard : undefined}
          />
        </View>
      )}
    </Layout.Content>
  )
}

function Preview() {
  // The window shows what is stored, so changes that are not saved do not appear there.
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <HeadButton
      testID="builderPreview"
      icon={PreviewEyeIcon}
      label={t`Preview`}
      hint={t`Shows your web store as it is saved`}
      onPress={() => navigation.navigate('StorefrontWindow')}
    />
  )
}

/**
 * Rows come first, so a failed reload does not hide sections that are being edited. Without rows
 * the error appears once no request is running, and until then the placeholders stay.
 */
function Page({editor: {place, rows, hasFailed, refetch, change}}: {editor: PageEditor}) {
  const {t} = useLingui()
  if (rows) return <Sections place={place} rows={rows} change={change} />
  if (!hasFailed) return <Loading rows={5} leading="thumb" subtitle />
  return (
    <LoadError
      variant="row"
      sentence={t`This page could not be loaded.`}
      onRetry={() => void refetch()}
    />
  )
}

/**
 * The button follows `isDirty`, so it stays disabled while the draft has no changes to save.
 */
function Save({editor: {isDirty, isSaving, save}}: {editor: PageEditor}) {
  const {t} = useLingui()
  return (
    <SaveBar
      testID="saveSections"
      colors={useFormColors()}
      saving={isSaving}
      disabled={!isDirty}
      label={t`Save`}
      savingLabel={t`Saving…`}
      onPress={save}
    />
  )
}

/** Another look was made active elsewhere while this page was edited. */
function Stray({editor: {place}, themes, active}: Store & {editor: PageEditor}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // A project has no `themeId`, and a theme may have gone from the list; both end without a note.
  const theme = place && 'themeId' in place && themes.find(({id}) => id === place.themeId)
  // Comparing the objects themselves works because `active` is picked out of the same `themes`
  // array.
  if (!theme || theme === active) return null
  const name = isolated(theme.name)
  return (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
      {t`This page belongs to ${name}, which visitors don’t see now.`}
    </Text>
  )
}
