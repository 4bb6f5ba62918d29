/*
 * Chooses between four bodies for the screen, in this order: a placeholder while the theme loads,
 * an error with a retry when loading failed, the window when there is a theme and the account has
 * a handle, and otherwise the body for a shop without a theme. The head with its button stays
 * above all of them. One refetch serves both the error and the window. The theme's id is the
 * window's key, so another theme mounts it anew and no state of the old one is carried over.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button} from '@/components/Button/Button'
import {MOST_SCALE} from '@/components/kit/tokens'
import {LoadError} from '@/components/List/LoadError'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {NoThemeBody} from '@/components/web-store/builder/NoThemeBody'
import {storeUrl} from '@/lib/links/urls'
import {openInAppBrowser} from '@/platform/links'
import {useSession} from '@/state/session'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {PageFrame, PagePlaceholder} from './page/pieces'
import {useShownTheme} from './shown-theme'
import {Window} from './Window'

/** The seller's web store as its visitors see it, to be changed where one looks at it. */
export function WindowScreen({route}: ScreenProps<'StorefrontWindow'>) {
  const {t} = useLingui()
  // The route may come without params: the hook then gets undefined for the project.
  const projectId = route.params?.projectId
  const {currentAccount} = useSession()
  // Undefined without a current account. The window is then not shown even if a theme has come,
  // and a tap on the button in the head ends without opening anything.
  const handle = currentAccount?.handle
  const shown = useShownTheme(projectId)
  const {theme, refetch} = shown
  const retry = () => void refetch()
  return (
    <StudioScreen testID="storefrontWindow">
      <StudioHead title={t`Shop window`} buttons={<ViewStore handle={handle} />} />
      {shown.isLoading ? (
        <View style={[a.flex_1, a.px_lg, a.pb_lg]}>
          <PageFrame>
            <PagePlaceholder />
          </PageFrame>
        </View>
      ) : shown.hasFailed ? (
        <LoadError
          variant="page"
          sentence={t`Your web store could not be loaded.`}
          onRetry={retry}
        />
      ) : theme && handle ? (
        <Window key={theme.id} handle={handle} theme={theme} draft={shown.draft} onRetry={retry} />
      ) : (
        <NoThemeBody />
      )}
    </StudioScreen>
  )
}

/** The phone would hand the address back to the app: so it opens in the browser over it. */
function ViewStore({handle}: {handle: string | undefined}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {once} = useOnce()
  const open = async () => {
    if (!handle) return
    const colors = {toolbar: atoms.bg.backgroundColor, controls: palette.primary_500}
    // Caught here, so a browser that doesn't open ends in a toast and not in a rejection of
    // `open`.
    await openInAppBrowser(storeUrl(handle), colors).catch(error =>
      Toast.showError(error, t`This link can’t be opened here`),
    )
  }
  return (
    <Button
      testID="viewStore"
      label={t`View store`}
      accessibilityHint={t`Opens your shop in the browser`}
      hitSlop={10}
      onPress={() => once(open)}
      style={[a.px_sm, {minHeight: 40}]}
    >
      <Text
        maxFontSizeMultiplier={MOST_SCALE}
        style={[a.text_sm, a.font_bold, {color: palette.primary_600}]}
      >
        {t`View store`}
      </Text>
    </Button>
  )
}
