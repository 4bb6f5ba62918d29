import {View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {createEmbedViewRecordFromPost} from '@/lib/api/mirvak/quote-view'
import {useResolveLinkQuery} from '@/state/queries/resolve-link'
import {QuoteEmbed} from './Embed'

const WAITING = {height: 68}

/** The post at this address, as a quote. */
export function LazyQuoteEmbed({uri}: {uri: string}) {
  const {atoms} = useTheme()
  const {data} = useResolveLinkQuery(uri)
  if (data?.type !== 'record' || data.kind !== 'post') {
    return <View style={[a.w_full, a.rounded_md, atoms.bg_contrast_25, WAITING]} />
  }
  return <QuoteEmbed embed={{type: 'post', view: createEmbedViewRecordFromPost(data.view)}} />
}
