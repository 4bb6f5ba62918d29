import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {HomeRIcon} from '@/components/icons/HomeRIcon'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {useReading} from '@/components/kit/reading'
import {Icon, type KitIcon} from '@/components/studio-kit/Icon'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ActionVerb} from '@/lib/actions/action'
import {openingVerb} from '@/lib/actions/wants'
import {useTickEveryMinute} from '@/state/device/tick'
import {endAction} from '@/state/home/explore/action'
import {useHaptics} from '@/state/preferences/useHaptics'

/** Something that goes on, and where it can be seen. */
export interface Fact {
  key: string
  title: string
  what?: string
  /** What a press does. */
  hint: string
  open: () => void
}

interface RowProps {
  title: string
  what?: string
  hint: string
  onPress?: () => void
  testID?: string
}

export function Row({title, what, hint, onPress, testID}: RowProps) {
  const {atoms} = useTheme()
  const {listed, row} = useReading()
  return (
    <Animated.View entering={FadeIn.duration(120)}>
      <Pressable
        testID={testID}
        accessibilityRole="button"
        accessibilityLabel={listed([title, what])}
        accessibilityHint={hint}
        disabled={!onPress}
        onPress={onPress}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_md,
          a.p_md,
          {minHeight: 52},
          pressed && {opacity: 0.6},
        ]}
      >
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_medium]}>
            {title}
          </Text>
          {!!what && (
            <Text
              emoji
              numberOfLines={2}
              style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}
            >
              {what}
            </Text>
          )}
        </View>
        {onPress && <RowChevron />}
      </Pressable>
    </Animated.View>
  )
}

/** Gives the press of a row. */
function useGo() {
  const haptic = useHaptics()
  return (action: () => void) => () => {
    haptic('Light')
    action()
  }
}

const factItem = ({key, title, what, hint, open}: Fact, go: ReturnType<typeof useGo>) => (
  <Row key={key} testID={`you-${key}`} title={title} what={what} hint={hint} onPress={go(open)} />
)

interface SectionProps {
  icon: KitIcon
  name: string
  /** Makes the name a way out. */
  onName?: {hint: string; press: () => void}
  testID: string
  children: ReactNode
}

function Section({icon, name, onName, testID, children}: SectionProps) {
  const {row} = useReading()
  const head = (
    <View style={[row, a.align_center, a.gap_sm, a.px_xs]}>
      <Icon icon={icon} size="md" />
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
        {name}
      </Text>
    </View>
  )
  return (
    <View testID={testID} style={a.gap_sm}>
      {onName ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={name}
          accessibilityHint={onName.hint}
          hitSlop={10}
          onPress={onName.press}
        >
          {head}
        </Pressable>
      ) : (
        head
      )}
      <Surface>{children}</Surface>
    </View>
  )
}

interface SentenceProps {
  working: boolean
  onWorking: (working: boolean) => void
}

/** What one may want at this hour. */
function Sentence({working, onWorking}: SentenceProps) {
  const {t} = useLingui()
  const go = useGo()
  const now = new Date(useTickEveryMinute())
  const words: Partial<Record<ActionVerb, string>> = {
    stay: t`Where do you want to sleep?`,
    eat: t`What would you like to eat?`,
    do: t`What do you feel like doing?`,
  }
  return (
    <Row
      testID="youWant"
      title={words[openingVerb(now)]!}
      hint={t`Begins a sentence that you can finish`}
      onPress={working ? undefined : go(() => onWorking(true))}
    />
  )
}

interface LivingProps extends SentenceProps {
  facts: readonly Fact[]
}

/** One's own life: what one may want now, and what is under way. */
export function LivingSection({facts, working, onWorking}: LivingProps) {
  const {t} = useLingui()
  const go = useGo()
  const leave = {
    hint: t`Ends the sentence`,
    press: () => {
      endAction()
      onWorking(false)
    },
  }
  return (
    <Section
      testID="youLiving"
      icon={HomeRIcon}
      name={t`Your day`}
      onName={working ? leave : undefined}
    >
      <Sentence working={working} onWorking={onWorking} />
      {!working && facts.map(fact => factItem(fact, go))}
    </Section>
  )
}

/** What one sells, or the way to begin. */
export function WorkSection({facts}: {facts: readonly Fact[]}) {
  const {t} = useLingui()
  const go = useGo()
  if (!facts.length) return null
  return (
    <Section testID="youWork" icon={StorefrontIcon} name={t`Your work`}>
      {facts.map(fact => factItem(fact, go))}
    </Section>
  )
}
