import {Dimensions, type HostInstance} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {readingOf} from '@/components/kit/reading'
import {parseEmbed} from '@/lib/records/post'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useRTL} from '@/state/language/direction'
import {
  afterFlightLands,
  flyPhoto,
  isPhotoFlying,
  threadPhotoRect,
} from '@/state/posts/handoffs/photo-flight'
import {setPhotoOpen} from '@/state/posts/handoffs/photo-open'
import type {Tile} from '@/state/posts/handoffs/tiles'
import {aspectOf} from '../embeds/pictures/aspect'
import {authorLine} from './author-line'
import {THREAD_HEAD_ROW} from './layout'

const UNKNOWN = 4 / 3

interface Pressed {
  /** A view on the screen; of an event it is known by no more than this. */
  row?: object | number | null
  /** The first picture in it. */
  picture?: Tile
}

/**
 * Opens a thread out of the row that was pressed. Its first picture flies to its place in the thread, or,
 * where there is none, the row itself grows to a page. The post comes along whole, until the thread stands
 * under it. `open` runs at once where there is nothing to grow.
 */
export function useFlyIntoThread() {
  const {top} = useSafeAreaInsets()
  const timeAgo = useGetTimeAgo()
  const rtl = useRTL()

  return (post: PostView, {row, picture}: Pressed, open: (flown: boolean) => void) => {
    // A second tap on the way changes nothing.
    if (isPhotoFlying()) return
    const {uri, author, indexedAt, embed} = post
    const parsed = parseEmbed(embed)
    const tile = parsed.type === 'images' && picture?.view.current ? picture : undefined
    const aspect = (parsed.type === 'images' && aspectOf(parsed.view.images[0])) || UNKNOWN
    const view = (tile?.view.current ?? row) as HostInstance | null | undefined
    // The post of a longer thread has others above it: it stands elsewhere on its page.
    if ((post.record as Post).reply || !view?.measureInWindow) return open(false)
    view.measureInWindow((x, y, w, h) => {
      if (!(w > 0)) return open(false)
      const from = {x, y, width: w, height: h}
      const {width} = Dimensions.get('window')
      const handle = displayHandle(author.handle)
      const when = timeAgo(indexedAt, Date.now(), {format: readingOf(rtl).either('short', 'long')})
      const name = sanitizeDisplayName(author.displayName)
      if (tile) setPhotoOpen({postUri: uri, thumbUri: tile.thumbUri, from, aspect})
      afterFlightLands(() => open(true))
      flyPhoto({
        postUri: uri,
        thumbUri: tile?.thumbUri ?? '',
        from,
        to: tile
          ? threadPhotoRect({topInset: top, headRow: THREAD_HEAD_ROW, width, aspect})
          : {x: 0, y: top + THREAD_HEAD_ROW, width, height: 0},
        opening: true,
        awaitsPage: true,
        post,
        head: {
          avatar: author.avatar,
          name: name || handle,
          when: name ? authorLine(handle, when, rtl) : when,
          labeler: Boolean(author.associated?.labeler),
        },
      })
    })
  }
}
