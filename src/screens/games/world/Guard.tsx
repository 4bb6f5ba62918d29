import {Component, type ErrorInfo, type ReactNode} from 'react'
import {logger} from '@/logger'

interface Props {
  onFailed: () => void
  children: ReactNode
}

/** Says when what it holds can't be loaded or drawn, and shows nothing then. Only a class can. */
export class Guard extends Component<Props> {
  override state = {hasFailed: false}

  static getDerivedStateFromError = () => ({hasFailed: true})

  override componentDidCatch(error: unknown, {componentStack}: ErrorInfo) {
    logger.error(error instanceof Error ? error : String(error), {componentStack})
    this.props.onFailed()
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children
  }
}
