import {Trans} from '@lingui/react/macro'
import {Component, type ReactNode} from 'react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {logger} from '@/logger'

interface Props {
  /** Another item in the same row is drawn afresh. */
  item: unknown
  children: ReactNode
}

interface State {
  item: unknown
  hasFailed: boolean
}

/** What one row can't draw costs that row, and not the list. */
export class RowBoundary extends Component<Props, State> {
  override state: State = {item: this.props.item, hasFailed: false}

  static getDerivedStateFromProps = ({item}: Props, state: State) =>
    item === state.item ? null : {item, hasFailed: false}

  static getDerivedStateFromError = () => ({hasFailed: true})

  override componentDidCatch(error: unknown) {
    logger.error('list: a row can not be drawn', {safeMessage: String(error)})
  }

  override render = () => (this.state.hasFailed ? <Failed /> : this.props.children)
}

function Failed() {
  const t = useTheme()
  return (
    <View style={[a.px_lg, a.py_md]}>
      <Text style={[a.text_sm, t.atoms.text_contrast_medium]}>
        <Trans>This can’t be shown.</Trans>
      </Text>
    </View>
  )
}
