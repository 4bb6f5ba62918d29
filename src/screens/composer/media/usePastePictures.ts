/*
 * Returns an async function that loads pasted pictures and adds them to the post at `place`.
 * Loading takes time, so the post is looked up afterwards, by its id, and the pictures are dropped
 * if it has gone meanwhile. If something throws on the way, it is logged and told in a toast.
 */
import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {MAX_IMAGES} from '@/lib/posts/limits'
import {logger} from '@/logger'
import {picking} from '@/platform/picking'
import {changePost, type Place} from '@/state/composer/films'
import {pasteImage} from '@/state/composer/gallery'
import {placesLeft} from '@/state/composer/state'
import {getWritten} from '@/state/composer/written'

/** Gives the function that puts pasted pictures into a post, and says so where they don't fit. */
export function usePastePictures(place: Place) {
  const {t} = useLingui()
  return async (paths: readonly string[]) => {
    try {
      // Keeps the order of `paths`. A single failure rejects the whole, so then none of the
      // pictures is added.
      const images = await picking(Promise.all(paths.map(pasteImage)))
      const posts = getWritten(place.at)?.state.thread.posts
      const post = posts?.find(({id}) => id === place.postId)
      if (!post) return
      if (images.length > placesLeft(post)) {
        const {media} = post.embed
        // Tells the two reasons for lacking room apart: with no media or with pictures it is the
        // number, with a video or gif it is the kind.
        const takesPictures = !media || media.type === 'images'
        Toast.show(
          takesPictures
            ? t`A post takes up to ${MAX_IMAGES} pictures`
            : t`A post takes either pictures or one video`,
          {type: 'warning'},
        )
      }
      changePost(place, {type: 'embed_add_images', images})
    } catch (error) {
      logger.error('composer: pasted pictures could not be read', {safeMessage: error})
      Toast.show(t`The pictures could not be opened`, {type: 'error'})
    }
  }
}
