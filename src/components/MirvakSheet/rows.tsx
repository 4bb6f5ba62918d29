/*
 * Draws the rows of a sheet and the lines between them. SheetGroup looks for an icon or avatar on
 * its direct children and publishes the answer through GroupHasMarks; MarkBox reads it in each
 * row, so that rows without a mark keep the empty place and the labels start at one edge. SheetRow
 * is plain text, a button or a choice, depending on `onPress` and `checked`, while SheetSwitchRow
 * makes the whole row one switch. The rows keep no values: a press goes out, and the caller passes
 * the new value back.
 */
import {Children, createContext, Fragment, isValidElement, type ReactNode, useContext} from 'react'
import {Image, Pressable, StyleSheet, Switch, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {BesideWords} from '@/components/kit/BesideWords'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, transparentifyColor, useIsTextLarge, useTheme} from '@/components/theme'
import {initialOf} from '@/lib/strings/initials'
import {pageProps} from '@/platform/page-props'
import {useSheetInk} from './ink'
import {SHEET} from './metrics'
import type {SheetIcon} from './page'

interface Mark {
  icon?: SheetIcon
  avatar?: {uri?: string; name: string}
  /**
   * In a SheetRow it colours the label as well as the icon; in a switch row, the icon only.
   */
  tint?: string
}

interface Row extends Mark {
  label: string
  /** A second line under the label. */
  note?: string
  hint?: string
  disabled?: boolean
  testID?: string
}

/**
 * Outside a group this is false, and a row without a mark begins with its text.
 */
const GroupHasMarks = createContext(false)
GroupHasMarks.displayName = 'SheetGroupHasMarks'

/** What stands at the start of a row; its place is kept where other rows of the group have a mark. */
function MarkBox({icon: Icon, avatar, tint}: Mark) {
  const {mark} = useSheetInk()
  const reading = useReading()
  const kept = useContext(GroupHasMarks)
  // The hooks stand above this return, so their order stays the same when a mark comes or goes.
  if (!Icon && !avatar && !kept) return null
  // 36 - 22 = 14: with the mark's own width, the text starts 36 points after the row's padding.
  const gap = SHEET.ROW_TEXT - SHEET.MARK
  return (
    <View style={[styles.mark, reading.marginEnd(gap)]}>
      {avatar ? (
        <Face {...avatar} />
      ) : (
        Icon && <Icon size={SHEET.MARK} style={{color: tint ?? mark}} />
      )}
    </View>
  )
}

/** A little larger than an icon, and as far from the text. */
const FACE = SHEET.MARK + 8

function Face({uri, name}: {uri?: string; name: string}) {
  const {mark} = useSheetInk()
  const {atoms} = useTheme()
  // An empty uri counts as none and gives the initial on a disc. Either way the face is 30 points
  // wide with a margin of (22 - 30) / 2 = -4 at each side, so it takes up the 22 of an icon and
  // the labels stay in line.
  if (uri)
    return (
      <Image
        accessibilityIgnoresInvertColors
        source={{uri}}
        resizeMode="cover"
        style={styles.face}
      />
    )
  return (
    <View style={[styles.face, a.align_center, a.justify_center, atoms.bg_contrast_50]}>
      <Text style={[a.text_sm, a.font_semi_bold, {color: mark}]}>{initialOf(name, '·')}</Text>
    </View>
  )
}

function Words({label, note, color}: {label: string; note?: string; color?: string}) {
  const {ink, quiet} = useSheetInk()
  const lines = useIsTextLarge() ? 2 : 1
  return (
    <View style={[a.flex_1, {gap: 2}, useRoomForWords()?.words]}>
      <Text numberOfLines={lines} style={[styles.label, {color: color ?? ink}]}>
        {label}
      </Text>
      {!!note && (
        <Text numberOfLines={3} style={[a.text_sm, a.leading_snug, {color: quiet}]}>
          {note}
        </Text>
      )}
    </View>
  )
}

/**
 * Calls a hook, so it must run on every render of a row. `tall` comes last: a row with a note is
 * at least 54 + 14 = 68 points high, while an empty note leaves it at 54.
 */
const useRowStyle = (note?: string) => [styles.row, useReading().row, !!note && styles.tall]

interface SheetRowProps extends Row {
  value?: string
  /** The row is one of a choice list, and whether it is the chosen one. */
  checked?: boolean
  /** More than one of the list can be chosen. */
  many?: boolean
  chevron?: boolean
  onPress?: () => void
}

