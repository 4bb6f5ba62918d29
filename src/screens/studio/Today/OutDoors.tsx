import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {mealLabel} from '@/lib/food/labels'
import {openEatOrder, openFood} from '@/state/food/food-page'
import {useOpenMeals} from '@/state/food/queries/orders'
import {openRidePage} from '@/state/rides/open'

/** The ways out of the house: something to eat, and a ride. */
export function OutDoors({isInFront}: {isInFront: boolean}) {
  const {t} = useLingui()
  const {row} = useReading()
  const room = useRoomForWords()
  const [order] = useOpenMeals(isInFront)
  const from = order?.sellerStoreName || order?.sellerDisplayName
  return (
    <View style={[row, a.gap_sm, a.mx_lg, room?.row]}>
      <SmallDoor
        testID="todayEatDoor"
        icon={Pizza}
        label={from || t`Eat`}
        about={order ? t(mealLabel(order.status)) : t`From kitchens near you`}
        onPress={() => (order ? openEatOrder(order.id) : openFood())}
      />
      <SmallDoor
        testID="todayRideDoor"
        icon={Car}
        label={t`A ride`}
        about={t`At a price you agree on`}
        onPress={() => openRidePage()}
      />
    </View>
  )
}

interface Props {
  testID: string
  icon: IconComponent
  label: string
  about: string
  onPress: () => void
}

function SmallDoor({testID, icon: Icon, label, about, onPress}: Props) {
  const {atoms} = useTheme()
  const {row} = useReading()
  const room = useRoomForWords()
  return (
    <PressableScale
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={about}
      onPress={onPress}
      style={[
        row,
        a.flex_1,
        a.align_center,
        a.gap_sm,
        a.p_md,
        a.rounded_xl,
        atoms.bg_contrast_25,
        room?.words,
      ]}
    >
      <Icon size="md" fill={atoms.text.color} />
      <View style={a.flex_1}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold]}>
          {label}
        </Text>
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{about}</Text>
      </View>
    </PressableScale>
  )
}
