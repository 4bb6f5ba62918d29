/*
 * Holds the moving parts of a list whose rows unfold: a wrapper that slides, the panel that fades
 * in and out, and the buttons at its end. The panel animates only its own coming and going, so the
 * rows have to stand in the sliding wrapper to follow smoothly.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {Easing, FadeIn, FadeOut, LinearTransition} from 'react-native-reanimated'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'

const MS = 200
const EASE = Easing.inOut(Easing.ease)
/**
 * The slide and both fades share one duration and one curve, so that a panel and the rows around
 * it start and settle together.
 */
const slide = LinearTransition.duration(MS).easing(EASE)
const enter = FadeIn.duration(MS).easing(EASE)
const leave = FadeOut.duration(MS).easing(EASE)

/** Moves to its new place when a row above it unfolds or folds. */
export const Sliding = ({children}: {children: ReactNode}) => (
  <Animated.View layout={slide}>{children}</Animated.View>
)

/** What a chosen row unfolds to. */
export const Step = ({children}: {children: ReactNode}) => (
  <Animated.View entering={enter} exiting={leave} style={[a.gap_md, styles.step]}>
    {children}
  </Animated.View>
)

/**
 * A busy button keeps its label and gets a loader behind it. The test id and the press handler go
 * to the button untouched.
 */
interface ActionProps {
  label: string
  testID: string
  isBusy?: boolean
  isQuiet?: boolean
  onPress: () => void
}

/** One of the buttons at the end of a step. */
export const StepAction = ({isBusy = false, isQuiet = false, ...rest}: ActionProps) => (
  <Button
    {...rest}
    size="small"
    color={isQuiet ? 'secondary' : 'primary'}
    aria-busy={isBusy}
    style={[a.flex_grow, {minHeight: 40}]}
  >
    <ButtonText>{rest.label}</ButtonText>
    {isBusy && <ButtonIcon icon={Loader} />}
  </Button>
)

/**
 * The buttons grow to share the width, in the reading direction.
 */
export const StepActions = ({children}: {children: ReactNode}) => (
  <View style={[useReading().row, a.gap_sm]}>{children}</View>
)

const styles = StyleSheet.create({
  step: {paddingHorizontal: 16, paddingTop: 12, paddingBottom: 16},
})
