/*
 * Finds one theme by the route's id in the list that the themes query holds, and gives it to the
 * form. The states are tried in a fixed order: the theme, then a list without it, then a failed
 * fetch, and the loading rows for the rest. So a list that is already there wins over a later
 * error, and a retry without one shows the rows again.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {ColorPalette_Stroke2_Corner0_Rounded as Palette} from '@/components/icons/ColorPalette'
import {Error as PageError} from '@/components/List/Error'
import {LoadError} from '@/components/List/LoadError'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useThemesQuery} from '@/state/web-store/queries/themes'
import {LookForm} from './LookForm'

/** The look that all pages of a web store share. */
export function StorefrontLookScreen({route}: ScreenProps<'StorefrontLook'>) {
  const {t} = useLingui()
  useMinimalShell()
  const {data: themes, isError, isFetching, refetch} = useThemesQuery()
  // Undefined both before the list has come and when the id isn't in it; `themes` tells the two
  // apart below.
  const theme = themes?.find(({id}) => id === route.params.themeId)
  return (
    <StudioScreen testID="storefrontLook">
      <StudioHead title={theme?.name || t`Look of the store`} />
      {theme ? (
        <LookForm theme={theme} />
      ) : themes ? (
        <PageError icon={Palette} title={t`This look no longer exists`} />
      ) : isError && !isFetching ? (
        <LoadError
          variant="page"
          sentence={t`The look could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={[a.px_lg, a.pt_md]}>
          <Loading rows={7} />
        </View>
      )}
    </StudioScreen>
  )
}
