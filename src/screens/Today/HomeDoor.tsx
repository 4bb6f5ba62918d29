/*
 * Draws a pressable card that leads to Home and names the rooms found there. `useHomeRooms` gives
 * the room keys for the current account, `homeRoom` finds the label of each, and the joined labels
 * serve both as the card's second line and as its accessibility hint. Where a press leads is left
 * to the caller.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {ChevronLeft_Stroke2_Corner0_Rounded as ChevronLeft} from '@/components/icons/ChevronLeft'
import {ChevronRight_Stroke2_Corner0_Rounded as ChevronRight} from '@/components/icons/ChevronRight'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSession} from '@/state/session'
import {homeRoom, useHomeRooms} from '@/state/shell/home-rooms/rooms'

/** The way from the day's business to the rooms of Home, which it names. */
export function HomeDoor({onPress}: {onPress: () => void}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {currentAccount} = useSession()
  // Without an account the did is undefined, but the hook still runs, as hooks must on each
  // render.
  const [rooms] = useHomeRooms(currentAccount?.did)
  // Labels are translated while rendering, so they follow the active language. The `!` requires
  // that `homeRoom` knows each key that `useHomeRooms` returns.
  const names = rooms.map(key => i18n._(homeRoom(key)!.label)).join(' · ')
  const Chevron = reading.either(ChevronRight, ChevronLeft)
  return (
    <PressableScale
      testID="todayHomeDoor"
      accessibilityRole="button"
      accessibilityLabel={t`Open Home`}
      accessibilityHint={names}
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
        <Compass size="lg" fill={atoms.text.color} />
      </View>
      <View style={a.flex_1}>
        <Text style={[a.text_md, a.font_semi_bold]}>
          <Trans>Home</Trans>
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
          {names}
        </Text>
      </View>
      <Chevron size="md" fill={atoms.text_contrast_low.color} />
    </PressableScale>
  )
}
