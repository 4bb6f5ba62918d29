import type {StyleProp, ViewStyle} from 'react-native'
import type {EmbedView} from '@/atproto/lexicon/embed'
import {type ParsedEmbed, parseEmbed} from '@/lib/records/post'
import {parseEmbedPlayerFromUrl} from '@/lib/strings/embed-player'
import {GifItem, ImageItem, Outer, VideoItem} from './previews'

interface Props {
  embed: EmbedView | undefined
  style?: StyleProp<ViewStyle>
}

/** What a post carries, small: its pictures, its GIF or its video. */
export function Embed({embed, style}: Props) {
  const parsed = parseEmbed(embed)
  const items = itemsOf(parsed.type === 'post_with_media' ? parsed.media : parsed)
  return items && <Outer style={style}>{items}</Outer>
}

function itemsOf(media: ParsedEmbed) {
  switch (media.type) {
    case 'images':
      return media.view.images.map(({thumb, alt}, index) => (
        <ImageItem key={`${index}-${thumb}`} thumbnail={thumb} alt={alt} />
      ))
    case 'link': {
      const {thumb, title, uri} = media.view.external
      const isGif = thumb && parseEmbedPlayerFromUrl(uri)?.isGif
      return isGif ? <GifItem thumbnail={thumb} alt={title} /> : null
    }
    case 'video': {
      const {presentation, thumbnail, alt} = media.view
      const Item = presentation === 'gif' ? GifItem : VideoItem
      return <Item thumbnail={thumbnail} alt={alt} />
    }
    default:
      return null
  }
}
