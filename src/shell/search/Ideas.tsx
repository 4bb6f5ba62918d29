/*
 * Draws a small heading with a button for other ideas, and under it the ideas in two columns. It
 * holds no state: the list comes from the parent, a tap hands the idea's act back through onAct,
 * and the refresh button merely calls onRefresh. New ideas therefore appear when the parent passes
 * another list.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Turn} from '@/components/icons/ArrowRotateClockwise'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {usePalette} from '@/components/search/palette'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {AssistantAct} from '@/lib/assistant/ideas/ideas'

/**
 * A union told apart by kind. The search member is added to the assistant's own acts so that both
 * sorts of ideas can share one list and one onAct; whoever handles it has to branch on kind before
 * reading words.
 */
export type Act = AssistantAct | {kind: 'search'; words: string}

export interface Idea {
  /**
   * Shown on two lines at most, read out as the button's label, and used as the React key. Two
   * ideas with the same text in one list would therefore clash.
   */
  text: string
  /**
   * Nothing here looks into it. It goes to onAct as it came, so a new kind needs no change in this
   * component.
   */
  act: Act
  /** It fits the moment. */
  smart: boolean
}

interface Props {
  ideas: readonly Idea[]
  onAct: (act: Act) => void
  /**
   * Pressing the button changes nothing here. The parent has to answer with another list, which
   * the search page does by raising a counter.
   */
  onRefresh: () => void
}

/** What one could ask or search for now. */
export function Ideas({ideas, onAct, onRefresh}: Props) {
  const {t} = useLingui()
  // The styles below set no flexDirection, so what stands side by side here, heading and button or
  // dot and text, depends on row being laid on as well.
  const {row, paddingEnd} = useReading()
  const ink = usePalette()
  // This stands after the hooks, so that they run in the same order whether the list is empty or
  // not. With no ideas the heading and the refresh button go too, so an empty list cannot be
  // refreshed from here.
  if (!ideas.length) return null
  return (
    <View style={[a.px_lg, a.gap_xs]}>
      <View style={[row, a.align_center, a.justify_between]}>
        <Text accessibilityRole="header" style={[styles.title, {color: ink.quiet}]}>
          {t({message: 'Ideas', context: 'for a search'})}
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Other ideas`}
          accessibilityHint={t`Shows different ones`}
          hitSlop={10}
          onPress={onRefresh}
          style={({pressed}) => pressed && {opacity: 0.5}}
        >
          <Turn width={16} fill={ink.quiet} />
        </Pressable>
      </View>
      <View style={[row, a.flex_wrap]}>
        {ideas.map(({text, act, smart}) => (
          <Pressable
            key={text}
            testID="searchIdea"
            accessibilityRole="button"
            accessibilityLabel={text}
            accessibilityHint={t`Tries this`}
            onPress={() => onAct(act)}
            style={({pressed}) => [row, styles.cell, paddingEnd(12), pressed && {opacity: 0.5}]}
          >
            <View style={[styles.dot, {backgroundColor: smart ? SPINE_PRIMARY : ink.clock}]} />
            <Text emoji numberOfLines={2} style={[a.flex_1, styles.text, {color: ink.ink}]}>
              {text}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  )
}

/**
 * Cells of half the width in a wrapping row make two columns: five ideas give rows of two, two and
 * one. Two halves already fill the row, so a horizontal gap between cells would push the second
 * one to the next line; the space lies inside the cell instead, as paddingEnd(12). The dot is
 * round because its radius of 3 is half its size of 6.
 */
const styles = StyleSheet.create({
  title: {fontSize: 13, fontWeight: '600'},
  cell: {width: '50%', minHeight: 44, paddingVertical: 4, alignItems: 'center', gap: 10},
  dot: {width: 6, height: 6, borderRadius: 3},
  text: {fontSize: 15, lineHeight: 20},
})
