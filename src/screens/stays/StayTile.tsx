import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedRef} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {nightPrice} from '@/components/stays/price'
import {Rating} from '@/components/stays/Rating'
import {PHOTO_ASPECT, StayPhoto} from '@/components/stays/StayPhoto'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Stay} from '@/lib/stays/stay'
import {useHouseOf} from '@/state/shop/house'
import {openRoomView, type RoomView, useRoomOut} from '@/state/stays/room-view'

interface Props {
  stay: Stay
  width: number
  onTake: (stay: Stay) => void
}

/** A bed among others. Its room grows out of the picture. */
export function StayTile({stay, width, onTake}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const frame = useAnimatedRef<View>()
  const isOut = useRoomOut(stay.id)
  const quiet = [a.text_sm, a.leading_snug, atoms.text_contrast_medium]
  const {title, area, rating, sellerDid, projectId, host} = stay
  const {name: house} = useHouseOf({sellerDid, projectId, sellerDisplayName: host.name})
  const open = () =>
    frame.current?.measureInWindow((x, y, w, h) =>
      openRoomView({
        stay,
        from: {x, y, width: w, height: h},
        fromRef: frame as RoomView['fromRef'],
        onTake,
      }),
    )
  return (
    <PressableScale
      accessibilityRole="button"
      accessibilityHint={t`Opens the room`}
      testID={`stay-${stay.id}`}
      onPress={open}
      style={[a.gap_2xs, {width}]}
    >
      <Animated.View
        ref={frame}
        collapsable={false}
        style={[styles.frame, {height: width / PHOTO_ASPECT}]}
      >
        <StayPhoto stay={stay} style={[styles.photo, isOut && {opacity: 0}]} />
      </Animated.View>
      <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug, a.pt_xs]}>
        {title}
      </Text>
      {!!house && (
        <Text emoji numberOfLines={1} style={quiet}>
          {house}
        </Text>
      )}
      <View style={[row, a.align_center, a.gap_sm]}>
        <Text emoji numberOfLines={1} style={[a.flex_shrink, quiet]}>
          {area}
        </Text>
        <Rating value={rating} />
      </View>
      <Text style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_high]}>
        {nightPrice(stay, i18n)}
      </Text>
    </PressableScale>
  )
}

const styles = StyleSheet.create({
  frame: {width: '100%'},
  photo: {flex: 1, borderRadius: 14},
})
