import {useLingui} from '@lingui/react'
import {Fragment, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, statusInk, useTheme} from '@/components/theme'
import {
  ActionRow,
  CARD,
  CardAction,
  CardHeader,
  type CardMetric,
  CardShell,
  MetricTile,
} from './cards'
import {getCardShellConfig} from './kinds'
import {ACCENT, accentText, COCKPIT_TYPE, surfaceColors} from './tokens'

/** Ready-made cards for what the studio tells again and again. */

interface MetricRowProps {
  metrics: readonly CardMetric[]
  isRTL: boolean
}

/** Figures that stand on the page by themselves. No page of the app has any by now. */
export const MetricRowShape = ({metrics, isRTL}: MetricRowProps) => (
  <View style={[readingOf(isRTL).row, styles.alone, {gap: CARD.metricGap}]}>
    {metrics.map(metric => (
      <MetricTile key={metric.label} metric={metric} />
    ))}
  </View>
)

/** Says so in every language. */
const AI_INSIGHT = 'AI insight'

interface InsightProps {
  bodyText: string
  buttonLabel?: string
  onButtonPress?: () => void
  isRTL: boolean
}

export function InsightCardShape({bodyText, buttonLabel, onButtonPress, isRTL}: InsightProps) {
  const theme = useTheme()
  const {purple} = ACCENT
  return (
    <CardShell accentColor={purple.base}>
      <View style={{gap: CARD.gap}}>
        <Text style={[COCKPIT_TYPE.insight, {color: accentText(purple, theme)}]}>{AI_INSIGHT}</Text>
        <Text
          numberOfLines={4}
          style={[COCKPIT_TYPE.body, {color: surfaceColors(theme).textPrimary}]}
        >
          {bodyText}
        </Text>
        {!!buttonLabel && onButtonPress && (
          <CardAction variant="outline" label={buttonLabel} onPress={onButtonPress} isRTL={isRTL} />
        )}
      </View>
    </CardShell>
  )
}

interface CohortProps {
  attributionText: string
  title: string
  subtitle?: string
  children?: ReactNode
}

/** A card about groups of customers. No page of the app has one by now. */
export function CohortCardShape({attributionText, title, subtitle, children}: CohortProps) {
  const theme = useTheme()
  const {textPrimary, textSecondary} = surfaceColors(theme)
  const {teal} = ACCENT
  return (
    <CardShell accentColor={teal.base}>
      <Text style={[COCKPIT_TYPE.label, {color: accentText(teal, theme), marginBottom: CARD.gap}]}>
        {attributionText}
      </Text>
      <Text style={[COCKPIT_TYPE.title, {color: textPrimary}]}>{title}</Text>
      {!!subtitle && (
        <Text style={[COCKPIT_TYPE.body, {color: textSecondary, marginTop: 2}]}>{subtitle}</Text>
      )}
      {children}
    </CardShell>
  )
}

interface CelebrationProps {
  heroValue: string
  description: string
  heroColor?: string
}

export function CelebrationCardShape({heroValue, description, heroColor}: CelebrationProps) {
  const theme = useTheme()
  const {bgSecondary, textSecondary} = surfaceColors(theme)
  const color = heroColor ? statusInk(theme, heroColor) : ACCENT.teal.base
  return (
    <View style={[a.align_center, styles.alone, styles.block, {backgroundColor: bgSecondary}]}>
      <Text style={[COCKPIT_TYPE.display, a.tabular, a.text_center, {color}]}>{heroValue}</Text>
      <Text style={[COCKPIT_TYPE.body, a.text_center, {color: textSecondary, marginTop: 4}]}>
        {description}
      </Text>
    </View>
  )
}

export interface PipelineStage {
  /** Unlike all others of its pipeline. */
  label: string
  count: number | string
  color: string
}

interface PipelineProps {
  stages: readonly PipelineStage[]
  isRTL: boolean
}

/** How much stands in each stage of a way. */
export function PipelineCardShape({stages, isRTL}: PipelineProps) {
  const {bgSecondary, textTertiary} = surfaceColors(useTheme())
  return (
    <View
      style={[
        readingOf(isRTL).row,
        a.align_center,
        styles.alone,
        styles.block,
        {padding: CARD.pad, backgroundColor: bgSecondary},
      ]}
    >
      {stages.map((stage, at) => (
        <Fragment key={stage.label}>
          {at > 0 && (
            <Text aria-hidden style={[styles.next, {color: textTertiary}]}>
              {readingOf(isRTL).either('›', '‹')}
            </Text>
          )}
          <Stage {...stage} />
        </Fragment>
      ))}
    </View>
  )
}

function Stage({label, count, color}: PipelineStage) {
  const {i18n} = useLingui()
  const theme = useTheme()
  const {textPrimary, textTertiary} = surfaceColors(theme)
  const {fontSize, fontWeight} = COCKPIT_TYPE.badge
  return (
    <View accessible style={[a.flex_1, a.align_center]}>
      <View style={[styles.dot, {backgroundColor: statusInk(theme, color)}]} />
      <Text style={[styles.count, a.tabular, {color: textPrimary}]}>
        {typeof count === 'number' ? i18n.number(count) : count}
      </Text>
      <Text
        numberOfLines={1}
        style={[a.text_center, {fontSize, fontWeight, marginTop: 1, color: textTertiary}]}
      >
        {label}
      </Text>
    </View>
  )
}

interface ActionCardProps {
  /** Gives the card its frame. */
  kind: string
  title: string
  badge?: string | number | null
  text: string
  buttonLabel: string
  onPress: () => void
  isRTL: boolean
}

/** Asks the owner to do something. */
export function ActionCardShape({
  kind,
  title,
  badge,
  text,
  buttonLabel,
  onPress,
  isRTL,
}: ActionCardProps) {
  const {accentColor, showBorder, useSurfaceBg} = getCardShellConfig(kind)
  const theme = useTheme()
  const {bgSecondary, textSecondary} = surfaceColors(theme)
  const accent = Object.values(ACCENT).find(({base}) => base === accentColor)
  return (
    <CardShell
      accentColor={accentColor}
      style={[!showBorder && {borderWidth: 0}, useSurfaceBg && {backgroundColor: bgSecondary}]}
    >
      <View style={{gap: CARD.gap}}>
        <CardHeader
          title={title}
          badge={badge}
          badgeColor={accent && accentText(accent, theme)}
          isRTL={isRTL}
        />
        <ActionRow
          buttonLabel={buttonLabel}
          buttonColor={ACCENT_RAMP.primary_600}
          onPress={onPress}
          isRTL={isRTL}
        >
          <Text style={[COCKPIT_TYPE.body, {color: textSecondary}]}>{text}</Text>
        </ActionRow>
      </View>
    </CardShell>
  )
}

const styles = StyleSheet.create({
  alone: {marginHorizontal: CARD.mx, marginVertical: CARD.spacing},
  block: {padding: 14, borderRadius: CARD.metricR, borderCurve: 'continuous'},
  dot: {width: 6, height: 6, borderRadius: 3, marginBottom: 4},
  count: {fontSize: 16, fontWeight: '500'},
  // As high as the counts, which stand above their labels.
  next: {fontSize: 10, marginBottom: 8},
})
