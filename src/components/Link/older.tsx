/** Links by `href`, without a look of their own. `Link.tsx` has the design system's. */
import type {ComponentProps, ReactNode} from 'react'
import type {GestureResponderEvent, StyleProp, ViewStyle} from 'react-native'
import {Text, type Props as TextProps} from '@/components/legacy-theme/Text'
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

interface TextLinkProps
  extends LinkOnly,
    Omit<TextProps, 'children' | 'title' | 'onPress' | 'dataSet'> {
  text: string
  onPress?: (event: GestureResponderEvent) => void
  /** Of use where the words could name another site than the link. */
  disableMismatchWarning?: boolean
}

/** Words that are a link. */
export function TextLink({
  testID,
  href,
  title,
  text,
  navigationAction,
  onBeforePress,
  onPress,
  asAnchor: _asAnchor,
  anchorNoUnderline: _anchorNoUnderline,
  dataSet: _dataSet,
  disableMismatchWarning: _disableMismatchWarning,
  ...rest
}: TextLinkProps) {
  return (
    <Link
      testID={testID}
      href={href}
      title={title ?? text}
      navigationAction={navigationAction}
      onBeforePress={onBeforePress}
      onPress={onPress}
    >
      <Text {...rest}>{text}</Text>
    </Link>
  )
}

/** For web pages, where these words are a link. On a phone the row around them is. */
export const TextLinkOnWebOnly = ({
  text,
  href: _href,
  navigationAction: _navigationAction,
  disableMismatchWarning: _disableMismatchWarning,
  onBeforePress: _onBeforePress,
  ...rest
}: Omit<TextLinkProps, 'onPress' | 'asAnchor' | 'anchorNoUnderline'>) => (
  <Text {...rest}>{text}</Text>
)

/** For web pages, where a mouse has a middle button. */
export const WebAuxClickWrapper = ({children}: {children?: ReactNode}) => children
