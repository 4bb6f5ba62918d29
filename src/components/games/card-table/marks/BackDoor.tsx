/*
 * Places a round back button in the upper corner where reading starts, below the safe area. The
 * page has to give it a parent that fills the window, since it is positioned absolutely. It does
 * no navigation itself and leaves that to `onPress`.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {T} from '@/lib/games/look/table'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {DoorMark} from './marks'

interface Props {
  testID: string
  /** What it is made of. */
  glass?: string
  onPress: () => void
}

/** The way out of a game that fills the window, in its upper corner. */
export function BackDoor({testID, glass = T.glass, onPress}: Props) {
  const {t} = useLingui()
  // `atStart` picks the side of the corner, and `mirror` is applied to the arrow alone, so
  // position and direction follow the reading direction together.
  const {mirror, atStart} = useReading()
  const {top} = useSafeAreaInsets()
  // The slop of 4 on every side widens the touch area from 44 to 52.
  return (
    <View style={[styles.place, {top: top + 8}, atStart(14)]}>
      <Press
        testID={testID}
        role="button"
        accessibilityLabel={t`Back`}
        hitSlop={4}
        onPress={onPress}
        style={[styles.round, {backgroundColor: glass}]}
      >
        <View style={mirror}>
          <DoorMark face="back" />
        </View>
      </Press>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute'},
  round: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderColor: T.glassLine,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
  },
})
