import type {ReactNode} from 'react'
import {Pressable, type PressableProps, type StyleProp, type ViewStyle} from 'react-native'
import {flatten} from '@/components/theme'
import {Text} from './Text'
import {usePalette} from './theme'

interface Props extends Omit<PressableProps, 'children' | 'style'> {
  type?: 'default' | 'default-light'
  label?: string
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** This theme's button: "default" is a filled pill, "default-light" a quiet row. */
export function Button({type = 'default', label, children, style, ...rest}: Props) {
  const palette = usePalette('default')
  const pill = type === 'default'
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      {...rest}
      style={({pressed}) =>
        flatten([
          {
            alignItems: 'center',
            justifyContent: 'center',
            borderRadius: 999,
            paddingHorizontal: 14,
            paddingVertical: 8,
            opacity: pressed ? 0.7 : 1,
          },
          pill && palette.btn,
          style,
        ])
      }
    >
      {children ?? (
        <Text type="sm-medium" style={palette.text}>
          {label}
        </Text>
      )}
    </Pressable>
  )
}
