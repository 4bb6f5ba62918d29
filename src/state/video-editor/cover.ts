import {registerAccountReset} from '@/base/account-scope'

/** The picture that stands for a video. */
export interface VideoCover {
  /** A file of this phone. */
  uri: string
  /** Where in the video it is. */
  timeMs: number
}

interface Wanted {
  videoUri: string
  onChosen: (cover: VideoCover) => void
  /** What its button does, where that is more than to choose. */
  label?: string
}

let wanted: Wanted | undefined

/** Says what the page "VideoCover" is for, right before it opens. */
export function prepareCover(videoUri: string, onChosen: Wanted['onChosen'], label?: string) {
  wanted = {videoUri, onChosen, label}
}

export const getWantedCover = () => wanted

registerAccountReset('video cover', () => {
  wanted = undefined
})
