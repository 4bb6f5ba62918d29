import {interpolateColor} from 'react-native-reanimated'

/** How close Home's pager is to the Watch page: 1 at rest on it, 0 a page away. */
export function watchWeight(progress: number, watchPageIndex: number): number {
  'worklet'
  return Math.max(0, 1 - Math.abs(progress - watchPageIndex))
}

/** The chrome around Home turns black as the Watch page comes near. */
export function towardsWatch(color: string, weight: number): string {
  'worklet'
  return interpolateColor(weight, [0, 1], [color, '#000000'], 'RGB', {gamma: 1})
}
