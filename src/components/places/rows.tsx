import {Pressable, StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

const SEAT = 34

/** The three colours of every list of places, on a page as well as on the lighter ground of an island. */
export function useInks() {
  const {ink, muted, fill: line} = useSheetTones()
  return {ink, muted, line}
}

/** Between two places; it begins under their words. */
export function Line() {
  const {line} = useInks()
  const {marginStart} = useReading()
  return <View style={[styles.line, marginStart(SEAT + 12), {backgroundColor: line}]} />
}

interface Props {
  testID?: string
  icon: IconComponent
  title: string
  /** Where it lies. */
  sub?: string
  hint: string
  /** It is one of a choice, and whether it is the chosen one. */
  chosen?: boolean
  isBusy?: boolean
  onPress: () => void
}

/** A place, or a way to one. */
export function PlaceLine({testID, icon: Icon, title, sub, hint, chosen, isBusy, onPress}: Props) {
  const {ink, muted, line: ground} = useInks()
  const {row} = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={[title, sub].filter(Boolean).join(', ')}
      accessibilityHint={hint}
      accessibilityState={{selected: chosen, busy: isBusy}}
      aria-selected={chosen}
      disabled={isBusy}
      {...press(onPress)}
      style={({pressed}) => [styles.row, row, pressed && {opacity: 0.6}]}
    >
      <View style={[styles.seat, {backgroundColor: ground}]}>
        {isBusy ? <Loader size="sm" /> : <Icon size="sm" style={{color: ink}} />}
      </View>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[styles.title, {color: ink}]}>
          {title}
        </Text>
        {!!sub && (
          <Text emoji numberOfLines={2} style={[a.text_sm, a.leading_snug, {color: muted}]}>
            {sub}
          </Text>
        )}
      </View>
      {chosen && <Check size="sm" style={{color: ink}} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {minHeight: 56, alignItems: 'center', gap: 12, paddingVertical: 8},
  seat: {
    ...{width: SEAT, height: SEAT, borderRadius: SEAT / 2},
    ...{alignItems: 'center', justifyContent: 'center'},
  },
  title: {fontSize: 16, lineHeight: 21, fontWeight: '500'},
  line: {height: StyleSheet.hairlineWidth},
})
