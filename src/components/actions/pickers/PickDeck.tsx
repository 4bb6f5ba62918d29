import type {ReactNode} from 'react'
import {FlatList, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {PressableScale} from '@/components/Link/Press'
import {BlockDrawerGesture} from '@/components/sideways/BlockDrawerGesture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'

interface DeckPick {
  id: string
  picture: ReactNode
  title: string
  /** What it costs, and whose it is. */
  line: string
}

interface Props<Pick extends DeckPick> {
  picks: readonly Pick[]
  /** The card in sight. */
  shown: number
  onShow: (index: number) => void
  /** Where a card can be opened. */
  onOpen?: (pick: Pick) => void
  hint?: string
}

/** Proposals side by side, one at a time. */
export function PickDeck<Pick extends DeckPick>({picks, shown, onShow, ...card}: Props<Pick>) {
  const {width} = useWindowDimensions()
  const {text_contrast_low} = useTheme().atoms
  const haptic = useHaptics()
  // It is mirrored as a whole, and each card back.
  const {mirror, row} = useReading()
  const rest = (x: number) => {
    const index = Math.min(picks.length - 1, Math.max(0, Math.round(x / width)))
    if (index === shown) return
    haptic('Light')
    onShow(index)
  }
  return (
    <View testID="pickDeck">
      <BlockDrawerGesture>
        <FlatList
          horizontal
          pagingEnabled
          keyboardShouldPersistTaps="handled"
          data={picks}
          keyExtractor={({id}) => id}
          getItemLayout={(_, index) => ({length: width, offset: width * index, index})}
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={32}
          // A browser tells of no momentum, and a phone of none where a finger has placed the card itself.
          onScroll={({nativeEvent}) => {
            const {x} = nativeEvent.contentOffset
            if (Math.abs(x / width - Math.round(x / width)) < 0.01) rest(x)
          }}
          style={[{flexGrow: 0}, mirror]}
          renderItem={({item}) => (
            <View style={[{width}, mirror]}>
              <Card pick={item} {...card} />
            </View>
          )}
        />
      </BlockDrawerGesture>
      {picks.length > 1 && (
        <View aria-hidden style={[row, styles.dots]}>
          {picks.map(({id}, index) => (
            <View
              key={id}
              style={[
                styles.dot,
                {backgroundColor: index === shown ? SPINE_PRIMARY : text_contrast_low.color},
              ]}
            />
          ))}
        </View>
      )}
    </View>
  )
}

function Card<Pick extends DeckPick>({
  pick,
  onOpen,
  hint,
}: {pick: Pick} & globalThis.Pick<Props<Pick>, 'onOpen' | 'hint'>) {
  const {text_contrast_medium} = useTheme().atoms
  const {listed, row} = useReading()
  const {picture, title, line} = pick
  const inner = (
    <>
      <View style={styles.picture}>{picture}</View>
      <View style={[a.flex_1, a.gap_xs]}>
        <Text emoji numberOfLines={3} style={[a.text_lg, a.font_semi_bold, a.leading_snug]}>
          {title}
        </Text>
        <Text
          emoji
          numberOfLines={3}
          style={[a.text_md, a.leading_snug, a.tabular, text_contrast_medium]}
        >
          {line}
        </Text>
      </View>
    </>
  )
  const style = [row, styles.card]
  if (!onOpen) return <View style={style}>{inner}</View>
  return (
    <PressableScale
      accessibilityRole="button"
      accessibilityLabel={listed([title, line])}
      accessibilityHint={hint}
      testID={`pick-${pick.id}`}
      onPress={() => onOpen(pick)}
      style={style}
    >
      {inner}
    </PressableScale>
  )
}

const styles = StyleSheet.create({
  card: {alignItems: 'center', gap: 16, paddingHorizontal: 20},
  picture: {width: 120, height: 120, borderRadius: 18, overflow: 'hidden'},
  dots: {justifyContent: 'center', gap: 6, paddingTop: 12},
  dot: {width: 6, height: 6, borderRadius: 3},
})
