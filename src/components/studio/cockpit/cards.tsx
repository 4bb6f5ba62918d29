import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {MirvakVorn} from '@/components/icons/MirvakVorn'
import {readingOf, useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, statusInk, useIsTextLarge, useTheme} from '@/components/theme'
import {
  ACCENT,
  accentBadge,
  BUTTON,
  CARD,
  COCKPIT_TYPE,
  cardBg,
  cardBorder,
  greenText,
  INSIGHT_ROW,
  surfaceColors,
} from './tokens'

/** Whoever draws a card takes all of it from here. */
export {CARD} from './tokens'

const useInk = () => {
  const theme = useTheme()
  return (color: string) => statusInk(theme, color)
}

interface ShellProps {
  accentColor?: string | null
  padding?: number
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** The frame of a card. Its bar stands on the left in every language. */
export function CardShell({accentColor, padding = CARD.pad, style, children}: ShellProps) {
  const theme = useTheme()
  const bar = accentColor && {
    borderLeftWidth: CARD.accentWidth,
    borderLeftColor: statusInk(theme, accentColor),
  }
  return (
    <View
      style={[
        styles.shell,
        {borderColor: cardBorder(theme), backgroundColor: cardBg(theme)},
        bar,
        style,
      ]}
    >
      <View style={{padding}}>{children}</View>
    </View>
  )
}

interface BadgeProps {
  label: string | number
  color: string
  bg?: string
}

export function StatusBadge({label, color, bg}: BadgeProps) {
  return (
    <View style={[styles.badge, {backgroundColor: bg ?? `${color}18`}]}>
      <Text numberOfLines={1} style={[COCKPIT_TYPE.badge, {color: useInk()(color)}]}>
        {label}
      </Text>
    </View>
  )
}

interface TitleProps {
  title: string
  /** 0 says something, too. */
  badge?: string | number | null
  badgeColor?: string
  isRTL: boolean
}

export function CardTitle({title, badge, badgeColor, isRTL}: TitleProps) {
  const {textPrimary, textTertiary} = surfaceColors(useTheme())
  return (
    <View style={[readingOf(isRTL).row, a.align_center, a.justify_between, a.gap_sm]}>
      <Text
        accessibilityRole="header"
        style={[a.flex_shrink, COCKPIT_TYPE.title, {color: textPrimary}]}
      >
        {title}
      </Text>
      {badge !== null && badge !== undefined && (
        <StatusBadge label={badge} color={badgeColor ?? textTertiary} />
      )}
    </View>
  )
}

export const CardHeader = (props: TitleProps) => <CardTitle {...props} />

const HIT_SLOP = {top: 4, bottom: 4}

interface ActionProps {
  label: string
  onPress: () => void
  variant: 'solid' | 'amber' | 'outline' | 'vorn'
  /** Of a solid one. White words stand on it. */
  color?: string
  isRTL: boolean
  fullWidth?: boolean
}

/** What a card asks for. */
export function CardAction({
  label,
  onPress,
  variant,
  color = ACCENT_RAMP.primary_600,
  isRTL,
  fullWidth = false,
}: ActionProps) {
  const theme = useTheme()
  const {textPrimary, borderMedium, bgSecondary} = surfaceColors(theme)
  const {row, selfStart} = readingOf(isRTL)
  const amber = accentBadge(ACCENT.amber, theme)
  const ink = {solid: '#FFFFFF', amber: amber.text, outline: textPrimary, vorn: textPrimary}
  const look = (pressed: boolean): StyleProp<ViewStyle> => {
    switch (variant) {
      case 'solid':
        return [styles.solid, {backgroundColor: pressed ? `${color}DD` : color}]
      case 'amber':
        return [BUTTON.amber, {backgroundColor: amber.bg, opacity: pressed ? 0.8 : 1}]
      default:
        return [
          variant === 'vorn' ? [row, a.align_center, styles.vorn] : BUTTON.outline,
          {borderColor: borderMedium, backgroundColor: pressed ? bgSecondary : 'transparent'},
        ]
    }
  }
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint=""
      hitSlop={HIT_SLOP}
      onPress={onPress}
      style={({pressed}) => [
        look(pressed),
        !fullWidth ? selfStart : variant !== 'vorn' && a.align_center,
      ]}
    >
      {variant === 'vorn' && <MirvakVorn size={16} fill={ACCENT.purple.base} />}
      <Text style={[styles.label, {color: ink[variant]}]}>{label}</Text>
    </Pressable>
  )
}

interface NoteProps {
  text: string
  /** A sign of the text's own. */
  icon?: string | null
  color?: string
}

