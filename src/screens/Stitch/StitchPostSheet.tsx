import type {RouteParams} from '@/state/shell/routes/table'

export interface StitchPostSheetProps {
  open: boolean
  /** One's own half, a file of this phone. */
  clip: {uri: string; seconds?: number}
  /** What the camera was opened with. */
  source: NonNullable<RouteParams['StoryCamera']>
  onClose: () => void
  /** The job has begun: the camera and the page under it go. */
  onPosted: () => void
}

export function StitchPostSheet(_: StitchPostSheetProps) {
  return null
}
