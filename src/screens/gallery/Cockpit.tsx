/*
 * Shows the studio's cards filled with made-up figures, first as finished shapes and then as loose
 * parts inside one shell. useSay chooses a whole set of words, and the metrics, stages and actions
 * are built from it by position. Lists of numbers, colours and variants stand beside those words,
 * so a place in one list has to mean the same thing in the others. Numbers pass through
 * formatMetric before a card gets them, except for badges and stage counts.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {
  CardAction,
  CardHeader,
  CardNote,
  CardShell,
  InsightDot,
  MetricGrid,
  StatusBadge,
} from '@/components/studio/cockpit/cards'
import {formatMetric} from '@/components/studio/cockpit/format'
import {
  ActionCardShape,
  CelebrationCardShape,
  CohortCardShape,
  InsightCardShape,
  MetricRowShape,
  PipelineCardShape,
} from '@/components/studio/cockpit/shapes'
import {ACCENT, CARD, COCKPIT_TYPE} from '@/components/studio/cockpit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, INFO, SUCCESS, WARNING} from '@/components/theme'
import {Line, useSay} from './pieces'

/**
 * The arrays are read by index: three figures meet three values and changes, four stages meet
 * COUNTS and colors, and four actions meet VARIANTS. Adding or reordering a word means doing the
 * same in its partner list.
 */
const en = {
  figures: ['Followers', 'Views', 'Reactions'],
  stages: ['To confirm', 'To ship', 'On the way', 'Delivered'],
  insight:
    'Most of your bowls are bought on Thursday evenings, right after you show the kiln. A post on Thursday at six would reach the same people while they look.',
  ask: 'Write the post',
  cohort: 'Came from your live show',
  title: 'Four in ten bought again',
  subtitle: 'Of 62 customers since March',
  milestone: 'people follow you',
  unposted: 'Two products have no post',
  unpostedText: 'Nobody in the feed has seen them yet.',
  post: 'Post them',
  sell: 'Open your shop',
  sellText: 'What you make can stand here tomorrow.',
  start: 'Start',
  today: 'Today',
  note: 'Counted since midnight',
  actions: ['Ship it', 'Remind me', 'See details', 'Ask the assistant'],
  line: 'Three customers ask for the blue again.',
}

/**
 * Typed after the English set, so a missing key fails the type check. The length and order of the
 * arrays are not checked and have to be kept equal by hand.
 */
const ar: typeof en = {
  figures: ['المتابعون', 'المشاهدات', 'التفاعلات'],
  stages: ['للتأكيد', 'للإرسال', 'في الطريق', 'وصلت'],
  insight:
    'تُباع معظم أوعيتك مساء الخميس، بعد أن تعرض الفرن مباشرة. منشور يوم الخميس في السادسة يصل إلى الأشخاص أنفسهم وهم يتصفحون.',
  ask: 'اكتب المنشور',
  cohort: 'جاؤوا من بثك المباشر',
  title: 'أربعة من كل عشرة اشتروا مرة أخرى',
  subtitle: 'من 62 زبونًا منذ مارس',
  milestone: 'شخصًا يتابعونك',
  unposted: 'منتجان بلا منشور',
  unpostedText: 'لم يرهما أحد في الصفحة بعد.',
  post: 'انشرهما',
  sell: 'افتح متجرك',
  sellText: 'ما تصنعه يمكن أن يكون هنا غدًا.',
  start: 'ابدأ',
  today: 'اليوم',
  note: 'محسوب منذ منتصف الليل',
  actions: ['أرسله', 'ذكّرني', 'التفاصيل', 'اسأل المساعد'],
  line: 'ثلاثة زبائن يطلبون الأزرق من جديد.',
}

/**
 * The place picks the wording: 'solid' at 0 reads 'Ship it' and 'vorn' at 3 reads 'Ask the
 * assistant'.
 */
const VARIANTS = ['solid', 'amber', 'outline', 'vorn'] as const
/**
 * Matched to the stages by index, so 'To confirm' has 4 and 'Delivered' 128; the last shows a
 * count of three digits beside single ones.
 */
const COUNTS = [4, 3, 2, 128]
const nothing = () => {}

export function Cockpit() {
  // Takes the two whole objects in one call, so the language is chosen once and each word below
  // comes from the same set.
  const words = useSay()(en, ar)
  const {rtl: isRTL, row} = useReading()
  // Followers pairs 12,345 with a change of 12.34, Views 1,250,000 with -4, and Reactions 9999
  // with 0, which covers a rise, a fall and no change. The list is used twice: alone in the row,
  // and in the grid with a fourth entry that has a note and no change.
  const metrics = words.figures.map((label, at) => ({
    label,
    value: formatMetric([12_345, 1_250_000, 9999][at]),
    change: formatMetric([12.34, -4, 0][at], 'percent'),
  }))
  // One colour per stage, shared by the pipeline and the badges, so a stage looks the same in
  // both. The two middle stages have the same one.
  const colors = [WARNING, INFO, INFO, SUCCESS]
  // The negative margin widens the column by CARD.mx on each side. The two headers differ in their
  // badge: 2 on the unposted products, 0 on today's card.
  return (
    <View style={{marginHorizontal: -CARD.mx}}>
      <MetricRowShape metrics={metrics} isRTL={isRTL} />
      <PipelineCardShape
        stages={words.stages.map((label, at) => ({label, count: COUNTS[at], color: colors[at]}))}
        isRTL={isRTL}
      />
      <ActionCardShape
        kind="action-item"
        title={words.unposted}
        badge={2}
        text={words.unpostedText}
        buttonLabel={words.post}
        onPress={nothing}
        isRTL={isRTL}
      />
      <ActionCardShape
        kind="invitation"
        title={words.sell}
        text={words.sellText}
        buttonLabel={words.start}
        onPress={nothing}
        isRTL={isRTL}
      />
      <InsightCardShape
        bodyText={words.insight}
        buttonLabel={words.ask}
        onButtonPress={nothing}
        isRTL={isRTL}
      />
      <CohortCardShape
        attributionText={words.cohort}
        title={words.title}
        subtitle={words.subtitle}
      />
      <CelebrationCardShape heroValue={formatMetric(1000)} description={words.milestone} />
      <CardShell>
        <View style={{gap: CARD.gap}}>
          <CardHeader title={words.today} badge={0} isRTL={isRTL} />
          <MetricGrid
            wrap
            metrics={[...metrics, {label: words.today, value: '–', sub: words.note}]}
            isRTL={isRTL}
          />
          <View style={[row, a.gap_sm]}>
            <InsightDot />
            <Text style={[a.flex_1, COCKPIT_TYPE.insight]}>{words.line}</Text>
          </View>
          <CardNote icon="⏱" text={words.note} />
          <Line>
            {words.stages.map((label, at) => (
              <StatusBadge key={label} label={label} color={colors[at]} />
            ))}
          </Line>
          {VARIANTS.map((variant, at) => (
            <CardAction
              key={variant}
              variant={variant}
              label={words.actions[at]}
              onPress={nothing}
              isRTL={isRTL}
            />
          ))}
          <CardAction
            variant="solid"
            color={ACCENT.purple.text}
            label={words.ask}
            onPress={nothing}
            isRTL={isRTL}
            fullWidth
          />
        </View>
      </CardShell>
    </View>
  )
}
