import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {Text} from '@/components/Text/Text'
import {FONT, HOUSE_SKIN, T} from '@/lib/games/look/table'

/** Where the four seats are on it, by seat: the partner of the near one sits across. */
export const MINI = [
  {left: 20, bottom: 0},
  {right: 0, top: 20},
  {left: 20, top: 0},
  {left: 0, top: 20},
]

/** A table as small as an icon. */
export const MiniTable = ({children}: {children: ReactNode}) => (
  <View aria-hidden style={styles.cloth}>
    {children}
  </View>
)

/** Who has no picture. */
export const Initial = ({name, skin}: {name: string; skin: number}) => (
  <InitialFace name={name} skin={skin} size={24} cloths={HOUSE_SKIN} />
)

export const MiniFree = ({sign}: {sign: string}) => (
  <View style={styles.free}>
    <Text allowFontScaling={false} style={styles.sign}>
      {sign}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  cloth: {width: 64, height: 64, borderRadius: 14, backgroundColor: T.feltMid},
  free: {
    width: 24,
    height: 24,
    borderRadius: 12,
    borderWidth: 1.5,
    borderColor: T.gold,
    alignItems: 'center',
    justifyContent: 'center',
    borderStyle: 'dashed',
  },
  sign: {color: T.goldBright, fontSize: FONT.mid, lineHeight: 18, fontWeight: '800'},
})
