/** The links of the older views. Screens that are drawn with the design system use `Link.tsx`. */
import type {ComponentProps, ReactNode} from 'react'
import type {GestureResponderEvent, StyleProp, ViewStyle} from 'react-native'
import {followLink, type NavigationActionName} from './follow'
import {linkHost} from './host'
import {PressableWithHover} from './PressableWithHover'
import {useInteractionState} from './useInteractionState'

interface LinkOnly {
  href?: string
  title?: string
  navigationAction?: NavigationActionName
  onBeforePress?: () => void
  /** Of use in a web page alone. */
  asAnchor?: boolean
  anchorNoUnderline?: boolean
  dataSet?: Record<string, string | number>
}

function useFollow({href, navigationAction, onBeforePress}: LinkOnly) {
  const host = linkHost()
  const navigation = host.useNavigation()
  const openLink = host.useOpenLink()
  return (event: GestureResponderEvent) => {
    onBeforePress?.()
    if (href) followLink(event, {href, action: navigationAction, navigation, openLink})
  }
}

interface LinkProps
  extends LinkOnly,
    Omit<ComponentProps<typeof PressableWithHover>, 'style' | 'children'> {
  style?: StyleProp<ViewStyle>
  noFeedback?: boolean
  children?: ReactNode
}

export function Link({
  href,
  title,
  navigationAction,
  onBeforePress,
  noFeedback = false,
  asAnchor: _asAnchor,
  anchorNoUnderline: _anchorNoUnderline,
  dataSet: _dataSet,
  style,
  onPress,
  ...rest
}: LinkProps) {
  const follow = useFollow({href, navigationAction, onBeforePress})
  const {state: pressed, onIn, onOut} = useInteractionState()
  return (
    <PressableWithHover
      accessibilityRole="link"
      accessibilityLabel={title}
      {...rest}
      style={[style, pressed && !noFeedback && {opacity: 0.7}]}
      onPressIn={onIn}
      onPressOut={onOut}
      onPress={event => {
        onPress?.(event)
        follow(event)
      }}
    />
  )
}
