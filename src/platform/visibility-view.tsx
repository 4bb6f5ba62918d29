import {useEffect, useRef} from 'react'
import {Dimensions, type HostInstance, View, type ViewProps} from 'react-native'

export interface VisibilityViewProps extends ViewProps {
  /** Called when the view comes into the window, and when it leaves it. */
  onChangeVisibility: (visible: boolean) => void
}

const LOOK_EVERY = 500

export function VisibilityView({onChangeVisibility, ...props}: VisibilityViewProps) {
  const ref = useRef<HostInstance>(null)
  useEffect(() => {
    let visible = false
    const look = () =>
      ref.current?.measureInWindow((_x, y, _width, height) => {
        const now = height > 0 && y < Dimensions.get('window').height && y + height > 0
        if (now === visible) return
        visible = now
        onChangeVisibility(now)
      })
    const timer = setInterval(look, LOOK_EVERY)
    return () => clearInterval(timer)
  }, [onChangeVisibility])
  return <View ref={ref} collapsable={false} {...props} />
}
