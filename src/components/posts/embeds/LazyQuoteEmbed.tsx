import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {createEmbedViewRecordFromPost} from '@/lib/api/mirvak/quote-view'
import {kindOf} from '@/lib/errors/kinds'
import {useResolveLinkQuery} from '@/state/queries/resolve-link'
import {QuoteEmbed} from './Embed'

const WAITING = {minHeight: 68}

/** The post at this address, as a quote. */
export function LazyQuoteEmbed({uri}: {uri: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data, error} = useResolveLinkQuery(uri)
  if (data?.type !== 'record' || data.kind !== 'post') {
    // Where no answer came, it may come yet.
    const isGone = error && [undefined, 'refused'].includes(kindOf(error))
    return (
      <View
        style={[a.w_full, a.rounded_md, a.justify_center, a.p_md, atoms.bg_contrast_25, WAITING]}
      >
        {isGone && (
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {t`This post is no longer there.`}
          </Text>
        )}
      </View>
    )
  }
  return <QuoteEmbed embed={{type: 'post', view: createEmbedViewRecordFromPost(data.view)}} />
}
