import {useState} from 'react'
import {View} from 'react-native'
import * as ModuleHeader from '@/components/search/module-header'
import {TermRow} from '@/components/search/TermRow'
import {atoms as a} from '@/components/theme'
import {useGetSuggestedFeedsQuery} from '@/state/feeds/queries/source/suggested-feeds'
import {Sample} from './pieces'

const TERMS = ['tea', 'bowls from Fez', 'خبز البيت']

/** What leads to more: the head of a feed's own part of a page, and words to search for. */
export function Finding() {
  const feed = useGetSuggestedFeedsQuery().data?.feeds[0]
  const [terms, setTerms] = useState(TERMS)
  return (
    <View style={a.gap_xl}>
      <Sample label="The head of a feed">
        {feed && (
          <ModuleHeader.Container bottomBorder>
            <ModuleHeader.FeedLink feed={feed}>
              <ModuleHeader.FeedAvatar feed={feed} />
              <ModuleHeader.TitleText numberOfLines={1}>{feed.displayName}</ModuleHeader.TitleText>
            </ModuleHeader.FeedLink>
            <ModuleHeader.PinButton feed={feed} />
          </ModuleHeader.Container>
        )}
      </Sample>
      <Sample label="Words">
        {terms.map(term => (
          <TermRow
            key={term}
            term={term}
            icon="past"
            onPress={() => setTerms(TERMS)}
            onRemove={() => setTerms(terms.filter(one => one !== term))}
          />
        ))}
      </Sample>
    </View>
  )
}
