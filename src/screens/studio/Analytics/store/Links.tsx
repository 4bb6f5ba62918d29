/*
 * A card of rows that lead to other pages about money and figures. One list drives them all, and
 * each route serves as the key, the test id and the place to go.
 */
import {useLingui} from '@lingui/react/macro'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The pages that know more. */
export function Links() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  // The const at the end keeps each route as its literal name; otherwise navigate would be handed
  // just any string.
  const links = [
    {route: 'Wallet', label: t`Wallet`},
    {route: 'AffiliateEarnings', label: t`Your commissions`},
    {route: 'StorefrontAnalytics', label: t`Storefront figures`},
  ] as const
  return (
    <Surface title={t`See also`}>
      {links.map(({route, label}) => (
        <Row
          key={route}
          testID={`to${route}`}
          title={label}
          accessibilityLabel={label}
          accessibilityHint={t`Opens ${label}`}
          chevron
          onPress={() => navigation.navigate(route)}
        />
      ))}
    </Surface>
  )
}
