import type {StyleProp, ViewStyle} from 'react-native'
import {Error as PageError} from '@/components/List/Error'
import {LoadError} from '@/components/List/LoadError'

interface Props {
  message: string
  onPressTryAgain?: () => void
  /** All else of the page is there. */
  isPart?: boolean
  style?: StyleProp<ViewStyle>
}

/** A failure as whoever failed has put it, in place of a list or of a part of it. */
export const ErrorMessage = ({message, onPressTryAgain, isPart = false, style}: Props) =>
  isPart ? (
    <LoadError variant="row" sentence={message} onRetry={onPressTryAgain} style={style} />
  ) : (
    <PageError message={message} onRetry={onPressTryAgain} />
  )
