/*
 * Returns a function that puts camera shots into the active post. It reads the written post when
 * it is called, not when the hook renders, so it works on the post as it is by then. A film goes
 * through `addFilm`, pictures go in as one action, and a mix that the post cannot hold ends in a
 * warning.
 */
import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {MAX_IMAGES} from '@/lib/posts/limits'
import {changePost} from '@/state/composer/films'
import {createInitialImages} from '@/state/composer/gallery'
import {activePost} from '@/state/composer/readiness'
import type {ReplyMedia} from '@/state/composer/reply-media'
import {placesLeft} from '@/state/composer/state'
import {getWritten} from '@/state/composer/written'
import {useAddFilm} from '../useAddFilm'

/** Gives the function that puts what the camera took into the post that is being written. */
export function useAddShots(at: string) {
  const {t} = useLingui()
  const addFilm = useAddFilm(at)
  return (shots: readonly ReplyMedia[]) => {
    const written = getWritten(at)
    if (!written || !shots.length) return
    const post = activePost(written.state)
    const {media} = post.embed
    // One film among the shots decides the case, and only that film is then added.
    const film = shots.find(({type}) => type === 'video')
    // A film needs a post without media, while pictures may also join pictures. So a film for a
    // post with one picture is refused, as is a picture for a post with a gif.
    if (film ? media : media && media.type !== 'images') {
      Toast.show(t`A post takes either pictures or one video`, {type: 'warning'})
    } else if (film) {
      const {uri, width, height} = film
      void addFilm(post.id, {uri, width, height})
    } else {
      // This only warns; the action below still carries all the shots.
      if (shots.length > placesLeft(post)) {
        Toast.show(t`A post takes up to ${MAX_IMAGES} pictures`, {type: 'warning'})
      }
      const images = createInitialImages(shots)
      changePost({at, postId: post.id}, {type: 'embed_add_images', images})
    }
  }
}
