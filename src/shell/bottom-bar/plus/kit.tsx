/*
 * Supplies the pieces that pages of the plus sheet are built from. Colours come from the sheet's
 * ink and the direction of a row from the reading hook, so that pages pass only words, icons and
 * handlers. The head is unlike the others: it draws nothing and hands its title and action to the
 * sheet through hooks.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {
  SHEET,
  SheetGroup,
  type SheetIcon,
  SheetRow,
  SheetSectionTitle,
  useSheetAction,
  useSheetInk,
  useSheetTitle,
} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface HeadProps {
  title: string
  onPlus?: () => void
  plusLabel?: string
}

/** A page's title, with a plus at its end where something can be added. It takes no room in the page. */
export function PlusHead({title, onPlus, plusLabel}: HeadProps) {
  const {t} = useLingui()
  useSheetTitle(title)
  // Only a missing `plusLabel` takes the general word. An empty string would be kept, because `??`
  // looks for null and undefined alone.
  const plus = {
    icon: Plus,
    label: plusLabel ?? t`Add`,
    hint: t`Opens an empty page for it`,
    testID: 'plusSheetHeadPlus',
  }
  // Called at each render, with null where there is no `onPlus`. A condition around the call
  // itself would break the order of hooks.
  useSheetAction(onPlus ? {...plus, onPress: onPlus} : null)
  return null
}

/**
 * In the card and the pill the label is both drawn and read out, while the hint is for screen
 * readers only.
 */
interface PressProps {
  icon: SheetIcon
  label: string
  hint: string
  testID: string
  onPress: () => void
}

/** A large way to something that is done often. */
export function PlusCard({icon: Icon, label, hint, testID, onPress}: PressProps) {
  // The icon takes the strong ink and the words the quiet one. A press dims only the face, though
  // the words below it can be pressed too.
  const {ink, quiet, button} = useSheetInk()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      testID={testID}
      onPress={onPress}
      style={styles.card}
    >
      {({pressed}) => (
        <>
          <View style={[styles.face, {backgroundColor: button}, pressed && styles.pressed]}>
            <Icon size={30} style={{color: ink}} />
          </View>
          <Text
            numberOfLines={2}
            style={[a.text_sm, a.font_semi_bold, a.text_center, {color: quiet}]}
          >
            {label}
          </Text>
        </>
      )}
    </Pressable>
  )
}

/** Cards, or pills, side by side. */
export function Abreast({children, wraps}: {children: ReactNode; wraps?: boolean}) {
  // `row` sets the direction, so `abreast` must not set one: it comes later in the list and would
  // win.
  const {row} = useReading()
  return <View style={[row, styles.abreast, wraps && a.flex_wrap]}>{children}</View>
}

/** A short way to something that is done with what the page shows. */
export function ActionPill({icon: Icon, label, hint, testID, onPress}: PressProps) {
  // Here the pressed style sits on the whole pill, so icon and words dim with it.
  const {ink, button} = useSheetInk()
  const {row} = useReading()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      testID={testID}
      onPress={onPress}
      style={({pressed}) => [
        row,
        styles.pill,
        {backgroundColor: button},
        pressed && styles.pressed,
      ]}
    >
      <Icon size={20} style={{color: ink}} />
      <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, {color: ink}]}>
        {label}
      </Text>
    </Pressable>
  )
}

/** Holds rows. */
export const PlusGroup = SheetGroup

/**
 * An interface can't make an inherited required property optional, so `icon` is taken out first
 * and then declared again.
 */
interface RowProps extends Omit<PressProps, 'icon'> {
  icon?: SheetIcon
  value?: string
}

/**
 * `chevron` follows the spread, so it stays false even if the given props carry one.
 */
export const PlusListRow = (props: RowProps) => <SheetRow {...props} chevron={false} />

/** A part of a page under its name. */
export const Section = ({title, children}: {title: string; children: ReactNode}) => (
  <View>
    <SheetSectionTitle title={title} />
    {children}
  </View>
)

/**
 * Cards share a row evenly: with 300 points inside the padding, two of them get (300 - 12) / 2 =
 * 144 each. Pills keep their natural width but may shrink, so that a long label is cut to its one
 * line. Their radius of 22 is half the least height of 44, which makes the ends fully round.
 */
const styles = StyleSheet.create({
  abreast: {paddingHorizontal: SHEET.SIDE, paddingTop: 4, paddingBottom: 12, gap: 12},
  card: {flex: 1, alignItems: 'center', gap: 8},
  face: {
    alignSelf: 'stretch',
    height: 88,
    borderRadius: 18,
    borderCurve: 'continuous',
    alignItems: 'center',
    justifyContent: 'center',
  },
  pill: {
    minHeight: 44,
    paddingHorizontal: 16,
    borderRadius: 22,
    gap: 8,
    alignItems: 'center',
    justifyContent: 'center',
    flexShrink: 1,
  },
  pressed: {opacity: 0.6},
})
