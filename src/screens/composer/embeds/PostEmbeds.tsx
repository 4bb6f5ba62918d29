/*
 * Draws what is attached to one post in the composer: the media or link card first, then the
 * quoted post below it. Nothing is kept here: `embed` comes in as props, and each removal or edit
 * leaves as an action through `dispatch`. Media returns at the first case that fits, so pictures,
 * a video, a gif and a link card are not drawn together, while a quote can stand beside whichever
 * of them is there.
 */
import type {Dispatch} from 'react'
import {View} from 'react-native'
import {LazyQuoteEmbed} from '@/components/posts/embeds/LazyQuoteEmbed'
import {atoms as a} from '@/components/theme'
import type {ComposerEmbed, PostAction} from '@/state/composer/state'
import {Gallery} from '../media/Gallery'
import {ComposerVideo} from './ComposerVideo'
import {ExternalEmbedGif} from './ExternalEmbedGif'
import {ExternalEmbedLink} from './ExternalEmbedLink'
import {GifAltTextDialog} from './GifAltText'
import {ExternalEmbedRemoveBtn} from './RemoveButton'

interface Props {
  embed: ComposerEmbed
  dispatch: Dispatch<PostAction>
}

/** What the post carries besides its words, each with a way to take it out. */
export function PostEmbeds({embed, dispatch}: Props) {
  // The quote's preview lets touches through, so its remove button is a sibling outside that View;
  // inside it, the button could not be pressed either.
  const {quote} = embed
  return (
    <>
      <Media embed={embed} dispatch={dispatch} />
      {quote && (
        <View>
          <View style={a.pointer_events_none}>
            <LazyQuoteEmbed uri={quote.uri} />
          </View>
          <ExternalEmbedRemoveBtn
            onRemove={() => dispatch({type: 'embed_remove_quote'})}
            style={{top: 16}}
          />
        </View>
      )}
    </>
  )
}

/** A link has its card only where nothing else is shown. */
function Media({embed: {media, link, quote}, dispatch}: Props) {
  if (media?.type === 'images') return <Gallery images={media.images} dispatch={dispatch} />
  if (media?.type === 'video') return <ComposerVideo video={media.video} dispatch={dispatch} />
  if (media?.type === 'gif') {
    return (
      <View style={a.mt_md}>
        <ExternalEmbedGif gif={media.gif} onRemove={() => dispatch({type: 'embed_remove_gif'})} />
        <GifAltTextDialog
          gif={media.gif}
          altText={media.alt}
          onSubmit={alt => dispatch({type: 'embed_update_gif', alt})}
        />
      </View>
    )
  }
  // Reached only without media of the three kinds above. A link may be in `embed` all the while
  // and stay undrawn behind pictures.
  if (!link) return null
  return (
    <View style={a.mt_md}>
      <ExternalEmbedLink
        uri={link.uri}
        hasQuote={!!quote}
        onRemove={() => dispatch({type: 'embed_remove_link'})}
      />
    </View>
  )
}
