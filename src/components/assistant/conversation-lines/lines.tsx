import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeInDown} from 'react-native-reanimated'
import {useIslandPress} from '@/components/island/press'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

// For screens that speak as the assistant does without being a conversation.

export function useInk() {
  const {atoms} = useTheme()
  return {
    ink: atoms.text.color,
    quiet: atoms.text_contrast_medium.color,
    faint: atoms.text_contrast_low.color,
    line: atoms.border_contrast_low.borderColor,
    ground: atoms.bg_contrast_25.backgroundColor,
  }
}

/** What the assistant says. No page of the app has one by now. */
export function AiLine({children}: {children: string}) {
  const {ink} = useInk()
  const {textStart} = useReading()
  return (
    <Animated.View entering={FadeInDown.duration(220)}>
      <Text style={[styles.body, textStart, {color: ink}]}>{children}</Text>
    </Animated.View>
  )
}

/** What the user has said. No page of the app has one by now. */
export function YouLine({children}: {children: string}) {
  const {ink, ground} = useInk()
  const {rowBack, textStart} = useReading()
  return (
    <Animated.View entering={FadeIn.duration(160)} style={rowBack}>
      <View style={[styles.you, {backgroundColor: ground}]}>
        <Text style={[styles.body, textStart, {color: ink}]}>{children}</Text>
      </View>
    </Animated.View>
  )
}

export function Thinking({line = '…'}: {line?: string}) {
  const {quiet} = useInk()
  const {textStart} = useReading()
  return (
    <Animated.View entering={FadeIn.duration(160)}>
      <Text accessibilityLiveRegion="polite" style={[styles.quiet, textStart, {color: quiet}]}>
        {line}
      </Text>
    </Animated.View>
  )
}

interface Choice {
  key: string
  label: string
}

interface ChoicesProps {
  choices: readonly Choice[]
  onPick: (key: string) => void
}

export function Choices({choices, onPick}: ChoicesProps) {
  const {t} = useLingui()
  const {ink, line} = useInk()
  const {row} = useReading()
  const press = useIslandPress()
  if (!choices.length) return null
  return (
    <Animated.View entering={FadeIn.duration(180)} style={[row, a.flex_wrap, a.gap_sm]}>
      {choices.map(({key, label}) => (
        <Pressable
          key={key}
          testID={`askChoice-${key}`}
          role="button"
          accessibilityLabel={label}
          accessibilityHint={t`Answers with this`}
          {...press(() => onPick(key))}
          style={({pressed}) => [styles.choice, {borderColor: line}, pressed && {opacity: 0.6}]}
        >
          <Text style={[a.text_md, a.font_semi_bold, {color: ink}]}>{label}</Text>
        </Pressable>
      ))}
    </Animated.View>
  )
}

interface FactProps {
  label: string
  value: string
  strong?: boolean
}

export function Fact({label, value, strong = false}: FactProps) {
  const named = useNamed()
  const {ink, quiet} = useInk()
  const {row} = useReading()
  return (
    <View
      accessible
      accessibilityLabel={named(label, value)}
      style={[row, a.align_center, a.justify_between, a.gap_md]}
    >
      <Text style={[a.flex_shrink, styles.quiet, {color: quiet}]}>{label}</Text>
      <Text
        style={[
          a.tabular,
          strong ? [a.text_lg, a.font_bold] : styles.quiet,
          {color: strong ? ink : quiet},
        ]}
      >
        {value}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  body: {fontSize: 18, lineHeight: 25},
  quiet: {fontSize: 14, lineHeight: 19},
  you: {borderRadius: 18, maxWidth: '86%', paddingHorizontal: 16, paddingVertical: 8},
  choice: {
    borderWidth: 1,
    borderRadius: 22,
    minHeight: 44,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
