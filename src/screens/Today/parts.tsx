/*
 * Holds the pieces that the Today page is built from: a heading, a row of figures, titled lists of
 * lines and a prompt with buttons. They keep no state of their own; texts and press handlers come
 * in through props, and so does the reading direction where the layout depends on it. `Section`
 * hands its lines to `Line`, whose press passes the whole line back through `onOpen`, so the
 * caller decides what opens.
 */
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

export const Title = ({children}: {children: ReactNode}) => (
  <Text accessibilityRole="header" style={[a.text_4xl, a.font_bold, a.leading_tight, a.px_lg]}>
    {children}
  </Text>
)

/**
 * `value` is shown as it stands, so numbers have to be formatted for the language beforehand.
 */
export interface TodayNumber {
  /**
   * Must be unique within a row: it is the React key and ends the test id, as in
   * 'todayNumber-worth'.
   */
  key: string
  label: string
  value: string
  hint?: string
  onPress?: () => void
}

/** The day's figures in equal boxes. */
export function Numbers({items, isRTL}: {items: TodayNumber[]; isRTL: boolean}) {
  // The boxes share the width through `flex_1`. One without `onPress` is disabled, so it never
  // takes the pressed shade, and it is announced as a summary instead of a button.
  const {atoms} = useTheme()
  return (
    <View testID="todayNumbers" style={[readingOf(isRTL).row, a.gap_sm, a.px_lg]}>
      {items.map(({key, label, value, hint = '', onPress}) => (
        <Pressable
          key={key}
          testID={`todayNumber-${key}`}
          disabled={!onPress}
          onPress={onPress}
          accessibilityRole={onPress ? 'button' : 'summary'}
          accessibilityLabel={`${label}: ${value}`}
          accessibilityHint={hint}
          style={({pressed}) => [
            a.flex_1,
            a.p_lg,
            a.gap_2xs,
            a.rounded_xl,
            pressed ? atoms.bg_contrast_50 : atoms.bg_contrast_25,
          ]}
        >
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[a.text_3xl, a.font_bold, a.tabular, a.leading_tight]}
          >
            {value}
          </Text>
          <Text numberOfLines={2} style={[a.text_xs, a.leading_snug, atoms.text_contrast_medium]}>
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  )
}

export interface TodayLine {
  /**
   * Must be unique within a section, as it is the React key. `Body` also reads it to find the sale
   * behind a pressed line.
   */
  id: string
  title: string
  detail: string
  /** What stands at the line's end. */
  figure?: string
}

interface SectionProps {
  testID: string
  title: string
  lines: TodayLine[]
  isRTL: boolean
  onOpen: (line: TodayLine) => void
}

export function Section({testID, title, lines, isRTL, onOpen}: SectionProps) {
  const {atoms} = useTheme()
  // The title goes too when there are no lines, so callers needn't check first. The return stands
  // after `useTheme` because hooks can't be skipped between renders.
  if (lines.length === 0) return null
  return (
    <View testID={testID}>
      <Text style={[a.text_sm, a.font_semi_bold, a.px_lg, a.pb_xs, atoms.text_contrast_medium]}>
        {title}
      </Text>
      {lines.map(line => (
        <Line key={line.id} line={line} isRTL={isRTL} onOpen={onOpen} />
      ))}
    </View>
  )
}

/**
 * Title and detail are each cut after two lines and take the width that `figure` leaves free.
 */
function Line({line, isRTL, onOpen}: {line: TodayLine} & Pick<SectionProps, 'isRTL' | 'onOpen'>) {
  const {atoms} = useTheme()
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onOpen(line)}
      style={({pressed}) => [
        readingOf(isRTL).row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text numberOfLines={2} style={[a.text_md, a.font_semi_bold]}>
          {line.title}
        </Text>
        <Text numberOfLines={2} style={[a.text_sm, atoms.text_contrast_medium]}>
          {line.detail}
        </Text>
      </View>
      {line.figure && <Text style={[a.text_md, a.font_semi_bold, a.tabular]}>{line.figure}</Text>}
    </Pressable>
  )
}

/**
 * A button needs both `action` and `onPress`. With either missing only the texts show, and
 * `secondary` is left out as well, because it is drawn inside the same condition.
 */
interface NextStepProps {
  testID: string
  title: string
  body: string
  action?: string
  onPress?: () => void
  /**
   * Its test id ends in '-retry' whatever the label says.
   */
  secondary?: {label: string; onPress: () => void}
  isRTL: boolean
  /**
   * Takes less space above the title: `pt_sm` in place of `pt_2xl`.
   */
  compact?: boolean
}

/** The one thing to do next. */
export function NextStep({
  testID,
  title,
  body,
  action,
  onPress,
  secondary,
  isRTL,
  compact,
}: NextStepProps) {
  const {atoms} = useTheme()
  return (
    <View
      testID={testID}
      style={[a.px_lg, a.gap_lg, readingOf(isRTL).alignStart, compact ? a.pt_sm : a.pt_2xl]}
    >
      <View style={[a.w_full, a.gap_xs]}>
        <Text style={[a.text_2xl, a.font_semi_bold, a.leading_tight]}>{title}</Text>
        <Text style={[a.text_md, atoms.text_contrast_medium]}>{body}</Text>
      </View>
      {action && onPress && (
        <View style={[a.gap_sm, readingOf(isRTL).alignStart]}>
          <Button
            testID={`${testID}-action`}
            label={action}
            size="large"
            color="primary"
            onPress={onPress}
          >
            <ButtonText>{action}</ButtonText>
          </Button>
          {secondary && (
            <Button
              testID={`${testID}-retry`}
              label={secondary.label}
              size="small"
              color="secondary"
              onPress={secondary.onPress}
            >
              <ButtonText>{secondary.label}</ButtonText>
            </Button>
          )}
        </View>
      )}
    </View>
  )
}
