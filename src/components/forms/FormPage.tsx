import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {GoBackButton} from '@/components/Button/GoBackButton'
import {useIsKeyboardVisible} from '@/components/controls/useIsKeyboardVisible'
import {useAnnounced} from '@/components/kit/announced'
import {useRow} from '@/components/kit/row'
import {BELOW_FIELD} from '@/components/Layout'
import {atoms as a, useBreakpoints, useIsTextLarge, useTheme} from '@/components/theme'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {KeyboardAwareScrollView, KeyboardStickyView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useBackButton} from '@/state/shell/layers'
import {FormContainer} from './FormContainer'
import {FormError} from './FormError'

interface Props {
  testID?: string
  title: string
  error?: string
  onPressBack: () => void
  /** Another screen can lie over it: then the back button is not its own. */
  isInFront?: boolean
  /** Says how far one is, beside the way back. */
  position?: ReactNode
  /** The buttons that send the form. They stay above the keyboard. */
  footer?: ReactNode
  children?: ReactNode
}

/** A full page with one form for guests. */
export function FormPage({
  testID,
  title,
  error,
  onPressBack,
  isInFront,
  position,
  footer,
  children,
}: Props) {
  const {atoms} = useTheme()
  const {gtMobile} = useBreakpoints()
  const row = useRow()
  const {top, bottom} = useSafeAreaInsets()
  const [footerHeight, setFooterHeight] = useState(82)
  useEnableKeyboardController(true)
  useBackButton(onPressBack, isInFront)
  useAnnounced(title)
  // With the keyboard and large letters, what is wrong would cover the field that is put right.
  const [isTyping] = useIsKeyboardVisible()
  const isLarge = useIsTextLarge()
  const shownError = isLarge && isTyping ? undefined : error
  const free = Math.max(bottom, 16)
  return (
    <View style={[a.flex_1, atoms.bg, {paddingTop: top}]}>
      <View style={[BAR, row]}>
        <GoBackButton testID="backButton" onPress={onPressBack} />
        {position}
      </View>
      <KeyboardAwareScrollView
        style={a.flex_1}
        contentContainerStyle={{paddingBottom: BELOW_FIELD}}
        bottomOffset={footerHeight + BELOW_FIELD}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <FormContainer testID={testID} titleText={title}>
          {children}
        </FormContainer>
      </KeyboardAwareScrollView>
      <KeyboardStickyView offset={{opened: free - 10}}>
        <View
          onLayout={({nativeEvent}) => {
            // Above the keyboard stands only what is there without it.
            if (!isLarge || !shownError) setFooterHeight(nativeEvent.layout.height)
          }}
          style={[a.gap_md, !gtMobile && a.px_xl, a.pt_sm, atoms.bg, {paddingBottom: free}]}
        >
          <FormError error={shownError} />
          {footer}
        </View>
      </KeyboardStickyView>
    </View>
  )
}

const BAR = {
  ...a.align_center,
  ...a.justify_between,
  height: 48,
  paddingHorizontal: 12,
}
