import {useLingui} from '@lingui/react'
import {Pressable, StyleSheet, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import type {FilledIconComponent} from '@/components/icons/filled'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {markIn} from '@/lib/strings/mark'

const SEAT = 34
const ICON = 16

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
  icon: IconComponent | FilledIconComponent
  title: string
  /** Letters of the title that somebody has typed: they stand out. */
  typed?: string
  /** Where it lies. */
  sub?: string
  /** What people think of it, and the like. */
  note?: string
  hint: string
  /** It is one of a choice, and whether it is the chosen one. */
  chosen?: boolean
  isBusy?: boolean
  onPress: () => void
}

/** A place, or a way to one. */
export function DropRow({testID, icon: Icon, title, sub, note, hint, ...rest}: Props) {
  const {typed = '', chosen, isBusy, onPress} = rest
  const {ink, muted, line: ground} = useInks()
  const {listed, row} = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={listed([title, sub, note])}
      accessibilityHint={hint}
      aria-busy={isBusy}
      aria-selected={chosen}
      disabled={isBusy}
      {...press(onPress)}
      style={({pressed}) => [styles.row, row, pressed && {opacity: 0.6}]}
    >
      <View style={[styles.seat, {backgroundColor: ground}]}>
        {isBusy ? <Loader size="sm" /> : <Icon size={ICON} style={{color: ink}} />}
      </View>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Marked text={title} typed={typed} ink={ink} />
        {!!sub && (
          <Text emoji numberOfLines={2} style={[a.text_sm, a.leading_snug, {color: muted}]}>
            {sub}
          </Text>
        )}
        {!!note && (
          <Text emoji numberOfLines={1} style={[styles.note, a.tabular, {color: muted}]}>
            {note}
          </Text>
        )}
      </View>
      {chosen && <Check size="sm" style={{color: ink}} />}
    </Pressable>
  )
}

interface MarkedProps {
  text: string
  /** What of it is marked, in whatever case it was typed. */
  typed: string
  ink: string
}

/** A name in one line, or two of large letters, with what was typed of it in the colour that acts. */
export function Marked({text, typed, ink}: MarkedProps) {
  const {i18n} = useLingui()
  const isLarge = useIsTextLarge()
  const [before, found, after] = markIn(text, typed, i18n.locale)
  return (
    <Text emoji={!found} numberOfLines={isLarge ? 2 : 1} style={[styles.title, {color: ink}]}>
      {before}
      {!!found && <Text style={[styles.title, {color: SPINE_PRIMARY}]}>{found}</Text>}
      {after}
    </Text>
  )
}

const styles = StyleSheet.create({
  row: {minHeight: 56, alignItems: 'center', gap: 12, paddingVertical: 8},
  seat: {
    width: SEAT,
    height: SEAT,
    borderRadius: SEAT / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: {fontSize: 16, lineHeight: 21, fontWeight: '500'},
  note: {fontSize: 12, lineHeight: 16},
  line: {height: StyleSheet.hairlineWidth},
})
