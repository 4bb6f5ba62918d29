import {useQueryClient} from '@tanstack/react-query'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {nameOf} from '@/components/posts/open-post'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'
import {openClipProfile} from '@/state/videos/clip-profile'
import {parkVideoLightbox} from '@/state/videos/lightbox'
import {clipPush} from '@/state/videos/video-strip/clip-navigation'

/** Opens the profile of a clip's author. The clip goes on when one comes back. */
export function useOpenClipProfile() {
  const queryClient = useQueryClient()
  return (author: ProfileViewBasic) => {
    unstableCacheProfileView(queryClient, author)
    if (openClipProfile(author)) return
    parkVideoLightbox()
    clipPush('Profile', {name: nameOf(author)})
  }
}
