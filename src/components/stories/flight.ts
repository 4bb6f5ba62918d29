import {registerAccountReset} from '@/base/account-scope'
import {knownAspect} from '@/lib/media/aspects'
import type {WindowRect} from '@/lib/media/window-rect'
import {
  afterFlightLands,
  flyPhoto,
  photoFlightPageReady,
  type ViewHandle,
} from '@/state/posts/handoffs/photo-flight'

interface Screen {
  width: number
  height: number
}

/** The faces on screen, by account. */
const faces = new Map<string, ViewHandle>()
/** Where the latest flight began: there it ends, should the face be gone. */
let lastFrom: WindowRect | undefined

registerAccountReset('story flight', () => {
  lastFrom = undefined
})

const LANDING = 64

/** A newer face of the same account stays when an older one goes. */
export function registerStoryFace(did: string, view: ViewHandle) {
  faces.set(did, view)
  return () => {
    if (faces.get(did) === view) faces.delete(did)
  }
}

/** Where the viewer shows a picture: whole, in the middle. One whose shape isn't known fills the screen. */
export function storyPictureRect({width, height}: Screen, aspect: number | undefined): WindowRect {
  if (!aspect) return {x: 0, y: 0, width, height}
  const wide = Math.min(width, height * aspect)
  const tall = wide / aspect
  return {x: (width - wide) / 2, y: (height - tall) / 2, width: wide, height: tall}
}

interface Opening {
  did: string
  node: ViewHandle
  picture: string | undefined
  screen: Screen
  /** Opens the viewer. */
  go: () => void
}

/** Grows a face into the viewer. It tells whether there is anything to grow. */
export function openStoryWithFlight({did, node, picture, screen, go}: Opening): boolean {
  const view = node.current
  if (!view || !picture) return false
  view.measureInWindow((x, y, width, height) => {
    if (!(width > 0)) return go()
    lastFrom = {x, y, width, height}
    flyPhoto({
      postUri: `story:${did}`,
      thumbUri: picture,
      from: lastFrom,
      to: storyPictureRect(screen, knownAspect(picture)),
      opening: true,
      awaitsPage: true,
      waitsMs: 1500,
      groundColor: '#000',
      radius: {from: width / 2, to: 0},
    })
    afterFlightLands(go)
  })
  return true
}

export const storyViewerReady = () => photoFlightPageReady()

interface Closing {
  did: string
  picture: string | undefined
  screen: Screen
  /** Where the picture is now, should a finger have moved it. */
  from?: WindowRect
}

/** Shrinks the picture on show into its author's face. */
export function closeStoryWithFlight({did, picture, screen, from}: Closing) {
  const to = lastFrom ?? {
    x: (screen.width - LANDING) / 2,
    y: (screen.height - LANDING) / 2,
    width: LANDING,
    height: LANDING,
  }
  flyPhoto({
    postUri: `story:${did}`,
    thumbUri: picture ?? '',
    from: from ?? storyPictureRect(screen, knownAspect(picture)),
    to,
    toRef: faces.get(did),
    radius: {from: 0, to: to.width / 2},
  })
}
