import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {GameGlyph} from '@/components/games/marks/GameGlyph'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {GameId} from '@/lib/games/hub'
import {G, GR} from '@/lib/games/look/hub'

interface Props {
  id: string
  name: string
  /** How many wait there. */
  count?: number
  game?: GameId
  /** The middle of the place, in the picture around it, and how large it is. */
  x: number
  y: number
  wide: number
  high: number
  onPress: () => void
  /** A long name takes two short lines. */
  isNarrow?: boolean
  children?: ReactNode
}

const LABEL_W = 132
const LABEL_H = 24
const NARROW_W = 98

/** A place that one can tap, with its name below it. */
export function PlaceMark({
  id,
  name,
  count = 0,
  game,
  x,
  y,
  wide,
  high,
  onPress,
  isNarrow = false,
  children,
}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const width = Math.max(wide, isNarrow ? NARROW_W : LABEL_W)
  const waiting = i18n.number(count)
  return (
    <Pressable
      testID={`place-${id}`}
      role="button"
      accessibilityLabel={count ? t`${name}, ${waiting} waiting` : name}
      accessibilityHint={t`Walks there and shows what there is to do`}
      onPress={onPress}
      style={({pressed}) => [
        styles.place,
        {left: x - width / 2, top: y - high / 2, width, height: high + LABEL_H},
        pressed && styles.pressed,
      ]}
    >
      <View style={[a.align_center, a.justify_end, {height: high}]}>{children}</View>
      <View style={[row, styles.label, isNarrow && styles.narrow]}>
        {game && <GameGlyph game={game} size={16} />}
        <Text emoji numberOfLines={2} style={[styles.name, isNarrow && styles.small]}>
          {name}
        </Text>
        {count > 0 && (
          <View style={styles.count}>
            <Text style={[styles.number, a.tabular]}>{waiting}</Text>
          </View>
        )}
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', alignItems: 'center'},
  pressed: {opacity: 0.75, transform: [{scale: 0.97}]},
  label: {
    alignItems: 'center',
    gap: 6,
    maxWidth: LABEL_W,
    minHeight: LABEL_H,
    paddingHorizontal: 10,
    borderRadius: GR.pill,
    backgroundColor: 'rgba(6,6,12,0.62)',
  },
  name: {flexShrink: 1, color: G.text, fontSize: 12, lineHeight: 16, fontWeight: '600'},
  narrow: {maxWidth: NARROW_W, paddingHorizontal: 7, paddingVertical: 3, borderRadius: 12},
  small: {fontSize: 11, lineHeight: 13, textAlign: 'center'},
  count: {
    minWidth: 17,
    height: 17,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 9,
    backgroundColor: G.live,
  },
  number: {color: G.text, fontSize: 11, lineHeight: 14, fontWeight: '700'},
})
