import {useWindowDimensions} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {aspectOf} from '@/components/post/embeds/aspect'
import {parseEmbed} from '@/lib/records/post'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {
  afterFlightLands,
  flyPhoto,
  isPhotoFlying,
  threadPhotoRect,
} from '@/state/handoffs/photo-flight'
import {setPhotoOpen} from '@/state/handoffs/photo-open'
import {type Tile, tileOf} from '@/state/handoffs/tiles'
import {useRTL} from '@/state/language/direction'
import {THREAD_HEAD_ROW} from './layout'

const UNKNOWN = 4 / 3

/**
 * Opens a post's thread out of the picture that its row shows: the picture flies to its place in the
 * thread, which opens under it. `open` runs at once where there is no such picture.
 */
export function useFlyIntoThread() {
  const {width} = useWindowDimensions()
  const {top} = useSafeAreaInsets()
  const timeAgo = useGetTimeAgo()
  const format = useRTL() ? 'long' : 'short'

  return (post: PostView, open: (flown: boolean) => void) => {
    // A second tap on the way changes nothing.
    if (isPhotoFlying()) return
    const tile = pictureOf(post)
    const view = tile?.view.current
    if (!tile || !view) return open(false)
    view.measureInWindow((x, y, w, h) => {
      if (!(w > 0)) return open(false)
      const {uri, author, record, indexedAt} = post
      const {thumbUri} = tile
      const from = {x, y, width: w, height: h}
      const handle = displayHandle(author.handle)
      const when = timeAgo(indexedAt, Date.now(), {format})
      const name = sanitizeDisplayName(author.displayName)
      setPhotoOpen({postUri: uri, thumbUri, from, aspect: tile.aspect})
      afterFlightLands(() => open(true))
      flyPhoto({
        postUri: uri,
        thumbUri,
        from,
        to: threadPhotoRect({topInset: top, headRow: THREAD_HEAD_ROW, width, aspect: tile.aspect}),
        opening: true,
        awaitsPage: true,
        caption: (record as Post).text,
        head: {
          avatar: author.avatar,
          name: name || handle,
          when: name ? `${handle} · ${when}` : when,
          labeler: Boolean(author.associated?.labeler),
        },
      })
    })
  }
}

/** Only a post that begins its thread has its pictures at the thread's top. */
function pictureOf({uri, record, embed}: PostView): (Tile & {aspect: number}) | undefined {
  const parsed = parseEmbed(embed)
  const tile = tileOf(uri)
  if (!tile || (record as Post).reply || parsed.type !== 'images') return
  return {...tile, aspect: aspectOf(parsed.view.images[0]) ?? UNKNOWN}
}
