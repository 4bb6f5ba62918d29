import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  activeIndex: number
  onSelect: (index: number) => void
}

/** Which of the notifications the list shows. */
export function NotificationsHead({activeIndex, onSelect}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <View role="tablist" style={[reading.row, a.gap_sm, a.px_lg, a.pb_sm]}>
      {[t`All`, t`Mentions`].map((label, index) => {
        const isActive = index === activeIndex
        return (
          <Pressable
            key={label}
            testID={`notificationsPill-${index}`}
            role="tab"
            accessibilityLabel={label}
            accessibilityHint={t`Shows these notifications: ${label}`}
            aria-selected={isActive}
            hitSlop={{top: 6, bottom: 6}}
            onPress={() => onSelect(index)}
            style={({pressed}) => [
              a.justify_center,
              a.rounded_full,
              {height: 34, paddingHorizontal: 14},
              isActive ? atoms.bg_contrast_100 : atoms.bg_contrast_25,
              pressed && {opacity: 0.7},
            ]}
          >
            <Text
              style={[
                a.text_sm,
                a.font_semi_bold,
                isActive ? atoms.text : atoms.text_contrast_medium,
              ]}
            >
              {label}
            </Text>
          </Pressable>
        )
      })}
    </View>
  )
}
