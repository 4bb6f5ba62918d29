import {createContext, type ReactNode, useContext} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {type BubbleCorners, bubbleCorners} from './look'

const Run = createContext({joinsAbove: false})
Run.displayName = 'BubbleRunContext'

/** Whether the bubbles in it go on from the one above. */
export function BubbleRunProvider(props: {joinsAbove: boolean; children: ReactNode}) {
  return <Run value={props}>{props.children}</Run>
}

interface Props {
  onPhysicalRight: boolean
  /** The last of its run. */
  needsTail: boolean
  /** In place of what the run says. */
  joinsAbove?: boolean
  style?: StyleProp<ViewStyle>
  children: (corners: BubbleCorners) => ReactNode
}

/** Gives a bubble the corners of its place in a run. */
export function BubbleShell({onPhysicalRight, needsTail, joinsAbove, style, children}: Props) {
  const run = useContext(Run)
  const corners = bubbleCorners({
    onPhysicalRight,
    joinsAbove: joinsAbove ?? run.joinsAbove,
    joinsBelow: !needsTail,
  })
  return <View style={[{position: 'relative'}, style]}>{children(corners)}</View>
}
