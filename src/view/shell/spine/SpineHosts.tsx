import {IS_MIRVAK_V1} from '@/env/scope'
import {SpineShutterHost} from './SpineShutterHost'
import {StoresPicker} from './StoresPicker'
import {VideoStripBar} from './VideoStripBar'

/** What stands for the bar at times, or opens from it. */
export const SpineHosts = () =>
  IS_MIRVAK_V1 && (
    <>
      <VideoStripBar />
      <SpineShutterHost />
      <StoresPicker />
    </>
  )
