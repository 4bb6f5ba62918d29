import {between} from '@/base/between'
import type {StripSheetShape} from '@/components/spine/strip-sheet'

/** The sheet on its way from the bar (0) to its whole height (1). */
export function frameAt(shape: StripSheetShape, progress: number) {
  'worklet'
  const side = between(shape.startSide, shape.endSide, progress)
  const radius = between(shape.startRadius, shape.endRadius, progress)
  return {
    height: between(shape.startHeight, shape.islandHeight, progress),
    left: side,
    right: side,
    bottom: between(shape.startBottom, shape.barBottom, progress),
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
