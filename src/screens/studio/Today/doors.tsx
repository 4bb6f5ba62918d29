import {Trans, useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {homeRoom, useHomeRooms} from '@/state/home/home-rooms/rooms'
import {useSession} from '@/state/session'

interface DoorProps {
  testID: string
  icon: IconComponent
  label: string
  /** What lies behind it. */
  about: string
  onPress: () => void
  /** What waits behind it. */
  waiting?: ReactNode
  children: ReactNode
}

/** A way from the day's business to another place. */
function Door({testID, icon: Icon, label, about, onPress, waiting, children}: DoorProps) {
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <PressableScale
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={about}
      onPress={onPress}
      style={[
        reading.row,
        a.align_center,
        a.gap_md,
        a.mx_lg,
        a.p_md,
        a.rounded_xl,
        atoms.bg_contrast_25,
      ]}
    >
      <View style={[a.p_sm, a.rounded_full, atoms.bg_contrast_100]}>
        <Icon size="lg" fill={atoms.text.color} />
      </View>
      <View style={a.flex_1}>
        <Text style={[a.text_md, a.font_semi_bold]}>{children}</Text>
        <Text numberOfLines={2} style={[a.text_sm, atoms.text_contrast_medium]}>
          {about}
        </Text>
      </View>
      {waiting && <View style={[reading.alignEnd, styles.waiting]}>{waiting}</View>}
      <RowChevron />
    </PressableScale>
  )
}

/** The way to the rooms of Home, which it names. */
export function HomeDoor({onPress, waiting}: Pick<DoorProps, 'onPress' | 'waiting'>) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const [rooms] = useHomeRooms(currentAccount?.did)
  const names = rooms.map(key => t(homeRoom(key)!.label)).join(' · ')
  return (
    <Door
      testID="todayHomeDoor"
      icon={Compass}
      label={t`Open Home`}
      about={names}
      onPress={onPress}
      waiting={waiting}
    >
      <Trans>Home</Trans>
    </Door>
  )
}

export function MarketDoor({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  return (
    <Door
      testID="todayMarketDoor"
      icon={Bag}
      label={t`Open the market`}
      about={t`From people you can talk to`}
      onPress={onPress}
    >
      <Trans>Market</Trans>
    </Door>
  )
}

const styles = StyleSheet.create({
  // The count comes late: the words beside it would break anew, and push the other doors down.
  waiting: {minWidth: 24},
})
