import {IS_MIRVAK_V1} from '@/env/scope'
import {StoresPicker} from './StoresPicker'
import {SpineShutterHost} from './shutter/SpineShutterHost'
import {VideoStripBar} from './video/VideoStripBar'

/** What stands for the bar at times, or opens from it. */
export const SpineHosts = () =>
  IS_MIRVAK_V1 && (
    <>
      <VideoStripBar />
      <SpineShutterHost />
      <StoresPicker />
    </>
  )
