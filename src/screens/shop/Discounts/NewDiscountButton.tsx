import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** The way to a new code: the page's own colours, turned round. */
export function NewDiscountButton({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Pressable
      testID="newDiscount"
      role="button"
      accessibilityLabel={t`New discount code`}
      accessibilityHint={t`Opens an empty form`}
      hitSlop={6}
      onPress={onPress}
      style={({pressed}) => [
        a.rounded_full,
        a.px_md,
        a.justify_center,
        {height: 32, backgroundColor: atoms.text.color},
        pressed && {opacity: 0.7},
      ]}
    >
      <Text
        maxFontSizeMultiplier={MOST_SCALE}
        style={[a.text_sm, a.font_bold, {color: atoms.bg.backgroundColor}]}
      >
        {t({message: 'New', context: 'A discount'})}
      </Text>
    </Pressable>
  )
}
