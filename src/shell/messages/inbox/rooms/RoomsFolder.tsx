/*
 * Draws a small tile with the marks of the first few rooms and makes the whole of it one button.
 * It keeps no state; what a press opens is up to the caller.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {STAGE_CIRCLE} from '@/components/island/StageHead'
import {circleTint} from '@/components/island/tint'
import {useRow} from '@/components/kit/row'
import {useTheme} from '@/components/theme'
import type {HomeRoom} from '@/state/home/home-rooms/rooms'
import {ROOM_MARKS} from './marks'

/**
 * Four marks make two by two: a pair takes 12 + 4 + 12 = 28 across, and a third would need 44, so
 * the fold depends on the tile's inner width lying between those. With fewer rooms, slice simply
 * gives fewer marks.
 */
const SHOWN = 4

/** Home's rooms as a folder: a press opens the list of them. */
export function RoomsFolder({rooms, onPress}: {rooms: readonly HomeRoom[]; onPress: () => void}) {
  const {t} = useLingui()
  const theme = useTheme()
  const row = useRow()
  const press = useIslandPress()
  return (
    <Pressable
      testID="roomsFolder"
      accessibilityRole="button"
      accessibilityLabel={t`Rooms`}
      accessibilityHint={t`Shows what Home can carry`}
      hitSlop={6}
      {...press(onPress)}
      style={({pressed}) => pressed && {opacity: 0.6}}
    >
      <View style={[styles.tile, row, {backgroundColor: circleTint(theme)}]}>
        {rooms.slice(0, SHOWN).map(({key}) => {
          const Mark = ROOM_MARKS[key]
          return <Mark key={key} size={12} style={theme.atoms.text_contrast_high} />
        })}
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  tile: {
    width: STAGE_CIRCLE,
    height: STAGE_CIRCLE,
    borderRadius: 12,
    padding: 6,
    gap: 4,
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    alignContent: 'center',
  },
})
