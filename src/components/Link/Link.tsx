import type {ComponentProps} from 'react'
import type {GestureResponderEvent} from 'react-native'
import {Button, type ButtonProps} from '@/components/Button/Button'
import {Text, type Props as TextProps} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type Destination, useLink} from './useLink'

export type LinkProps = Omit<ButtonProps, 'onPress' | 'onLongPress'> &
  Destination & {
    /** Marks what a web page would download; on a phone such a link does nothing. */
    download?: string
  }

/** Leads to another screen or out of the app. Drawn as a button, plain unless it is given a look. */
export function Link({
  to,
  action,
  onPress,
  onLongPress,
  download,
  shouldProxy,
  overridePresentation,
  disableMismatchWarning,
  style,
  children,
  ...rest
}: LinkProps) {
  const link = useLink({
    to,
    displayText: typeof children === 'string' ? children : '',
    action,
    onPress,
    onLongPress,
    shouldProxy,
    overridePresentation,
    disableMismatchWarning,
  })
  return (
    <Button
      {...rest}
      role="link"
      accessibilityRole="link"
      style={[a.justify_start, style]}
      onPress={download === undefined ? link.onPress : undefined}
      onLongPress={link.onLongPress}
    >
      {children}
    </Button>
  )
}

type InlineLinkProps = Omit<TextProps, 'onPress' | 'onLongPress'> &
  Destination & {
    /** The accessible name. */
    label: string
    dataSet?: Record<string, string | number>
  }

/** A link that is a run of words inside a text. */
export function InlineLinkText({
  to,
  label,
  action,
  onPress,
  onLongPress,
  shouldProxy,
  overridePresentation,
  disableMismatchWarning,
  dataSet: _dataSet,
  style,
  children,
  ...rest
}: InlineLinkProps) {
  const {palette} = useTheme()
  const link = useLink({
    to,
    displayText: typeof children === 'string' ? children : '',
    action,
    onPress,
    onLongPress,
    shouldProxy,
    overridePresentation,
    disableMismatchWarning,
  })
  return (
    <Text
      {...rest}
      accessibilityRole="link"
      accessibilityLabel={label}
      style={[{color: palette.primary_600}, style]}
      onPress={link.onPress}
      onLongPress={link.onLongPress}
    >
      {children}
    </Text>
  )
}

/** The link of a notice or a dialog: its words name a page, not a site. */
export const SimpleInlineLinkText = (
  props: Pick<ComponentProps<typeof InlineLinkText>, 'to' | 'label' | 'children'>,
) => <InlineLinkText {...props} disableMismatchWarning />

/**
 * On a phone, plain words: what is around them is what is pressed. For rows that are links themselves; the
 * app's rows keep such words as plain text.
 */
export const WebOnlyInlineLinkText = ({
  to: _to,
  label: _label,
  onPress: _onPress,
  ...rest
}: InlineLinkProps) => <Text {...rest} />

/** Makes an inline link that leads nowhere and runs a handler. */
export const createStaticClick = (handler: (event: GestureResponderEvent) => void) => ({
  to: '#',
  onPress(event: GestureResponderEvent) {
    event.preventDefault()
    handler(event)
  },
})
