import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {IslandGlass} from '@/components/glass/surfaces'
import {ChevronLeft_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronLeft'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useIslandPress} from './press'

/** Side of the back circle, and of what stands across from it. */
export const STAGE_CIRCLE = 40

interface BackProps {
  onBack: () => void
  label?: string
  hint?: string
  testID?: string
}

export function BackCircle({onBack, label, hint, testID = 'islandStageBack'}: BackProps) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const reading = useReading()
  const {text} = useTheme().atoms
  const press = useIslandPress()
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label ?? t`Back`}
      accessibilityHint={hint ?? t`Goes back to the page before`}
      hitSlop={8}
      {...press(() => {
        haptic('Light')
        onBack()
      })}
      style={({pressed}) => [styles.circle, pressed && {transform: [{scale: 0.92}]}]}
    >
      <IslandGlass height={STAGE_CIRCLE}>
        <View style={[a.flex_1, a.align_center, a.justify_center]}>
          <Chevron size="md" style={[text, reading.mirror]} />
        </View>
      </IslandGlass>
    </Pressable>
  )
}

interface HeadProps {
  title?: string
  sub?: string
  subTone?: 'quiet' | 'warn'
  onBack: () => void
  /** A control across from the back circle. */
  end?: ReactNode
}

/** The head of a stage: a page that is shown inside an island. */
export function StageHead({title, sub, subTone = 'quiet', onBack, end}: HeadProps) {
  const {atoms, palette} = useTheme()
  const row = useRow()
  const tone = subTone === 'warn' ? {color: palette.negative_500} : atoms.text_contrast_medium
  return (
    <View style={[row, styles.head]}>
      <BackCircle onBack={onBack} />
      <View style={styles.title}>
        {title && (
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[styles.titleText, a.text_center]}
          >
            {title}
          </Text>
        )}
        {sub && (
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[styles.subText, a.text_center, tone]}
          >
            {sub}
          </Text>
        )}
      </View>
      {end ?? <View style={styles.circle} />}
    </View>
  )
}

/** Turns true once the island has had the time to open: until then a stage shows placeholders. */
export function useStageReady(delay = 340): boolean {
  const [ready, setReady] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setReady(true), delay)
    return () => clearTimeout(timer)
  }, [delay])
  return ready
}

const styles = StyleSheet.create({
  circle: {width: STAGE_CIRCLE, height: STAGE_CIRCLE},
  head: {alignItems: 'center', gap: 10, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 8},
  title: {flex: 1, minHeight: 40, justifyContent: 'center'},
  titleText: {fontSize: 20, lineHeight: 24, fontWeight: '600', letterSpacing: -0.3},
  subText: {fontSize: 13, lineHeight: 17, marginTop: 1},
})
