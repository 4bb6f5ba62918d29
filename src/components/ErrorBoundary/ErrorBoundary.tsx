import {useLingui} from '@lingui/react/macro'
import {Component, type ErrorInfo, type ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {CenteredView} from '@/components/List/views'
import {atoms as a} from '@/components/theme'
import {logger} from '@/logger'
import {errorDetails} from './details'
import {ErrorScreen} from './ErrorScreen'

interface Props {
  children?: ReactNode
  /** Draws what stands in for the part that failed. */
  renderError?: (error: unknown) => ReactNode
  style?: StyleProp<ViewStyle>
}

interface State {
  /**
   * Kept apart from `error`, because even undefined can be thrown. Nothing here sets it back, so
   * the children return only with a new mount.
   */
  hasError: boolean
  error: unknown
  componentStack?: string | null
}

/** Keeps an error in drawing one part of a screen from taking the rest down. React catches these in classes only. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = {hasError: false, error: undefined}

  static getDerivedStateFromError(error: unknown): Partial<State> {
    return {hasError: true, error}
  }

  override componentDidCatch(error: Error, errorInfo: ErrorInfo) {
    // The component stack is first known here, so this further render adds the view names to the
    // details.
    this.setState({componentStack: errorInfo.componentStack})
    // An error thrown by the logger would pass to the next boundary above and take down more than
    // this part.
    try {
      logger.error(error, {errorInfo})
    } catch {}
  }

  override render() {
    const {children, renderError, style} = this.props
    const {hasError, error, componentStack} = this.state
    if (!hasError) return children
    if (renderError) return renderError(error)
    return <Fallback style={style} details={errorDetails(error, componentStack)} />
  }
}

function Fallback({style, details}: {style: Props['style']; details: string}) {
  const {t} = useLingui()
  return (
    <CenteredView style={[a.h_full, a.flex_1, style]}>
      <ErrorScreen
        title={t`Something went wrong here`}
        message={t`This part of the app had a problem. Leave it and open it again; if it happens again, please send us the lines below.`}
        details={details}
      />
    </CenteredView>
  )
}
