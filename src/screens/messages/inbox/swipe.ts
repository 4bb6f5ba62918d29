/** The rules of a row that is dragged sideways. Offsets grow to the right. */

export type Slot = 'leftFirst' | 'leftSecond' | 'rightFirst' | 'rightSecond'

export type Distances = {[Name in Slot]?: number}

interface Colors {
  firstColor?: string
  secondColor?: string
  firstThreshold?: number
  secondThreshold?: number
  side: 'left' | 'right'
}

export interface Ranges {
  inputRange: number[]
  outputRange: string[]
}

/** The colour behind the row at each offset of one side. */
export function createInterpolation({
  firstColor = 'transparent',
  secondColor,
  firstThreshold,
  secondThreshold,
  side,
}: Colors): Ranges {
  if (!secondThreshold !== !secondColor) {
    throw new Error('You must provide a second color if you provide a second threshold')
  }
  if (!firstThreshold) return {inputRange: [0], outputRange: ['transparent']}
  const isLeft = side === 'left'
  const first = isLeft ? -firstThreshold : firstThreshold
  const inputRange = [0, first]
  const outputRange = ['transparent', firstColor]
  if (secondThreshold && secondColor) {
    // To the left the first colour holds for a while before it turns into the second.
    inputRange.push(isLeft ? first - 40 : first, isLeft ? -secondThreshold : secondThreshold)
    outputRange.push(firstColor, secondColor)
  }
  return isLeft
    ? {inputRange: inputRange.reverse(), outputRange: outputRange.reverse()}
    : {inputRange, outputRange}
}

/** Whose icon shows at an offset. */
export function activeSlot(offset: number, {leftSecond, rightSecond}: Distances): Slot | null {
  'worklet'
  if (offset === 0) return null
  if (offset < 0) {
    return leftSecond !== undefined && offset <= -leftSecond ? 'leftSecond' : 'leftFirst'
  }
  return rightSecond !== undefined && offset > rightSecond ? 'rightSecond' : 'rightFirst'
}

export interface Armed {
  first: boolean
  second: boolean
}

/** What a drag to an offset arms, and whether the icon pops and the finger feels it. */
export function arm(
  offset: number,
  {leftFirst, leftSecond, rightFirst, rightSecond}: Distances,
  {first, second}: Armed,
): Armed & {pops: boolean; taps: boolean} {
  'worklet'
  const [near, far] = offset < 0 ? [leftFirst, leftSecond] : [rightFirst, rightSecond]
  const way = Math.abs(offset)
  const isFar = far !== undefined && way >= far
  // The first threshold keeps its state for as long as the second is armed.
  const isNear = isFar ? first : near !== undefined && way >= near
  const taps = (isFar && !second) || (!isFar && isNear && !first)
  return {first: isNear, second: isFar, taps, pops: taps || (second && !isFar)}
}

/** What a release runs. */
export function released(offset: number, {first, second}: Armed): Slot | null {
  'worklet'
  if (!offset || (!first && !second)) return null
  if (offset < 0) return second ? 'leftSecond' : 'leftFirst'
  return second ? 'rightSecond' : 'rightFirst'
}
