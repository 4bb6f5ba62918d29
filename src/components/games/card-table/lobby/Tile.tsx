/*
 * Offers two forms of the same choice: a tall coloured tile and a flat row that can be set in
 * gold. Both take an icon, a title and a line, follow the reading direction through `useReading`,
 * and pass the press straight on. They share the title style and the size of the icon's circle, so
 * a change to either shows in both.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {cap, FONT, INK, RADIUS, T} from '@/lib/games/look/table'

interface TileProps {
  testID: string
  /**
   * The two ends of the gradient, from the top left corner to the bottom right.
   */
  colors: readonly [string, string]
  icon: IconComponent
  title: string
  line: string
  /**
   * Given as the accessibility hint and not drawn.
   */
  hint: string
  onPress: () => void
}

/** A large way to play, in its own colour. */
export function Tile({testID, colors, icon: Icon, title, line, hint, onPress}: TileProps) {
  // The tile stacks its content, so it needs the alignment of the children and of the text, but no
  // row direction.
  const {textStart, alignStart} = useReading()
  // The gradients lie in a layer of their own behind the content. That layer does the clipping to
  // the round corners, so the tile itself needn't hide its overflow. The white gradient comes
  // second because it is a sheen over the colours, fading out at the middle of the tile.
  return (
    <Press
      testID={testID}
      role="button"
      accessibilityLabel={title}
      accessibilityHint={hint}
      onPress={onPress}
      style={[styles.tile, alignStart]}
    >
      <View aria-hidden style={styles.face}>
        <LinearGradient
          colors={colors}
          start={{x: 0, y: 0}}
          end={{x: 1, y: 1}}
          style={StyleSheet.absoluteFill}
        />
        <LinearGradient
          colors={['rgba(255,255,255,0.14)', 'rgba(255,255,255,0)']}
          end={{x: 0.5, y: 0.5}}
          style={StyleSheet.absoluteFill}
        />
      </View>
      <View style={styles.medal}>
        <Icon size="md" style={{color: INK.white}} />
      </View>
      <Text numberOfLines={2} maxFontSizeMultiplier={1.4} style={[textStart, styles.title]}>
        {title}
      </Text>
      <Text numberOfLines={2} maxFontSizeMultiplier={1.4} style={[textStart, styles.note]}>
        {line}
      </Text>
    </Press>
  )
}

/**
 * Has no `colors`, since the row gets its look from fixed styles and from `gold`.
 */
interface ActionProps extends Omit<TileProps, 'colors'> {
  gold?: boolean
}

/** A way to play, in one row. */
export function ActionCard({testID, icon: Icon, title, line, hint, gold, onPress}: ActionProps) {
  const {row, textStart} = useReading()
  // The gold parts come last in their style lists, because later entries win: they replace the
  // background, border, circle and title colour of the plain row. The icon turns dark at the same
  // time, as it then stands on a gold circle instead of a dim one.
  return (
    <Press
      testID={testID}
      role="button"
      accessibilityLabel={title}
      accessibilityHint={hint}
      onPress={onPress}
      style={[row, styles.card, gold && styles.gold]}
    >
      <View style={[styles.mark, gold && {backgroundColor: T.gold}]}>
        <Icon size="md" style={{color: gold ? T.ink : T.goldBright}} />
      </View>
      <View style={styles.words}>
        <Text style={[textStart, styles.title, gold && {color: T.goldBright}]}>{title}</Text>
        <Text style={[textStart, styles.line]}>{line}</Text>
      </View>
    </Press>
  )
}

/**
 * Both circles take their width, height and corner from it, so they stay round when it changes.
 */
const MEDAL = 42

const styles = StyleSheet.create({
  tile: {flex: 1, minHeight: 132, padding: 14, gap: 4, borderRadius: RADIUS.panel},
  face: {...StyleSheet.absoluteFill, borderRadius: RADIUS.panel, overflow: 'hidden'},
  medal: {
    width: MEDAL,
    height: MEDAL,
    borderRadius: cap(MEDAL),
    marginBottom: 8,
    backgroundColor: 'rgba(255,255,255,0.18)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: {color: T.text, fontSize: FONT.lead, fontWeight: '800'},
  line: {color: T.textSoft, fontSize: FONT.body},
  note: {color: T.text, fontSize: FONT.body},
  card: {
    minHeight: 68,
    alignItems: 'center',
    gap: 14,
    padding: 12,
    borderRadius: RADIUS.surface,
    backgroundColor: T.chip,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: T.glassLine,
  },
  gold: {backgroundColor: 'rgba(232, 192, 113, 0.14)', borderWidth: 1, borderColor: T.gold},
  mark: {
    width: MEDAL,
    height: MEDAL,
    borderRadius: cap(MEDAL),
    backgroundColor: T.chip,
    alignItems: 'center',
    justifyContent: 'center',
  },
  words: {flex: 1, gap: 2},
})
