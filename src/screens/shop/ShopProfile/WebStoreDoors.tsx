/*
 * Lists the ways into the web store's pages, chosen by whether the seller has themes. One name
 * does all the work for a row: it is the key in `ICONS`, the route whose title is shown and the
 * target of the tap. The doors for domains and analytics are there in either case.
 */
import {useLingui} from '@lingui/react/macro'
import {ColorPalette_Stroke2_Corner0_Rounded as Palette} from '@/components/icons/ColorPalette'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {PageText_Stroke2_Corner0_Rounded as Page} from '@/components/icons/PageText'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {Trending2_Stroke2_Corner2_Rounded as Trend} from '@/components/icons/Trending2'
import {Window_Stroke2_Corner2_Rounded as Window} from '@/components/icons/Window'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {routeOf} from '@/state/shell/routes/table'
import {useThemesQuery} from '@/state/web-store/queries/themes'

/**
 * The keys must be route names, since `routeOf` and `navigate` receive them as they are. A new
 * page needs its icon here and a place in one of the lists below.
 */
const ICONS = {
  BuildStorefront: Sparkle,
  StorefrontWindow: Window,
  StorefrontBuilder: Page,
  StorefrontThemes: Palette,
  StorefrontDomains: Globe,
  StorefrontAnalytics: Trend,
}
type Door = keyof typeof ICONS

const OF_THEMES: Door[] = ['StorefrontWindow', 'StorefrontBuilder', 'StorefrontThemes']
const ALWAYS: Door[] = ['StorefrontDomains', 'StorefrontAnalytics']

/** The pages of the shop's web store. Whoever has none yet lets one be built. */
export function WebStoreDoors() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {data: themes} = useThemesQuery()
  // Only a loaded list with no themes offers to build a store. While `themes` is undefined the
  // comparison is false and the theme pages are shown. So `[]` gives three doors, starting with
  // BuildStorefront, and one theme gives five.
  const doors: Door[] = [
    ...(themes?.length === 0 ? ['BuildStorefront' as const] : OF_THEMES),
    ...ALWAYS,
  ]
  return (
    <Surface title={t`Your web store`}>
      {doors.map(door => (
        <Row
          key={door}
          testID={`to-${door}`}
          icon={ICONS[door]}
          title={t(routeOf(door)!.title)}
          chevron
          onPress={() => navigation.navigate(door)}
        />
      ))}
    </Surface>
  )
}
