/*
 * Shows the post about to be quoted as a shortened card inside the strip above the field. The card
 * takes no touches and is cut off at a height of 132, so nothing in it can be opened by accident,
 * and the strip's cross alone reacts, through onClear.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {CardStyleProvider} from '@/components/posts/embeds/context'
import {LazyQuoteEmbed} from '@/components/posts/embeds/LazyQuoteEmbed'
import {atoms as a} from '@/components/theme'
import {MessageContextProvider} from '@/state/messages/within-message'
import {Strip} from './Strip'

/** The post that the next message quotes. */
export function MessageInputEmbed({uri, onClear}: {uri: string; onClear: () => void}) {
  const {t} = useLingui()
  return (
    <Strip closeLabel={t`Don’t quote this post`} onClose={onClear}>
      <View style={[a.flex_1, a.overflow_hidden, a.pointer_events_none, {maxHeight: 132}]}>
        <MessageContextProvider>
          <CardStyleProvider value={{avatar: 18, lines: 2}}>
            <LazyQuoteEmbed uri={uri} />
          </CardStyleProvider>
        </MessageContextProvider>
      </View>
    </Strip>
  )
}
