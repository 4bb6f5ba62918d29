/*
 * Covers the workspace's header with the wizard's own, which shows the title of the current step
 * and a button to close. It slides and fades in once on mounting and fades out when it is removed.
 * While isBusy holds, the button is disabled.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  FadeOut,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {useTheme} from '@/components/theme'
import {HeadButton} from '@/screens/assistant/ask/frame'
import {useStepTitle} from '../wizard/words'

const WAY = 120
const OUT = FadeOut.duration(120)

interface Props {
  step: number
  isBusy: boolean
  onClose: () => void
}

/** Slides in over the workspace's header, from where reading ends. */
export function WizardHead({step, isBusy, onClose}: Props) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const {sign} = useReading()
  const title = useStepTitle(step)
  const progress = useSharedValue(0)
  useEffect(() => {
    progress.set(withTiming(1, {duration: 220}))
  }, [progress])
  // At 0.7 of the way the opacity is 0.5 and 36 of the 120 points are left to slide. Up to 0.4
  // nothing shows, and touches are taken only past 0.5, so an unseen header doesn't catch them.
  const sliding = useAnimatedStyle(() => {
    const at = progress.get()
    return {
      opacity: interpolate(at, [0, 0.4, 1], [0, 0, 1]),
      pointerEvents: at > 0.5 ? 'auto' : 'none',
      transform: [{translateX: sign * WAY * (1 - at)}],
    }
  }, [sign])
  return (
    <Animated.View exiting={OUT} style={[StyleSheet.absoluteFill, bg, sliding]}>
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.Content>
          <Layout.Header.TitleText>{title}</Layout.Header.TitleText>
        </Layout.Header.Content>
        <HeadButton icon={Times} label={t`Close`} isDisabled={isBusy} onPress={onClose} />
      </Layout.Header.Outer>
    </Animated.View>
  )
}
