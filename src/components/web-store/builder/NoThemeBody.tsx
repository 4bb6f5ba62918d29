/*
 * Fills the screen of a shop without a web store with one sentence and a button that leads on to
 * building one. Pulling down asks for the themes again.
 */
import {useLingui} from '@lingui/react/macro'
import {RefreshControl} from 'react-native'
import {ColorPalette_Stroke2_Corner0_Rounded as Palette} from '@/components/icons/ColorPalette'
import * as Layout from '@/components/Layout'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {useTheme} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useThemesQuery} from '@/state/web-store/queries/themes'

/** Stands for the web store of a shop that has none yet. */
export function NoThemeBody() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  // Only refetch is taken from the query. Its data is not read here, so this body stays as it is
  // after a pull until the parent shows something else in its place.
  const pull = usePull(useThemesQuery().refetch)
  return (
    <Layout.Content
      refreshControl={
        <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
      }
    >
      <Empty
        page
        icon={Palette}
        sentence={t`Your shop has no web store yet. The assistant can build one for you.`}
        action={{
          label: t`Build my web store`,
          accessibilityHint: t`Asks for your taste and a colour first`,
          primary: true,
          // Only opens the screen; nothing is built by the press itself.
          onPress: () => navigation.navigate('BuildStorefront'),
        }}
      />
    </Layout.Content>
  )
}
