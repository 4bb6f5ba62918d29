import {useLingui} from '@lingui/react/macro'
import type {StyleProp, ViewStyle} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {Empty} from '@/components/notes/Empty'

/** A failure in the flow of a screen, with a way to try again. */
export function ErrorMessage({
  message,
  onPressTryAgain,
  style,
}: {
  message: string
  onPressTryAgain?: () => void
  style?: StyleProp<ViewStyle>
}) {
  const {t} = useLingui()
  return (
    <Empty
      icon={Warning}
      sentence={message}
      action={onPressTryAgain && {label: t`Try again`, onPress: onPressTryAgain}}
      style={style}
    />
  )
}
