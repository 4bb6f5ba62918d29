/*
 * Shows one post as a row with its thumbnail, its words, its likes and replies, and its views at
 * the end. The figures are written out first, since the row's look and its spoken label share
 * them. The post's address is parsed last and decides whether the row can be pressed.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {parseAtUri} from '@/atproto/ids/at-uri'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {PencilLine_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/PencilLine'
import {useReading} from '@/components/kit/reading'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {Icon} from '@/components/studio-kit/Icon'
import {Row} from '@/components/studio-kit/Row'
import {atoms as a} from '@/components/theme'
import type {PostFigures} from '@/lib/studio/api/analytics-reports'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** One of one's posts with what it brought. It opens the post. */
export function PostRow({post}: {post: PostFigures}) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  // Figures that are left out count as 0, so the plurals and the number format below get a number.
  const {uri, text, thumbnail, views = 0, likes = 0, replies = 0} = post
  // The || matters here: a text of nothing but blanks trims to an empty string, which ?? would let
  // through as a row without a title.
  const words = text?.trim() || t`A post without words`
  // Only for the spoken label. In English 1234 is read in full as views, while the row shows 1.2K
  // beside the eye.
  const seen = t`${plural(views, {one: '# view', other: '# views'})}`
  const facts = [
    t`${plural(likes, {one: '# like', other: '# likes'})}`,
    t`${plural(replies, {one: '# reply', other: '# replies'})}`,
  ]
  const at = parseAtUri(uri)
  // An address that can't be parsed leaves this without a function, so the row gets no press
  // handler. Both parts of the address are needed: the host as name and the record key as rkey.
  const open = at && (() => navigation.push('PostThread', {name: at.host, rkey: at.rkey}))
  return (
    <View style={a.px_lg}>
      <Row
        leading={<ProductThumb uri={thumbnail} icon={Pencil} />}
        title={words}
        titleLines={2}
        subtitle={facts.join(' · ')}
        value={i18n.number(views, {notation: 'compact', maximumFractionDigits: 1})}
        trailing={<Icon icon={Eye} size="sm" muted />}
        accessibilityLabel={listed([words, seen, ...facts])}
        accessibilityHint={t`Opens the post`}
        onPress={open}
      />
    </View>
  )
}
