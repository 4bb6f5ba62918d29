/*
 * Gives a step of the search its common parts, a header with an optional side button, the content
 * and the buttons at the foot, and puts them where the context wants them. In onboarding the side
 * button and the controls go through portals into slots of the onboarding layout; otherwise Header
 * and Foot draw them around the content. Content is the same in both cases: a plain box for a
 * list, or a scroll view that minds the keyboard.
 */
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useAnnounced} from '@/components/kit/announced'
import * as Layout from '@/components/Layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {KeyboardAwareScrollView, KeyboardStickyView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {
  OnboardingControls,
  OnboardingDescriptionText,
  OnboardingHeaderSlot,
  OnboardingTitleText,
} from '@/screens/account/Onboarding/Layout'
import {type FlowContext, useOnPressBackButton} from './state'

interface Props {
  testID: string
  context: FlowContext
  title?: string
  description?: string
  /** At the end of the header, such as a way to skip the step. */
  aside?: {label: string; onPress: () => void}
  /** The buttons at the foot. */
  controls?: ReactNode
  /** The children bring their own list. */
  isList?: boolean
  children?: ReactNode
}

/** A step of the flow: a screen of its own, or inside the frame of onboarding. */
export function Frame({context, aside, controls, ...content}: Props) {
  const button = aside && (
    <Button
      testID="findContactsAside"
      label={aside.label}
      size="small"
      color="secondary"
      variant="ghost"
      onPress={aside.onPress}
    >
      <ButtonText>{aside.label}</ButtonText>
    </Button>
  )
  // Header is not drawn here, so this branch has no back button of its own and
  // useOnPressBackButton is not called.
  if (context === 'Onboarding') {
    return (
      <>
        <OnboardingHeaderSlot.Portal>{button}</OnboardingHeaderSlot.Portal>
        <Content {...content} />
        <OnboardingControls.Portal>{controls}</OnboardingControls.Portal>
      </>
    )
  }
  return (
    <>
      <Header>{button}</Header>
      <Content {...content} />
      <Foot>{controls}</Foot>
    </>
  )
}

function Header({children}: {children: ReactNode}) {
  const onPress = useOnPressBackButton()
  return (
    <Layout.Header.Outer noBottomBorder>
      <Layout.Header.BackButton onPress={onPress} />
      <Layout.Header.Content />
      {children}
    </Layout.Header.Outer>
  )
}

function Foot({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  // At least 16 stays below the buttons on phones without a bottom inset. With the keyboard open
  // that room is not needed, so the offset takes back all but 10 of it: an inset of 34 gives a
  // padding of 34 and an offset of 24, no inset gives 16 and 6.
  const free = Math.max(useSafeAreaInsets().bottom, 16)
  return (
    <KeyboardStickyView offset={{opened: free - 10}}>
      <View style={[a.px_xl, a.pt_sm, a.gap_md, atoms.bg, {paddingBottom: free}]}>{children}</View>
    </KeyboardStickyView>
  )
}

function Content({
  testID,
  title,
  description,
  isList,
  children,
}: Pick<Props, 'testID' | 'title' | 'description' | 'isList' | 'children'>) {
  // A list has to scroll by itself; inside the scroll view below it would lose its windowing. The
  // title and description are not drawn in this case, so the children must bring their own.
  if (isList) {
    return (
      <View testID={testID} style={a.flex_1}>
        {children}
      </View>
    )
  }
  // With 'handled', a tap on a button in the content works while the keyboard is open; by default
  // the first tap would only close the keyboard.
  return (
    <KeyboardAwareScrollView
      testID={testID}
      style={a.flex_1}
      contentContainerStyle={[a.px_xl, a.pt_sm, a.pb_lg, a.gap_lg]}
      bottomOffset={96}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
    >
      {title && <OnboardingTitleText>{title}</OnboardingTitleText>}
      {description && <OnboardingDescriptionText>{description}</OnboardingDescriptionText>}
      {children}
    </KeyboardAwareScrollView>
  )
}

/** The phone step's error line. */
export function ErrorText({children}: {children: string}) {
  const {palette} = useTheme()
  // The text itself is handed on here, which is why children must be a string and not just any
  // node.
  useAnnounced(children)
  return (
    <Text
      accessibilityRole="alert"
      style={[a.text_md, a.leading_snug, a.mt_md, {color: palette.negative_500}]}
    >
      {children}
    </Text>
  )
}
