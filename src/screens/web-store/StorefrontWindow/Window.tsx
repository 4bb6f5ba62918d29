/*
 * Puts one theme on a live page and gathers around it the tools that change it: looks, sections
 * and style. They reach the page through one shared ref, so a style can be shown there before it
 * is saved. `Window` owns that ref, the style dialog and the covered height, and passes each to
 * the parts that need it. `StyleButton` holds on to one theme from the first choice until its
 * panel closes.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {afterFrame} from '@/base/after-frame'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {type DialogControl, useDialogControl} from '@/components/Dialog'
import {ColorPalette_Stroke2_Corner0_Rounded as Palette} from '@/components/icons/ColorPalette'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {SectionSheet} from '@/components/web-store/section-sheet/SectionSheet'
import type {Theme} from '@/lib/web-store/api/themes'
import {lookOf} from '@/lib/web-store/look/spellings'
import {paletteToVars} from '@/lib/web-store/look/vars'
import {storePageUrl} from '@/lib/web-store/page-address'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {clearVornDraft, getVornDraft, type VornDraft} from '@/state/web-store/draft'
import {usePublish} from '@/state/web-store/usePublish'
import {DraftBar} from './DraftBar'
import {LookRow} from './looks/LookRow'
import {useLooks} from './looks/useLooks'
import {LiftedFrame} from './page/LiftedFrame'
import {LivePage, type LivePageHandle} from './page/LivePage'
import {SectionChips} from './sections/SectionChips'
import {useSectionEditing} from './sections/useSectionEditing'
import {StylePanel} from './style/StylePanel'

interface Props {
  handle: string
  theme: Theme
  /** The assistant's note of this theme. */
  draft: VornDraft | null
  onRetry: () => void
}

/** Without its token the page of a draft would be that of the store. */
function addressOf(handle: string, theme: Theme, draft: VornDraft | null) {
  // The active theme is at the store's plain address. For another, the theme's own token comes
  // first, then that of the assistant's note; with neither, no page address is built.
  if (theme.isActive) return storePageUrl(handle)
  const previewToken = theme.previewToken || draft?.previewToken
  return previewToken ? storePageUrl(handle, {previewToken}) : ''
}

/** One theme, with all that can be changed of it. */
export function Window({handle, theme, draft, onRetry}: Props) {
  const page = useRef<LivePageHandle>(null)
  const bottom = useBottomBarOffset(8)
  // Height that the style panel reports, handed on to `LiftedFrame`; back to 0 when the panel
  // closes.
  const [covered, setCovered] = useState(0)
  const {publish, isBusy} = usePublish()
  // `worn` falls back to the stored theme when the hook gives none. It is taken out of `looks`
  // because it goes to the style panel, and the rest to `LookRow`.
  const {worn = theme, ...looks} = useLooks(theme, page)
  const style = useDialogControl()
  const editing = useSectionEditing({
    themeId: theme.id,
    isActive: theme.isActive,
    beside: style,
    // Tested against undefined and not for truth, because an index can be 0: that gives
    // 'section-0', while no index names no section.
    onSaved: index => page.current?.reload(index === undefined ? undefined : `section-${index}`),
    onFailed: () => page.current?.reload(),
  })
  return (
    <View style={[a.flex_1, a.gap_md, {paddingBottom: bottom}]}>
      <View style={a.flex_1}>
        {!theme.isActive && (
          <DraftBar
            isPublishing={isBusy}
            onPublish={() =>
              publish({
                id: theme.id,
                done() {
                  // The assistant may have made another one meanwhile.
                  if (draft && getVornDraft(draft.projectId) === draft) {
                    // Reached only if the note is still the very object that this window was
                    // given; a newer one for the same project stays.
                    clearVornDraft(draft.projectId)
                  }
                },
              })
            }
            onPutAside={draft ? () => clearVornDraft(draft.projectId) : undefined}
          />
        )}
        <LiftedFrame covered={covered}>
          <LivePage
            ref={page}
            address={addressOf(handle, theme, draft)}
            stored={paletteToVars(lookOf(theme.globalSettings))}
            onRetry={onRetry}
          />
        </LiftedFrame>
      </View>
      <LookRow {...looks} />
      <View style={[useReading().row, a.align_center]}>
        <SectionChips
          sections={editing.sections}
          hasFailed={editing.page.isError}
          onRetry={() => void editing.page.refetch()}
          onEdit={editing.edit}
        />
        <StyleButton
          control={style}
          theme={worn}
          page={page}
          onCover={setCovered}
          onClose={editing.openFailed}
        />
      </View>
      <SectionSheet {...editing.sheet} />
    </View>
  )
}

interface StyleProps {
  control: DialogControl
  theme: Theme
  page: React.RefObject<LivePageHandle | null>
  onCover: (height: number) => void
  onClose: () => void
}

/**
 * Opens the style panel and carries its choices to the page, under the one name 'style' in each
 * call.
 */
function StyleButton({control, theme, page, onCover, onClose}: StyleProps) {
  const {t} = useLingui()
  /** As it was when the first choice was made: what is saved meanwhile must not take the choices away. */
  const [held, setHeld] = useState<Theme>()
  return (
    <View style={useReading().marginEnd(a.px_lg.paddingLeft)}>
      <Button
        testID="openStyle"
        label={t`Style`}
        accessibilityHint={t`Changes colour, letters and corners`}
        size="small"
        color="primary_subtle"
        style={{minHeight: 44}}
        onPress={control.open}
      >
        <ButtonIcon icon={Palette} position="left" />
        <ButtonText>{t`Style`}</ButtonText>
      </Button>
      <StylePanel
        control={control}
        theme={held ?? theme}
        inject={({vars}) => {
          // The page is told first and the state is set a frame later, so the render that
          // `setHeld` causes doesn't hold up the change on view.
          page.current?.show('style', vars)
          // Only the first choice sets it: after choices A and B, `held` is still the theme from
          // the time of A.
          afterFrame(() => setHeld(before => before ?? theme))
        }}
        onSaved={() => page.current?.keep('style')}
        onCover={onCover}
        onClose={() => {
          onCover(0)
          // The next opening starts from the theme as it is by then.
          setHeld(undefined)
          page.current?.takeBack('style')
          // Comes last, once the page has been told to take the style back; `Window` passes
          // `editing.openFailed` here.
          onClose()
        }}
      />
    </View>
  )
}
