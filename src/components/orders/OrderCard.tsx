import {useLingui} from '@lingui/react'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {RADIUS} from '@/components/kit/tokens'
import {Person} from '@/components/people/Person'
import {Money, moneyText} from '@/components/studio-kit/Money'
import {Status} from '@/components/studio-kit/Status'
import type {Tone} from '@/components/studio-kit/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {CommerceOrder} from '@/lib/trade/api/types'

interface Props {
  order: CommerceOrder
  buyerName: string
  status: {label: string; tone?: Tone}
  facts: string
  accessibilityLabel: string
  accessibilityHint: string
  onPress: () => void
  onLongPress?: () => void
  /** Stands before it, such as a box to choose it by. */
  leading?: ReactNode
  isSelected?: boolean
  testID?: string
  /** What can be done with it. */
  children?: ReactNode
}

/** One order in a seller's list: who wants what for how much, and how it stands. */
export function OrderCard({
  order,
  buyerName,
  status,
  facts,
  accessibilityLabel,
  accessibilityHint,
  onPress,
  onLongPress,
  leading,
  isSelected = false,
  testID,
  children,
}: Props) {
  const {atoms, palette} = useTheme()
  const {i18n} = useLingui()
  const {listed, row, textStart} = useReading()
  const room = useRoomForWords()
  const {orderNumber, serviceTitle, productTitle, total, currency = '', buyerAvatar} = order
  const title = serviceTitle || productTitle
  return (
    <View
      style={[
        a.curve_continuous,
        atoms.bg_contrast_25,
        {borderRadius: RADIUS.surface, borderWidth: 1.5},
        {borderColor: isSelected ? palette.primary_500 : 'transparent'},
      ]}
    >
      <View style={row}>
        {leading}
        <Pressable
          testID={testID}
          role="button"
          accessibilityLabel={accessibilityLabel}
          accessibilityValue={{
            text: listed([title, moneyText(total, currency, i18n.locale).shown, facts]),
          }}
          accessibilityHint={accessibilityHint}
          onPress={onPress}
          onLongPress={onLongPress}
          style={({pressed}) => [a.flex_1, a.gap_sm, a.p_md, pressed && {opacity: 0.6}]}
        >
          <View style={[row, a.flex_wrap, a.align_center, a.justify_between, a.gap_sm]}>
            <Text numberOfLines={1} style={[a.flex_shrink, a.text_sm, a.font_semi_bold, a.tabular]}>
              #{orderNumber}
            </Text>
            <Status {...status} />
          </View>
          <View style={[row, a.align_center, a.justify_between, a.gap_md, room?.row]}>
            <View style={[row, a.flex_1, room?.words]}>
              <Person avatar={buyerAvatar} displayName={buyerName} subtitle={title} />
            </View>
            <Money size="sm" amount={total} currency={currency} />
          </View>
          <Text
            numberOfLines={2}
            style={[a.text_sm, a.leading_snug, a.tabular, textStart, atoms.text_contrast_medium]}
          >
            {facts}
          </Text>
        </Pressable>
      </View>
      {children}
    </View>
  )
}