export function SheetRow({
  icon,
  avatar,
  tint,
  label,
  note,
  value,
  hint,
  checked,
  many = false,
  chevron = true,
  disabled = false,
  testID,
  onPress,
}: SheetRowProps) {
  const {quiet, on} = useSheetInk()
  const reading = useReading()
  const rowStyle = useRowStyle(note)
  const room = useRoomForWords()
  // `checked={false}` still makes a choice, one that is not chosen; only undefined makes a plain
  // row. A choice shows a check or nothing at its end, and no chevron.
  const choice = checked !== undefined
  // Without `onPress` the Pressable is disabled but not dimmed, so the row can simply show
  // something; only `disabled` or a press lowers the opacity. The label, value and note are joined
  // into one spoken label.
  return (
    <Pressable
      role={choice ? (many ? 'checkbox' : 'radio') : onPress && 'button'}
      accessibilityLabel={reading.listed([label, value, note])}
      accessibilityHint={hint}
      accessibilityState={choice ? {checked, disabled} : {disabled}}
      aria-checked={checked}
      testID={testID}
      disabled={disabled || !onPress}
      onPress={onPress}
      style={({pressed}) => [rowStyle, (pressed || disabled) && styles.pressed]}
    >
      <MarkBox icon={icon} avatar={avatar} tint={tint} />
      <BesideWords>
        <Words label={label} note={note} color={tint} />
        {!!value && (
          <Text
            numberOfLines={1}
            style={[styles.value, a.tabular, {color: quiet}, room && styles.roomy]}
          >
            {value}
          </Text>
        )}
      </BesideWords>
      {checked && <Check size={SHEET.MARK} style={{color: on}} />}
      {chevron && !choice && onPress && <RowChevron />}
    </Pressable>
  )
}

interface SheetSwitchRowProps extends Omit<Row, 'avatar'> {
  value: boolean
  onChange: (value: boolean) => void
}

export function SheetSwitchRow({
  icon,
  tint,
  label,
  note,
  hint,
  value,
  disabled = false,
  testID,
  onChange,
}: SheetSwitchRowProps) {
  const rowStyle = useRowStyle(note)
  // A press anywhere on the row reports the opposite of `value`, and the switch follows once the
  // caller passes that back.
  return (
    <Pressable
      role="switch"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-checked={value}
      testID={testID}
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={({pressed}) => [rowStyle, (pressed || disabled) && styles.pressed]}
    >
      <MarkBox icon={icon} tint={tint} />
      <Words label={label} note={note} />
      <Toggle value={value} disabled={disabled} onChange={onChange} />
    </Pressable>
  )
}

/** The row is announced as the switch, and takes the press for it. */
function Toggle({
  value,
  disabled,
  onChange,
}: {
  value: boolean
  disabled: boolean
  onChange: (value: boolean) => void
}) {
  const {on, quiet} = useSheetInk()
  const {marginStart, mirror} = useReading()
  // Touches fall through to the row, focus skips the Switch and screen readers do not meet it;
  // otherwise one setting would be offered twice.
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[a.pointer_events_none, marginStart(12), mirror]}
    >
      <Switch
        value={value}
        disabled={disabled}
        focusable={false}
        onValueChange={onChange}
        thumbColor="#FFFFFF"
        trackColor={{true: on, false: transparentifyColor(quiet, 0.4)}}
        {...pageProps({activeThumbColor: '#FFFFFF'})}
      />
    </View>
  )
}

/**
 * Sees only the props of the element itself: a row inside a Fragment or a wrapper counts as
 * unmarked, unless the wrapper carries `icon` or `avatar`.
 */
const hasMark = (child: ReactNode) =>
  isValidElement<Mark>(child) && !!(child.props.icon || child.props.avatar)

/** Rows with a line between each two. */
export function SheetGroup({children}: {children?: ReactNode}) {
  const {rule} = useSheetInk()
  const reading = useReading()
  // `toArray` drops null and false, so a row left out by a condition leaves no second line behind.
  // It also gives each element a key, which the Fragments below reuse.
  const rows = Children.toArray(children)
  const marked = rows.some(hasMark)
  // With marks the line starts at 20 + 36 = 56, where the labels do; without them at 20.
  const inset = SHEET.SIDE + (marked ? SHEET.ROW_TEXT : 0)
  const line = [reading.marginStart(inset), reading.marginEnd(SHEET.SIDE)]
  return (
    <GroupHasMarks.Provider value={marked}>
      <View>
        {rows.map((row, index) => (
          <Fragment key={isValidElement(row) ? row.key : index}>
            {index > 0 && <View style={[styles.line, line, {backgroundColor: rule}]} />}
            {row}
          </Fragment>
        ))}
      </View>
    </GroupHasMarks.Provider>
  )
}

/**
 * A value takes at most 45% of the width and leaves the rest to the label; `roomy` comes later in
 * the style list and lifts that to the full width.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: SHEET.ROW_H,
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 10,
    alignItems: 'center',
  },
  tall: {minHeight: SHEET.ROW_H + 14},
  pressed: {opacity: 0.45},
  mark: {width: SHEET.MARK, alignItems: 'center', justifyContent: 'center'},
  face: {
    width: FACE,
    height: FACE,
    borderRadius: FACE / 2,
    marginHorizontal: (SHEET.MARK - FACE) / 2,
  },
  label: {fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE, fontWeight: '500'},
  value: {fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE, marginHorizontal: 8, maxWidth: '45%'},
  roomy: {marginHorizontal: 0, maxWidth: '100%'},
  line: {height: StyleSheet.hairlineWidth},
})
