/*
 * Shows the quote it is given under a heading, as a card that leads to the listening page when
 * pressed. No quote goes along with the push: ListenPage receives no name and asks for the day's
 * quote by itself.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {LibraryQuoteCard} from '@/components/library/LibraryQuoteCard'
import {SectionHeader} from '@/components/library/SectionHeader'
import type {LibraryQuote} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** A press shows it alone, where one can hear it. */
export function QuoteOfTheDay({quote}: {quote: LibraryQuote}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <View style={{paddingBottom: SPACE.xl}}>
      <SectionHeader label={t`Today’s words`} />
      <View style={{paddingHorizontal: SPACE.lg}}>
        <LibraryQuoteCard
          quote={quote}
          isAlone
          hint={t`Opens the words of the day`}
          onPress={() => navigation.push('LibraryListen')}
        />
      </View>
    </View>
  )
}
