import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {S, SFONT} from '@/lib/voz/look/look'

/** From this width on two columns stand beside each other, unless the letters are large. */
const BESIDE_FROM = 700
const BESIDE_MOST_SCALE = 1.4

/** Whether there is room for two columns. */
export function useIsBeside() {
  const {width, fontScale} = useWindowDimensions()
  return width >= BESIDE_FROM && fontScale <= BESIDE_MOST_SCALE
}

/** Two columns of blocks, one under the other where there is no room for both. */
export function Columns({first, second}: {first: ReactNode; second: ReactNode}) {
  const {row} = useReading()
  const isBeside = useIsBeside()
  return (
    <View testID="sigRules" style={[styles.columns, isBeside && row]}>
      <View style={[styles.column, isBeside && styles.half]}>{first}</View>
      <View style={[styles.column, isBeside && styles.half]}>{second}</View>
    </View>
  )
}

export function Block({title, children}: {title: string; children: ReactNode}) {
  const {textStart} = useReading()
  return (
    <View style={styles.block}>
      <Text accessibilityRole="header" style={[styles.title, textStart]}>
        {title}
      </Text>
      {children}
    </View>
  )
}

/** One thought. What isn't so by these rules is left out. */
export function Line({children}: {children: string | false | undefined}) {
  const {textStart} = useReading()
  return children ? <Text style={[styles.line, textStart]}>{children}</Text> : null
}

const styles = StyleSheet.create({
  columns: {gap: 24, paddingHorizontal: SHEET.SIDE, paddingBottom: 12},
  column: {gap: 22},
  half: {flex: 1},
  block: {gap: 8},
  title: {color: S.gold, fontSize: SFONT.strong, lineHeight: 22, fontWeight: '800'},
  line: {color: S.text, fontSize: SFONT.base, lineHeight: 21},
})
