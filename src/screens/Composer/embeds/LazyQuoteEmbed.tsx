import {View} from 'react-native'
import type {ViewRecord} from '@/atproto/lexicon/embed'
import type {PostView} from '@/atproto/lexicon/feed'
import {QuoteEmbed} from '@/components/post/embeds/Embed'
import {atoms as a, useTheme} from '@/components/theme'
import {useResolveLinkQuery} from '@/state/queries/resolve-link'

const WAITING = {height: 68}

/** A post's view in the form in which a quote shows it. */
export function createEmbedViewRecordFromPost({embed, record, ...post}: PostView): ViewRecord {
  return {
    ...post,
    $type: 'app.zudi.embed.record#viewRecord',
    value: record,
    embeds: embed && [embed],
  }
}

/** The post at this address, as a quote. */
export function LazyQuoteEmbed({uri}: {uri: string}) {
  const {atoms} = useTheme()
  const {data} = useResolveLinkQuery(uri)
  if (data?.type !== 'record' || data.kind !== 'post') {
    return <View style={[a.w_full, a.rounded_md, atoms.bg_contrast_25, WAITING]} />
  }
  return <QuoteEmbed embed={{type: 'post', view: createEmbedViewRecordFromPost(data.view)}} />
}