/** A remark at the foot of a card. No page of the app has one by now. */
export function CardNote({text, icon, color}: NoteProps) {
  const {textTertiary} = surfaceColors(useTheme())
  const ink = {color: useInk()(color ?? textTertiary)}
  return (
    <View style={[useReading().row, a.align_center, a.gap_xs]}>
      {icon !== null && icon !== undefined && (
        <Text emoji aria-hidden style={[{fontSize: 10}, ink]}>
          {icon}
        </Text>
      )}
      <Text style={[a.flex_shrink, COCKPIT_TYPE.insight, ink]}>{text}</Text>
    </View>
  )
}

interface ActionRowProps {
  children?: ReactNode
  buttonLabel: string
  /** White words stand on it. */
  buttonColor: string
  onPress: () => void
  isRTL: boolean
}

/** What it is about, and at its end what to do. */
export function ActionRow({children, buttonLabel, buttonColor, onPress, isRTL}: ActionRowProps) {
  const {t} = useLingui()
  const {row, marginEnd, alignStart} = readingOf(isRTL)
  const isLarge = useIsTextLarge()
  return (
    <View style={isLarge ? [alignStart, {gap: CARD.gap}] : [row, a.align_center]}>
      <View style={!isLarge && [a.flex_1, marginEnd(12)]}>{children}</View>
      <Pressable
        role="button"
        accessibilityLabel={buttonLabel}
        accessibilityHint={t`Takes the next step`}
        hitSlop={HIT_SLOP}
        onPress={onPress}
        style={({pressed}) => [
          styles.solid,
          {backgroundColor: pressed ? `${buttonColor}DD` : buttonColor},
        ]}
      >
        <Text style={[styles.label, {color: '#FFFFFF'}]}>{buttonLabel}</Text>
      </Pressable>
    </View>
  )
}

export interface CardMetric {
  /** Unlike all others of its grid. */
  label: string
  value: string
  /** A status colour. */
  color?: string
  change?: string | null
  /** Stands where no change is told. */
  sub?: string | null
}

export function MetricTile({metric, style}: {metric: CardMetric; style?: ViewStyle}) {
  const theme = useTheme()
  const {bgSecondary, textPrimary, textTertiary} = surfaceColors(theme)
  const {label, value, color, change, sub} = metric
  const third = change ?? sub
  const {fontSize, fontWeight} = COCKPIT_TYPE.label
  return (
    <View accessible style={[styles.tile, {backgroundColor: bgSecondary}, style]}>
      <Text numberOfLines={1} style={[COCKPIT_TYPE.label, {color: textTertiary}]}>
        {label}
      </Text>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        style={[
          COCKPIT_TYPE.metric,
          a.tabular,
          {marginTop: 2, color: color ? statusInk(theme, color) : textPrimary},
        ]}
      >
        {value}
      </Text>
      {third !== null && third !== undefined && (
        <Text
          numberOfLines={1}
          style={[a.tabular, {fontSize, fontWeight, marginTop: 1, color: greenText(theme)}]}
        >
          {third}
        </Text>
      )}
    </View>
  )
}

interface GridProps {
  metrics: readonly CardMetric[]
  isRTL: boolean
  /** Two in a line, on as many lines as they need. */
  wrap?: boolean
}

/** The figures of a card side by side. No page of the app has one by now. */
export function MetricGrid({metrics, isRTL, wrap = false}: GridProps) {
  return (
    <View style={[readingOf(isRTL).row, wrap && a.flex_wrap, {gap: CARD.metricGap}]}>
      {metrics.map(metric => (
        <MetricTile key={metric.label} metric={metric} style={wrap ? styles.half : undefined} />
      ))}
    </View>
  )
}

/** Marks a line of an insight. No page of the app has one by now. */
export const InsightDot = () => (
  <View aria-hidden style={styles.dot}>
    <View style={styles.inner} />
  </View>
)

const circle = (size: number): ViewStyle => ({width: size, height: size, borderRadius: size / 2})

const {solid, vornPill} = BUTTON
const styles = StyleSheet.create({
  shell: {
    marginHorizontal: CARD.mx,
    marginVertical: CARD.spacing,
    borderRadius: CARD.r,
    borderWidth: CARD.borderWidth,
    borderCurve: 'continuous',
    overflow: 'hidden',
  },
  badge: {flexShrink: 0, paddingHorizontal: 6, paddingVertical: 2, borderRadius: 999},
  solid: {
    paddingHorizontal: solid.paddingHorizontal,
    paddingVertical: solid.paddingVertical,
    borderRadius: solid.borderRadius,
  },
  vorn: {...vornPill, gap: 4},
  label: {fontSize: solid.fontSize, fontWeight: solid.fontWeight, textAlign: 'center'},
  tile: {
    flex: 1,
    padding: CARD.metricPad,
    borderRadius: CARD.metricR,
    borderCurve: 'continuous',
  },
  half: {flexBasis: '45%'},
  dot: {
    ...circle(INSIGHT_ROW.dotSize),
    marginTop: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: INSIGHT_ROW.dotBg,
  },
  inner: {...circle(INSIGHT_ROW.innerDot), backgroundColor: INSIGHT_ROW.dotColor},
})
