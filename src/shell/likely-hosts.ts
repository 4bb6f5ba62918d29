import {closeSpineInbox, useSpineInboxOpen} from '@/state/messages/inbox-island/inbox'
import {callOffFlight, usePhotoFlight} from '@/state/posts/handoffs/photo-flight'
import {
  closeSpineComments,
  type PostIslandSummons,
  useSpineComments,
} from '@/state/posts/island-bus'
import {useLightbox, useLightboxControls} from '@/state/shell/lightbox'
import {roomViewGone, useRoomView} from '@/state/stays/room-view'
import {closeVideoLightbox, useVideoLightbox} from '@/state/videos/lightbox'
import {onDemand} from './on-demand'

const useSummons = (...kinds: PostIslandSummons['kind'][]) => {
  const summons = useSpineComments()
  return summons !== null && kinds.includes(summons.kind) && closeSpineComments
}

const useOpenLightbox = () => {
  const {closeLightbox} = useLightboxControls()
  return useLightbox().activeLightbox !== null && closeLightbox
}

/** The code of these is there before they are wanted: `likely-next.ts` loads it while the app is idle. */
export const LIKELY_HOSTS = {
  flight: onDemand(
    () => usePhotoFlight() !== null && callOffFlight,
    () => import('@/components/posts/photo-flight/PhotoFlightLayer'),
    'PhotoFlightLayer',
  ),
  postIslands: onDemand(
    () => useSummons('post-menu', 'share'),
    () => import('./posts/islands/PostIslands'),
    'PostIslands',
  ),
  comments: onDemand(
    () => useSummons(undefined),
    () => import('./posts/islands/CommentsIsland'),
    'CommentsIsland',
  ),
  inbox: onDemand(
    () => useSpineInboxOpen() && closeSpineInbox,
    () => import('./messages/inbox/SpineInboxIsland'),
    'SpineInboxIsland',
  ),
  videoLightbox: onDemand(
    () => useVideoLightbox().activeVideoLightbox !== null && closeVideoLightbox,
    () => import('@/screens/videos/VideoFeed/VideoLightbox'),
    'VideoLightbox',
  ),
  room: onDemand(
    () => useRoomView() !== null && roomViewGone,
    () => import('./stays/RoomViewHost'),
    'RoomViewHost',
  ),
  lightbox: onDemand(
    useOpenLightbox,
    () => import('@/components/posts/Lightbox/Lightbox'),
    'Lightbox',
  ),
}
