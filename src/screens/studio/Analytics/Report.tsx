import type {ReactNode} from 'react'
import type {ViewStyle} from 'react-native'
import Animated, {useAnimatedStyle, withTiming} from 'react-native-reanimated'
import {LoadError} from '@/components/List/LoadError'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {useFigureQueries} from '@/state/studio/useFigureQueries'

interface Asked<Data> {
  data?: Data
  isError: boolean
  isFetching: boolean
  isPlaceholderData: boolean
}

interface Props<Data> {
  query: Asked<Data>
  title?: string
  loading: ReactNode
  /** What could not be loaded. */
  failed: string
  children: (data: Data) => ReactNode
}

/** A section of figures, with what stands in its place while they are loading or can't be had. */
export function Report<Data>({query, title, loading, failed, children}: Props<Data>) {
  const {data, isError, isFetching, isPlaceholderData} = query
  const {tryAgain} = useFigureQueries()
  if (data !== undefined) {
    const figures = children(data)
    return figures ? <Faint isOn={isPlaceholderData}>{figures}</Faint> : null
  }
  return (
    <Surface title={title}>
      {isError && !isFetching ? (
        <LoadError variant="row" sentence={failed} onRetry={() => void tryAgain()} />
      ) : (
        loading
      )}
    </Surface>
  )
}

interface FaintProps {
  isOn: boolean
  style?: ViewStyle
  children: ReactNode
}

/** Figures of another period, until the new ones are there. */
export function Faint({isOn, style = a.gap_xl, children}: FaintProps) {
  const faint = useAnimatedStyle(
    () => ({opacity: withTiming(isOn ? 0.45 : 1, {duration: 150})}),
    [isOn],
  )
  return (
    <Animated.View aria-busy={isOn} style={[style, faint]}>
      {children}
    </Animated.View>
  )
}
