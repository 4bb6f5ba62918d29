/*
 * Tells whenever a view comes into the browser's viewport or leaves it.
 */
import {useEffect, useRef} from 'react'
import {type HostInstance, View} from 'react-native'
import type {VisibilityViewProps} from './visibility-view'

export function VisibilityView({onChangeVisibility, ...props}: VisibilityViewProps) {
  const ref = useRef<HostInstance>(null)
  useEffect(() => {
    // An observer reports once at the start, even for a view out of sight; beginning with false
    // keeps that quiet. A new callback starts afresh, so a visible view is told again.
    let visible = false
    const observer = new IntersectionObserver(([entry]) => {
      if (!entry || entry.isIntersecting === visible) return
      visible = entry.isIntersecting
      onChangeVisibility(visible)
    })
    observer.observe(ref.current as unknown as Element)
    return () => observer.disconnect()
  }, [onChangeVisibility])
  return <View ref={ref} {...props} />
}
