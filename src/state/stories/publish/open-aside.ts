import {openHomeCamera} from '@/state/home/camera'
import {afterRoute} from '@/state/shell/navigation/after-route'
import {navigate} from '@/state/shell/navigation/ref'
import type {RouteParams} from '@/state/shell/routes/table'
import {type ShotAside, shotAside} from './aside'

export type CameraParams = NonNullable<RouteParams['StoryCamera']>

let stopWaiting = () => {}

/** Keeps the shot while a page is open over the camera, or in the place of the one that lies over Home. */
function keep(held: ShotAside, page: 'VideoEditor' | 'CloseFriends', isOverHome: boolean) {
  stopWaiting()
  shotAside.set(held)
  stopWaiting = afterRoute(page, () => {
    // What went out from the editor is not here any more.
    if (!shotAside.get()) return
    if (isOverHome) openHomeCamera()
    else shotAside.set(null)
  })
}

export function openLists(held: ShotAside, isOverHome: boolean) {
  keep(held, 'CloseFriends', isOverHome)
  navigate('CloseFriends')
}

export function openInEditor(held: ShotAside, isOverHome: boolean, params: CameraParams) {
  const isStitch = !!params.stitchSourcePostUri
  const {uri, seconds = 0} = held.shot
  const {
    stitchSourceVideoUrl,
    stitchStartMs,
    stitchEndMs,
    stitchAuthorDid,
    stitchAuthorHandle,
    stitchMuteSource,
  } = params
  keep(held, 'VideoEditor', isOverHome)
  navigate('VideoEditor', {
    sourceVideoUrl: uri,
    sourceDurationMs: seconds > 0 ? seconds * 1000 : undefined,
    mode: isStitch ? 'stitch' : held.mode === 'story' ? 'story' : 'post',
    ...(isStitch && {
      stitchSourceVideoUrl,
      stitchStartMs,
      stitchEndMs,
      stitchAuthorDid,
      stitchAuthorHandle,
      stitchMuteSource,
    }),
  })
}
