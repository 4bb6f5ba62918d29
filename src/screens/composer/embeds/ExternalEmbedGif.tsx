/*
 * Resolves the chosen GIF to a link and shows that link's card. Until there is data, a waiting box
 * of the GIF's own shape holds the place and is told of any error. The remove button lies outside
 * that choice, so the GIF can be taken off in either case.
 */
import {View} from 'react-native'
import {ExternalEmbed} from '@/components/posts/embeds/ExternalEmbed'
import {atoms as a} from '@/components/theme'
import type {Gif} from '@/lib/api/gifs'
import {useResolveGifQuery} from '@/state/queries/resolve-link'
import {ExternalEmbedRemoveBtn} from './RemoveButton'
import {Waiting} from './Waiting'

interface Props {
  gif: Gif
  onRemove: () => void
}

/**
 * Shared with the description dialog, which sizes its preview by it. Sides of 400 and 200 give 2;
 * missing sizes or a side of 0 give 16 to 9, so nothing is divided by zero.
 */
export const aspectOf = ({media_formats}: Gif) => {
  const [width = 0, height = 0] = media_formats.gif.dims ?? []
  return width > 0 && height > 0 ? width / height : 16 / 9
}

/** The post's GIF, which plays and pauses in place. */
export function ExternalEmbedGif({gif, onRemove}: Props) {
  const {data, error} = useResolveGifQuery(gif)
  return (
    <View style={a.overflow_hidden}>
      {data ? (
        <ExternalEmbed
          link={{
            title: data.title || data.uri,
            uri: data.uri,
            description: data.description ?? '',
            thumb: data.thumb?.source.path,
          }}
          hideAlt
        />
      ) : (
        <Waiting address={gif.url} error={error} style={{aspectRatio: aspectOf(gif)}} />
      )}
      <ExternalEmbedRemoveBtn onRemove={onRemove} />
    </View>
  )
}
