import {parseAltFromGIFDescription} from '@/lib/link-meta/gif-description'
import type {EmbedPlayerParams} from '@/lib/strings/embed-player'
import type {Link} from './ExternalEmbed'
import {GifEmbed} from './GifEmbed'

interface Props {
  link: Link
  params: EmbedPlayerParams
  hideAlt?: boolean
}

/** A link that is a GIF. */
export function ExternalGif({link: {title, description, thumb}, params, hideAlt = false}: Props) {
  const {alt} = parseAltFromGIFDescription(description)
  return (
    <GifEmbed
      params={params}
      thumb={thumb}
      label={alt || title}
      altText={hideAlt ? undefined : alt}
    />
  )
}
