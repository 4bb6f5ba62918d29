import {Pressable, StyleSheet} from 'react-native'
import type {BuilderIcon} from '@/components/icons/builder'
import {MIN_TAP} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'

interface Props {
  icon: BuilderIcon
  label: string
  /** Names what it is done to, for those who don't see it. */
  spokenLabel?: string
  onPress: () => void
  disabled?: boolean
  color?: string
  testID?: string
}

/** One thing that can be done with a section: an icon over its name. */
export function ActionBtn({icon: Icon, label, spokenLabel, onPress, disabled, ...rest}: Props) {
  const {atoms} = useTheme()
  const {testID} = rest
  const color = rest.color ?? atoms.text.color
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={spokenLabel ?? label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [styles.button, disabled && {opacity: 0.25}, pressed && {opacity: 0.6}]}
    >
      <Icon size={20} fill={color} />
      <Text numberOfLines={1} style={[styles.label, {color}]}>
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    minWidth: MIN_TAP,
    minHeight: MIN_TAP,
    gap: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: {fontSize: 9, fontWeight: '600'},
})
