/*
 * Draws one affiliate link as a row with its product, clicks, sales and diamonds, and shares the
 * link's address when pressed. The counts are put into words once for the eye and once more, with
 * the diamonds spelled out, for a screen reader.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Row} from '@/components/studio-kit/Row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {shareUrl} from '@/lib/links/share'
import type {AffiliateLink} from '@/lib/shop/api/affiliates'

/** One link, and what it has brought. A press hands it on. */
export function AffiliateLinkRow({link}: {link: AffiliateLink}) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  // The zeros stand in only for counts that are undefined. Without a url the row gets no onPress,
  // as there would be nothing to share.
  const {id, productTitle, image, url, clicks = 0, sales = 0, diamonds = 0} = link
  const title = productTitle || t`Recommended product`
  // The plural form follows the language: in English, one click and no sales read "1 click · 0
  // sales".
  const clicked = t`${plural(clicks, {one: '# click', other: '# clicks'})}`
  const sold = t`${plural(sales, {one: '# sale', other: '# sales'})}`
  const details = `${clicked} · ${sold}`
  const earned = i18n.number(diamonds)
  return (
    <Row
      testID={`affiliateLink-${id}`}
      leading={<ProductThumb uri={image} />}
      title={title}
      subtitle={details}
      trailing={
        <Text emoji style={[a.text_md, a.font_semi_bold, a.tabular]}>
          {`💎 ${earned}`}
        </Text>
      }
      accessibilityLabel={listed([
        title,
        details,
        t`${plural(diamonds, {one: '# diamond', other: '# diamonds'})}`,
      ])}
      accessibilityHint={t`Shares the link`}
      onPress={url ? () => void shareUrl(url, title) : undefined}
    />
  )
}
