import {useQueryClient} from '@tanstack/react-query'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {nameOf} from '@/components/network/post/open-post'
import {unstableCacheProfileView} from '@/state/queries/profile/unstable'
import {clipPush} from '@/state/shell/video-strip/clip-navigation'
import {parkVideoLightbox} from '@/state/video-feed/lightbox'

/** Opens the profile of a clip's author. The clip goes on when one comes back. */
export function useOpenClipProfile() {
  const queryClient = useQueryClient()
  return (author: ProfileViewBasic) => {
    unstableCacheProfileView(queryClient, author)
    parkVideoLightbox()
    clipPush('Profile', {name: nameOf(author)})
  }
}
