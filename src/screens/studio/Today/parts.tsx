import {useLingui} from '@lingui/react/macro'
import {Pressable, useWindowDimensions, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useNamed} from '@/components/kit/named'
import {PAGE_TITLE} from '@/components/kit/PageTitle'
import {readingOf} from '@/components/kit/reading'
import {LateLoader} from '@/components/Loader/LateLoader'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import type {KitIcon} from '@/components/studio-kit/Icon'
import {Line} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import type {TodayState} from '@/state/studio/today'
import {MOST_LINES} from './late-lines'

export interface BodyProps<Today = TodayState> {
  today: Today
  isRTL: boolean
  locale: string
  /** The account's handle, or nothing. */
  handle: string
  /** The moment that the page is about. */
  now: Date
  /** A finger has just asked for the day anew. */
  isPulled: boolean
}

/** Stands where something is still on its way. */
export const Coming = () => (
  <View style={[a.align_center, a.py_2xl]}>
    <LateLoader size="lg" />
  </View>
)

export function Title({isRTL}: {isRTL: boolean}) {
  const {t} = useLingui()
  return (
    <Text
      accessibilityRole="header"
      numberOfLines={1}
      style={[PAGE_TITLE, a.font_bold, readingOf(isRTL).textStart]}
    >
      {t`Today`}
    </Text>
  )
}

export interface TodayNumber {
  key: string
  label: string
  /** Missing while it is on its way. */
  value?: string
  /** Stands small beside it: a currency. */
  unit?: string
  /** How the value is read out, with its unit. */
  spoken?: string
  hint?: string
  onPress?: () => void
}

const VALUE = {...a.text_2xl, lineHeight: 30}
/** Lower than the value's line, which would grow by it. */
const UNIT = {...a.text_2xs, lineHeight: 12}
const WHOLE = {flexBasis: '100%'} as const
/** On a narrower phone a sum of four digits needs the room at its sides. */
const NARROW = 380

/** The day's figures in equal boxes. */
export function Numbers({items, isRTL}: {items: TodayNumber[]; isRTL: boolean}) {
  const named = useNamed()
  const {atoms} = useTheme()
  const isLarge = useIsTextLarge()
  const isNarrow = useWindowDimensions().width < NARROW
  return (
    <View
      testID="todayNumbers"
      style={[readingOf(isRTL).row, isLarge && a.flex_wrap, a.gap_sm, a.px_lg]}
    >
      {items.map(({key, label, value, unit, spoken = value, hint = '', onPress}) => (
        <Pressable
          key={key}
          testID={`todayNumber-${key}`}
          disabled={!onPress}
          onPress={onPress}
          accessibilityRole={onPress ? 'button' : 'summary'}
          accessibilityLabel={spoken === undefined ? label : named(label, spoken)}
          accessibilityHint={hint}
          style={({pressed}) => [
            a.py_md,
            isNarrow ? a.px_sm : a.px_md,
            a.gap_2xs,
            a.rounded_xl,
            readingOf(isRTL).alignStart,
            isLarge ? WHOLE : a.flex_1,
            pressed ? atoms.bg_contrast_50 : atoms.bg_contrast_25,
          ]}
        >
          {value === undefined ? (
            <Line type={VALUE} width={48} />
          ) : (
            <Text
              numberOfLines={isLarge ? 2 : 1}
              adjustsFontSizeToFit
              style={[VALUE, a.font_bold, a.tabular]}
            >
              {value}
              {!!unit && (
                <Text style={[UNIT, a.font_medium, atoms.text_contrast_medium]}>
                  {`${isLarge ? ' ' : '\u00a0'}${unit}`}
                </Text>
              )}
            </Text>
          )}
          <Text numberOfLines={4} style={[a.text_xs, a.leading_snug, atoms.text_contrast_medium]}>
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  )
}

export interface TodayLine {
  id: string
  title: string
  detail: string
  /** What stands at the line's end. */
  figure?: string
  /** A picture of the thing, and what stands in its place. */
  image?: string
  icon?: KitIcon
}

export interface SectionProps {
  testID: string
  title: string
  lines: TodayLine[]
  isRTL: boolean
  onOpen: (line: TodayLine) => void
  /** Where the lines are that don't stand here. */
  onMore?: () => void
}

export function Section({testID, title, lines, isRTL, onOpen, onMore}: SectionProps) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  if (lines.length === 0) return null
  const others = lines.length - MOST_LINES
  return (
    <View testID={testID}>
      <Text
        accessibilityRole="header"
        style={[a.text_sm, a.font_semi_bold, a.px_lg, a.pb_xs, atoms.text_contrast_medium]}
      >
        {title}
      </Text>
      {lines.slice(0, MOST_LINES).map(line => (
        <DayLine key={line.id} line={line} isRTL={isRTL} onOpen={onOpen} />
      ))}
      {onMore && others > 0 && (
        <Pressable
          accessibilityRole="button"
          onPress={onMore}
          style={({pressed}) => [a.px_lg, a.py_md, pressed && atoms.bg_contrast_25]}
        >
          <Text style={[a.text_md, atoms.text_contrast_medium]}>
            {t`${i18n.number(others)} more`}
          </Text>
        </Pressable>
      )}
    </View>
  )
}

function DayLine({
  line,
  isRTL,
  onOpen,
}: {line: TodayLine} & Pick<SectionProps, 'isRTL' | 'onOpen'>) {
  const {atoms} = useTheme()
  const isLarge = useIsTextLarge()
  const figure = line.figure && (
    <Text style={[a.text_md, a.font_semi_bold, a.tabular]}>{line.figure}</Text>
  )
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
      <ProductThumb size={56} uri={line.image} icon={line.icon} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
          {line.title}
        </Text>
        <Text numberOfLines={2} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {line.detail}
        </Text>
        {isLarge && figure}
      </View>
      {!isLarge && figure}
    </Pressable>
  )
}

interface NextStepProps {
  testID: string
  title: string
  body: string
  action?: string
  onPress?: () => void
  secondary?: {label: string; onPress: () => void}
  isRTL: boolean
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
