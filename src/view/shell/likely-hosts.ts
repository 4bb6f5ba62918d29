import {useLightbox} from '@/components/media/lightbox'
import {usePhotoFlight} from '@/state/handoffs/photo-flight'
import {useSpineComments} from '@/state/shell/spine/island-bus'
import {onDemand} from './on-demand'

/** The code of these is there before they are wanted: `likely-next.ts` loads it while the app is idle. */
export const LIKELY_HOSTS = {
  flight: onDemand(
    () => usePhotoFlight() !== null,
    () => import('@/components/photo-flight/PhotoFlightLayer'),
    'PhotoFlightLayer',
  ),
  postIslands: onDemand(
    () => useSpineComments()?.kind !== undefined,
    () => import('./islands/post/PostIslands'),
    'PostIslands',
  ),
  comments: onDemand(
    () => useSpineComments() !== null,
    () => import('./islands/post/CommentsIsland'),
    'CommentsIsland',
  ),
  lightbox: onDemand(
    () => useLightbox().activeLightbox !== null,
    () => import('@/components/Lightbox/Lightbox'),
    'Lightbox',
  ),
}
