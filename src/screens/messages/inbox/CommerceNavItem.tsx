import {useLingui} from '@lingui/react/macro'
import {Clipboard_Stroke2_Corner2_Rounded as Store} from '@/components/icons/Clipboard'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {useLink} from '@/components/Link/useLink'
import {ToldCount} from '@/components/studio-kit/Count'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {NavItem} from '@/lib/messages/inbox-items'
import {useTint} from './tint'

/** A row that leads to what is bought or sold. */
export function CommerceNavItem({item: {key, count}}: {item: NavItem}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const tint = useTint('faint')
  const isSales = key === 'orders'
  const title = isSales ? t`Orders` : t`Your purchases`
  const link = useLink({to: isSales ? '/orders' : '/purchases', displayText: ''})
  const Icon = isSales ? Store : Bag
  return (
    <PressableScale
      accessibilityRole="link"
      accessibilityLabel={count ? t`${title}, ${count} waiting` : title}
      onPress={link.onPress}
      style={[
        reading.row,
        a.align_center,
        a.gap_md,
        a.rounded_lg,
        a.px_lg,
        tint,
        {minHeight: 48, marginHorizontal: 16, marginBottom: 8},
      ]}
    >
      <Icon size="md" fill={atoms.text_contrast_high.color} />
      <Text numberOfLines={1} style={[a.flex_1, a.text_md, a.font_semi_bold, reading.textStart]}>
        {title}
      </Text>
      <ToldCount count={count} />
      <RowChevron />
    </PressableScale>
  )
}
