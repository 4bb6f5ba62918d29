/*
 * Shows the stored search terms as pills below a heading with a button to clear them. The terms
 * come from the search history. Pressing a pill hands its term to the caller, which decides what
 * to do with it; the clear button goes to the history itself.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSearchHistory} from '@/state/search/history'
import {ClockMark} from './marks'
import {usePalette} from './palette'

/**
 * Only what is drawn is limited: with twelve terms stored, the first eight become pills and the
 * other four stay in the history.
 */
const MOST = 8

/** The latest searches, to be made again. */
export function HomeRecentPills({onPick}: {onPick: (term: string) => void}) {
  const {t} = useLingui()
  const {row} = useReading()
  const ink = usePalette()
  const {terms, forget} = useSearchHistory()
  // Without terms the heading and the clear button go too, so no empty section is left on the
  // page.
  if (!terms.length) return null
  return (
    <View style={[a.px_lg, a.gap_sm]}>
      <View style={[row, a.align_center, a.justify_between]}>
        <Text accessibilityRole="header" style={[styles.title, {color: ink.quiet}]}>
          {t`Recent searches`}
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Clear recent searches`}
          hitSlop={10}
          onPress={forget}
          style={({pressed}) => [row, a.align_center, a.gap_xs, pressed && {opacity: 0.5}]}
        >
          <Trash width={14} fill={ink.quiet} />
          <Text style={[a.text_sm, {color: ink.quiet}]}>{t`Clear`}</Text>
        </Pressable>
      </View>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {terms.slice(0, MOST).map(term => (
          <Pressable
            key={term}
            accessibilityRole="button"
            accessibilityLabel={term}
            onPress={() => onPick(term)}
            style={({pressed}) => [
              row,
              styles.pill,
              {backgroundColor: ink.chip},
              pressed && {opacity: 0.6},
            ]}
          >
            <ClockMark color={ink.clock} />
            <Text emoji numberOfLines={1} style={[a.flex_shrink, a.text_sm, {color: ink.chipInk}]}>
              {term}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  )
}

/**
 * The radius of 18 is half the least height of 36, which makes the ends of a pill round. The
 * full-width limit, with the shrinking one-line text, cuts a long term short instead of letting
 * its pill run out of the row.
 */
const styles = StyleSheet.create({
  title: {fontSize: 13, fontWeight: '600'},
  pill: {
    maxWidth: '100%',
    minHeight: 36,
    paddingHorizontal: 12,
    gap: 8,
    borderRadius: 18,
    alignItems: 'center',
  },
})
