import {Component, Fragment, type ReactNode} from 'react'
import {type CatchState, freshStart} from './catch-state'
import {reportSheetFailure} from './report'
import {SheetFailed} from './SheetFailed'

interface Props {
  open: boolean
  resetKey?: unknown
  onClose: () => void
  children?: ReactNode
}

/** Keeps a page that throws inside its card. Only a class can catch what is thrown in render. */
export class SheetCatch extends Component<Props, CatchState> {
  override state: CatchState = {
    failed: false,
    tries: 0,
    key: this.props.resetKey,
    open: this.props.open,
  }

  static getDerivedStateFromProps = freshStart

  static getDerivedStateFromError = () => ({failed: true})

  override componentDidCatch(error: unknown, {componentStack}: {componentStack?: string | null}) {
    try {
      reportSheetFailure(error, componentStack ?? undefined)
    } catch {
      // A report that fails must not take the sheet with it.
    }
  }

  retry = () => this.setState(({tries}) => ({failed: false, tries: tries + 1}))

  override render() {
    const {failed, tries} = this.state
    if (failed) return <SheetFailed onRetry={this.retry} onClose={this.props.onClose} />
    return <Fragment key={tries}>{this.props.children}</Fragment>
  }
}
