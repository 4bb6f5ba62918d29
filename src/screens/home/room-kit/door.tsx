/*
 * Supplies the small pieces that mark a place on a room's page: a heading with its glyph, a pill
 * for new things and a row of chips that lead on. Their colours come from usePlaceTone, so a place
 * looks alike in its heading and its chips. The pieces keep no state, and the caller brings the
 * words and what a press does.
 */
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type PlaceKind, usePlaceTone} from './tones'

interface HeadProps {
  kind: PlaceKind
  glyph: ReactNode
  label: string
  /** A short text at the end. */
  meta?: string
}

/** Names a place. */
export function DoorHead({kind, glyph, label, meta}: HeadProps) {
  const {row} = useReading()
  // The label's ink changes between light and dark, while the plate behind the glyph keeps one
  // colour in both.
  const {ink, plate} = usePlaceTone(kind)
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      <View style={[styles.plate, {backgroundColor: plate}]}>{glyph}</View>
      <Text accessibilityRole="header" style={[styles.label, {color: ink}]}>
        {label}
      </Text>
      <View style={a.flex_1} />
      {!!meta && (
        <Text numberOfLines={1} style={[styles.meta, text_contrast_medium]}>
          {meta}
        </Text>
      )}
    </View>
  )
}

/** Marks what is new. No room has such a mark by now. */
export function NewPill({label}: {label: string}) {
  // Fixed to the news tone, as the pill takes no kind.
  const {ink, tint} = usePlaceTone('news')
  return (
    <View style={[styles.pill, {backgroundColor: tint}]}>
      <Text style={[styles.pillLabel, {color: ink}]}>{label}</Text>
    </View>
  )
}

interface PlaceChip {
  key: string
  label: string
  hint: string
  onPress: () => void
}

/** The ways on from a place. What does not fit is cut off. */
export function PlaceChips({kind, chips}: {kind: PlaceKind; chips: readonly PlaceChip[]}) {
  const {row} = useReading()
  // The tint is the ink with two hex digits of opacity added: "#0E7490" becomes "#0E74901A" in
  // light, about 10 percent, and dark adds "2E", about 18 percent. That works while the inks have
  // six digits.
  const {ink, tint} = usePlaceTone(kind)
  const press = useIslandPress()
  // Without chips there is no empty strip of 36 left on the page. The return has to stay below the
  // hooks, which must run in the same order on each render.
  if (!chips.length) return null
  return (
    <View style={[row, styles.chips]}>
      {chips.map(({key, label, hint, onPress}) => (
        <Pressable
          key={key}
          accessibilityRole="button"
          accessibilityLabel={label}
          accessibilityHint={hint}
          hitSlop={{top: 5, bottom: 5}}
          {...press(onPress)}
          style={({pressed}) => [styles.chip, {backgroundColor: tint}, pressed && {opacity: 0.6}]}
        >
          <Text numberOfLines={1} style={[styles.chipLabel, {color: ink}]}>
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  )
}

/**
 * Pill and chip have round ends because their radius is half their height, 8 of 16 and 17 of 34.
 * Change the two together.
 */
const styles = StyleSheet.create({
  plate: {width: 22, height: 22, borderRadius: 7, alignItems: 'center', justifyContent: 'center'},
  label: {fontSize: 13, lineHeight: 17, fontWeight: '600'},
  meta: {fontSize: 12.5, lineHeight: 16},
  pill: {height: 16, borderRadius: 8, paddingHorizontal: 6, justifyContent: 'center'},
  pillLabel: {fontSize: 11, lineHeight: 14, fontWeight: '700'},
  chips: {height: 36, gap: 8, paddingHorizontal: 16, overflow: 'hidden', alignItems: 'center'},
  chip: {height: 34, borderRadius: 17, paddingHorizontal: 14, justifyContent: 'center'},
  chipLabel: {fontSize: 14, lineHeight: 18, fontWeight: '600'},
})
