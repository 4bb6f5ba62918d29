import type {StripSheetShape} from '@/components/spine/strip-sheet'

const mix = (from: number, to: number, progress: number) => {
  'worklet'
  return from + (to - from) * progress
}

/** The sheet on its way from the bar (0) to its whole height (1). */
export function frameAt(shape: StripSheetShape, progress: number) {
  'worklet'
  const side = mix(shape.startSide, shape.endSide, progress)
  const radius = mix(shape.startRadius, shape.endRadius, progress)
  return {
    height: mix(shape.startHeight, shape.islandHeight, progress),
    left: side,
    right: side,
    bottom: mix(shape.startBottom, shape.barBottom, progress),
    borderTopLeftRadius: radius,
    borderTopRightRadius: radius,
  }
}

const FAR = 90
const FAST = 900

/** Whether a sheet that is let go leaves: it was drawn down far, or fast. */
export function isDrawnAway({translationY, velocityY}: {translationY: number; velocityY: number}) {
  'worklet'
  return translationY > FAR || velocityY > FAST
}
