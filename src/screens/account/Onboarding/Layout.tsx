import {Trans} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, type TextStyle, View} from 'react-native'
import {GoBackButton} from '@/components/Button/GoBackButton'
import {useJustCame} from '@/components/forms/ScreenTransition'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {MOST_SCALE} from '@/components/kit/tokens'
import {HEADER_SLOT_SIZE} from '@/components/Layout/constants'
import {createPortalGroup} from '@/components/Portal/Portal'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {KeyboardAwareScrollView, KeyboardStickyView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useOnboardingInternalState} from './state'

/** A step's buttons, at the foot of the frame. */
export const OnboardingControls = createPortalGroup()
/** What a step puts at the end of the frame's header. */
export const OnboardingHeaderSlot = createPortalGroup()

interface Props {
  /** The way back, where there is one. */
  onPressBack?: () => void
  children: ReactNode
}

const WIDEST = 420

/** The frame of every step. Its buttons stay above the keyboard. */
export function Layout({onPressBack, children}: Props) {
  const {atoms} = useTheme()
  const row = useRow()
  const {top, bottom} = useSafeAreaInsets()
  const free = Math.max(bottom, 16)
  const isNew = useJustCame(useOnboardingInternalState().state.activeStepIndex)
  useEnableKeyboardController(true)
  return (
    <OnboardingControls.Provider>
      <OnboardingHeaderSlot.Provider>
        <View
          testID="onboarding"
          style={[a.flex_1, atoms.bg, {paddingTop: top}, isNew && {pointerEvents: 'none'}]}
        >
          <View style={[styles.column, row, a.align_center, a.gap_sm, styles.header]}>
            {onPressBack && (
              <HeaderSlot>
                <GoBackButton testID="backButton" onPress={onPressBack} />
              </HeaderSlot>
            )}
            <View style={[a.flex_1, !onPressBack && a.px_sm]}>
              <OnboardingPosition />
            </View>
            <HeaderSlot>
              <OnboardingHeaderSlot.Outlet />
            </HeaderSlot>
          </View>
          <View style={[a.flex_1, styles.column]}>{children}</View>
          <KeyboardStickyView offset={{opened: free - 10}}>
            <View style={[atoms.bg, {paddingBottom: free}]}>
              <View style={[styles.column, a.px_xl, a.pt_sm, a.gap_md]}>
                <OnboardingControls.Outlet />
              </View>
            </View>
          </KeyboardStickyView>
        </View>
      </OnboardingHeaderSlot.Provider>
    </OnboardingControls.Provider>
  )
}

/** What a step asks, scrolling where it is longer than the phone. */
export const StepContent = ({children}: {children: ReactNode}) => (
  <KeyboardAwareScrollView
    style={a.flex_1}
    contentContainerStyle={[a.px_xl, a.pt_sm, a.pb_lg, a.gap_lg]}
    bottomOffset={96}
    keyboardShouldPersistTaps="handled"
    showsVerticalScrollIndicator={false}
  >
    {children}
  </KeyboardAwareScrollView>
)

export const HeaderSlot = ({children}: {children?: ReactNode}) => (
  <View style={[a.align_center, a.justify_center, styles.slot]}>{children}</View>
)

export function OnboardingPosition() {
  const {activeStepIndex, totalSteps} = useOnboardingInternalState().state
  const {atoms} = useTheme()
  const side = useReading().typed
  const at = activeStepIndex + 1
  if (totalSteps < 2 || at > totalSteps) return null
  return (
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={MOST_SCALE}
      style={[a.text_sm, a.font_medium, a.tabular, a.w_full, atoms.text_contrast_medium, side]}
    >
      <Trans>
        Step {at} of {totalSteps}
      </Trans>
    </Text>
  )
}

interface TextProps {
  children: ReactNode
  style?: StyleProp<TextStyle>
}

export function OnboardingTitleText({children, style}: TextProps & {children: string}) {
  useAnnounced(children)
  return (
    <Text
      accessibilityRole="header"
      style={[a.text_3xl, a.font_bold, a.leading_snug, a.w_full, useReading().typed, style]}
    >
      {children}
    </Text>
  )
}

export function OnboardingDescriptionText({children, style}: TextProps) {
  const {atoms} = useTheme()
  return (
    <Text
      style={[
        a.text_md,
        a.leading_snug,
        a.w_full,
        atoms.text_contrast_medium,
        useReading().typed,
        style,
      ]}
    >
      {children}
    </Text>
  )
}

const styles = StyleSheet.create({
  column: {width: '100%', maxWidth: WIDEST, alignSelf: 'center'},
  header: {height: 48, paddingHorizontal: 12},
  slot: {minWidth: HEADER_SLOT_SIZE, minHeight: HEADER_SLOT_SIZE},
})
