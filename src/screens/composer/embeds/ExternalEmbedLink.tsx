/*
 * Resolves the post's link and draws the card that fits what it turns out to be: a page outside, a
 * feed, a list, a starter pack or a post. Until then a waiting box shows the address and any
 * error. The card takes no touches, so pressing it in the composer does not follow the link; the
 * remove button sits outside that wrapper and still works.
 */
import {View} from 'react-native'
import {ExternalEmbed} from '@/components/posts/embeds/ExternalEmbed'
import {LazyQuoteEmbed} from '@/components/posts/embeds/LazyQuoteEmbed'
import {ModeratedFeedEmbed, ModeratedListEmbed} from '@/components/posts/embeds/record-cards'
import * as StarterPack from '@/components/starter-packs/StarterPack'
import {atoms as a} from '@/components/theme'
import type {ResolvedLink} from '@/lib/api/resolve'
import {useResolveLinkQuery} from '@/state/queries/resolve-link'
import {ExternalEmbedRemoveBtn} from './RemoveButton'
import {Waiting} from './Waiting'

interface Props {
  uri: string
  /**
   * Matters only once the link has resolved to a record. A page outside keeps its card beside a
   * quote.
   */
  hasQuote: boolean
  onRemove: () => void
}

/** The card of the post's link, as readers will see it. */
export function ExternalEmbedLink({uri, hasQuote, onRemove}: Props) {
  const {data, error} = useResolveLinkQuery(uri)
  // A post embeds one record, and that is its quote.
  if (data?.type === 'record' && hasQuote) return null
  return (
    <View style={[a.mb_xl, a.overflow_hidden]}>
      {data ? (
        <View style={a.pointer_events_none}>
          <Card link={data} uri={uri} />
        </View>
      ) : (
        <Waiting address={uri} error={error} />
      )}
      <ExternalEmbedRemoveBtn onRemove={onRemove} />
    </View>
  )
}

function Card({link, uri}: {link: ResolvedLink; uri: string}) {
  // Handled first, because only the remaining links have a `kind` to switch on.
  if (link.type === 'external') {
    const {title, description, thumb} = link
    // A page without a title goes by its address, so the card is not left without a heading.
    const shown = {title: title || uri, uri, description, thumb: thumb?.source.path}
    return <ExternalEmbed link={shown} hideAlt />
  }
  // There is no default: a new kind of record needs a case here, or its card stays blank.
  switch (link.kind) {
    case 'feed':
      // The view is spread into a new object to set `$type`, which leaves the resolved data in the
      // query as it was. The list below does the same.
      return (
        <ModeratedFeedEmbed
          embed={{type: 'feed', view: {...link.view, $type: 'app.zudi.feed.defs#generatorView'}}}
        />
      )
    case 'list':
      return (
        <ModeratedListEmbed
          embed={{type: 'list', view: {...link.view, $type: 'app.zudi.graph.defs#listView'}}}
        />
      )
    case 'starter-pack':
      return <StarterPack.Embed starterPack={link.view} />
    case 'post':
      // Gets the address alone, not the view that was resolved here.
      return <LazyQuoteEmbed uri={uri} />
  }
}
