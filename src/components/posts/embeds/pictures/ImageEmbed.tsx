import {useContext, useEffect} from 'react'
import {View} from 'react-native'
import type {ImagesView} from '@/atproto/lexicon/embed'
import {atoms as a} from '@/components/theme'
import {RowTile} from '@/state/posts/handoffs/tiles'
import {type CommonProps, PostEmbedViewContext} from '../context'
import {AutoSizedImage} from './AutoSizedImage'
import {ImageLayoutGrid} from './ImageLayoutGrid'
import {ThreadImageRow} from './ThreadImageRow'
import {useOpenPictures} from './useOpenPictures'

interface Props extends CommonProps {
  embed: {type: 'images'; view: ImagesView}
}

/** The pictures of a post. */
export function ImageEmbed({embed: {view}, viewContext, isWithinQuote, style}: Props) {
  const {images} = view
  const {frames, open} = useOpenPictures(images)
  const row = useContext(RowTile)
  const tile = viewContext === PostEmbedViewContext.Feed && !isWithinQuote ? row : null
  const [frame] = frames
  const thumbUri = images[0]?.thumb
  useEffect(() => {
    if (frame && thumbUri) return tile?.offer({view: frame, thumbUri})
  }, [tile, frame, thumbUri])
  if (!images.length) return null
  if (viewContext === PostEmbedViewContext.ThreadHighlighted) {
    return <ThreadImageRow images={images} style={[a.mt_sm, style]} />
  }
  return (
    <View style={[a.mt_sm, style]}>
      {images.length === 1 ? (
        <AutoSizedImage image={images[0]} frame={frames[0]} onPress={() => open(0)} />
      ) : (
        <ImageLayoutGrid images={images} frames={frames} viewContext={viewContext} onPress={open} />
      )}
    </View>
  )
}
