/*
 * Shows a centred sentence with an optional icon above it, and an optional button and children
 * below. The action's handler goes through useKitPress, which adds the haptic touch and gives back
 * undefined where there is no handler. That result decides whether the button is drawn, so an
 * action with only a label leaves none.
 */
import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import type {IconComponent} from '@/components/icons/template'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {KIT_PRESSABLE, useKitPress} from './kit-press'

interface Props {
  sentence: string
  icon?: IconComponent
  action?: {
    label: string
    onPress?: () => void
    accessibilityHint?: string
    /** The one thing to do here. */
    primary?: boolean
  }
  /** It stands alone on a page. */
  page?: boolean
  style?: StyleProp<ViewStyle>
  /** What else can be done about it. */
  children?: ReactNode
}

/**
 * Takes the place of the smaller list padding when page is set; the two are never combined.
 */
const PAGE = {paddingVertical: 72}

/** What a list or a section shows when there is nothing in it. */
export function Empty({sentence, icon: Icon, action, page = false, style, children}: Props) {
  const {text_contrast_medium} = useTheme().atoms
  // Called even without an action, because a hook must run on each render.
  const onPress = useKitPress(action?.onPress)
  // Only an explicit true gives the large primary button; a missing flag means the small secondary
  // one.
  const look =
    action?.primary === true
      ? ({color: 'primary', size: 'large'} as const)
      : ({color: 'secondary', size: 'small'} as const)
  return (
    <View style={[a.align_center, a.gap_md, a.px_lg, page ? PAGE : a.py_2xl, style]}>
      {Icon && <Icon size="2xl" fill={text_contrast_medium.color} />}
      <Text
        style={[a.text_md, a.leading_snug, a.text_center, text_contrast_medium, {maxWidth: 280}]}
      >
        {sentence}
      </Text>
      {action && onPress && (
        <Button
          label={action.label}
          accessibilityHint={action.accessibilityHint ?? ''}
          {...look}
          hitSlop={{top: 6, bottom: 6}}
          PressableComponent={KIT_PRESSABLE}
          onPress={onPress}
        >
          <ButtonText>{action.label}</ButtonText>
        </Button>
      )}
      {children}
    </View>
  )
}
