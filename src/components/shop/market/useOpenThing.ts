import {useQueryClient} from '@tanstack/react-query'
import {Dimensions} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {useStable} from '@/base/useStable'
import {fromStart} from '@/components/kit/along'
import {useReading} from '@/components/kit/reading'
import {useOpenPost} from '@/components/posts/open-post'
import {VIDEO_POST_CARD} from '@/components/videos/video-card/measures'
import {servicePhotoPlace, thingHeroRect, thingKey} from '@/lib/shop/market/thing-key'
import type {MarketThing} from '@/lib/shop/market/things'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {afterFlightLands, flyPhoto, isPhotoFlying} from '@/state/posts/handoffs/photo-flight'
import {setPhotoOpen} from '@/state/posts/handoffs/photo-open'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {seedRecord} from '@/state/shop/market/seed'
import {PRODUCT} from '@/state/shop/queries/products'
import type {PressedCard} from './MarketCard'
import type {SettledThing} from './shapes'

/** The page of a thing, and under what its record is cached. A kitchen has none. */
function pageOf(thing: MarketThing) {
  if (thing.kind === 'kitchen') return
  if (thing.kind === 'product') {
    const {product} = thing
    return {
      kind: 'product',
      id: product.id,
      record: product,
      queryKey: [PRODUCT, product.id],
    } as const
  }
  const {service} = thing
  const queryKey = ['services', 'detail', service.id]
  return {kind: 'service', id: service.id, record: service, queryKey} as const
}

const isVideo = ({embed}: PostView) => isType(embed, 'app.zudi.embed.video#view')

/**
 * Opens a card of a grid: the thread of its note, the videos of the grid's notes, beginning at its own, or
 * the page of the thing, to whose top the picture flies. What can't be opened so is handed to
 * `openPlainly`, where there is one.
 */
export function useOpenThing(
  source: string,
  things: readonly SettledThing[],
  openPlainly?: (thing: MarketThing) => void,
) {
  const navigation = useNavigationDeduped()
  const queryClient = useQueryClient()
  const openPost = useOpenPost()
  const playHaptic = useHaptics()
  const {top: safeTop} = useSafeAreaInsets()
  const {rtl} = useReading()

  const {width: screen} = Dimensions.get('window')
  const placeOfService = ({images = []}: {images?: string[]}) => {
    const place = servicePhotoPlace(screen, safeTop, images.length)
    const ends = [0, place.width].map(x => fromStart(x, screen, rtl))
    return {...place, x: Math.min(...ends)}
  }

  const openPage = (thing: MarketThing, fromGrid = false) => {
    const page = pageOf(thing)
    if (!page) return
    seedRecord(queryClient, page.queryKey, page.record)
    const from = {source, ...(fromGrid && {fromGrid})}
    if (page.kind === 'product') navigation.push('ProductDetail', {productId: page.id, ...from})
    else navigation.push('ServiceDetail', {serviceId: page.id, ...from})
  }

  const openVideos = ({uri}: PostView) => {
    const posts = things.flatMap(({note}) => (note && isVideo(note) ? [note] : []))
    const uris = posts.map(post => post.uri)
    navigation.push('VideoFeed', {type: 'uris', uris, posts, initialPostUri: uri})
  }

  // The cards keep it, and are not drawn again as others come.
  const openCard = useStable(({thing, frame, picture}: PressedCard) => {
    // A second tap on the way changes nothing.
    if (isPhotoFlying()) return
    const {note, aspect} = thing
    if (note) {
      playHaptic('Light')
      if (isVideo(note)) return openVideos(note)
      return openPost(note, {picture: picture ? {view: frame, thumbUri: picture} : undefined})
    }
    const page = pageOf(thing)
    const view = frame.current
    if (!page || !picture || !view) return (openPlainly ?? openPage)(thing)
    playHaptic('Light')
    view.measureInWindow((x, y, width, height) => {
      if (!(width > 0)) return openPage(thing)
      const key = thingKey(page.kind, page.id)
      const from = {x, y, width, height}
      setPhotoOpen({postUri: key, thumbUri: picture, from, aspect})
      afterFlightLands(() => openPage(thing, true))
      flyPhoto({
        postUri: key,
        thumbUri: picture,
        from,
        to: page.kind === 'service' ? placeOfService(page.record) : thingHeroRect(screen, aspect),
        opening: true,
        awaitsPage: true,
        radius: {from: VIDEO_POST_CARD.cardRadius, to: 0},
      })
    })
  })
  return {openCard, openPage}
}
