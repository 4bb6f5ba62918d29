/*
 * Shows the texts of one topic in a grid, below its description and two chips for the order. The
 * route's slug and the chosen order are what the query is asked with, and a press on a chip
 * changes the order. The topic's name and description come from a second query, with the first
 * page of texts as the fallback.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Newspaper_Stroke2_Corner2_Rounded as Books} from '@/components/icons/Newspaper'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {DocumentGrid} from '@/components/library/DocumentGrid'
import {Chip} from '@/components/library/listen/Chip'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {Empty} from '@/components/notes/Empty'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {DocumentSort} from '@/lib/library/api/requests'
import {SPACE} from '@/lib/library/look'
import {useLibraryFeaturedQuery, useLibraryTopicQuery} from '@/state/library/queries/documents'
import type {ScreenProps} from '@/state/shell/navigation/params'

/** Everything that the library has on one topic. */
export function LibraryTopicScreen({route}: ScreenProps<'LibraryTopic'>) {
  const {slug} = route.params
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const [sort, setSort] = useState<DocumentSort>('new')
  const {localizeTopic} = useLibraryLocale()
  // The order is an argument of the query: the other chip asks for the texts in that order, and
  // the pages already loaded are not sorted here.
  const query = useLibraryTopicQuery(slug, {sort})
  const pages = query.data?.pages ?? []
  // The list of topics has its name in Arabic, too.
  const listed = useLibraryFeaturedQuery().data?.topics.find(topic => topic.slug === slug)
  // The entry in the list of topics wins. A topic that isn't in that list, or whose list hasn't
  // arrived, falls back to the one that came with the first page. Before either is there, title
  // and description have nothing to show, hence the optional chaining below.
  const topic = localizeTopic(listed ?? pages[0]?.topic)
  // The context gives this "Newest" its own entry for translators, apart from the same word
  // elsewhere, so that it can agree with the noun it describes.
  const sorts = {
    new: t({message: 'Newest', context: 'Texts in the library'}),
    popular: t`Most read`,
  }
  return (
    <Layout.Screen testID="libraryTopic">
      <Layout.ViewHeader title={topic?.name} />
      <DocumentGrid
        documents={pages.flatMap(({documents}) => documents.data)}
        query={query}
        top={
          <View style={{gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingBottom: SPACE.lg}}>
            {!!topic?.description && (
              <Text style={[a.text_md, a.leading_snug, textStart, text_contrast_medium]}>
                {topic.description}
              </Text>
            )}
            <View style={[row, {gap: SPACE.sm}]}>
              {(['new', 'popular'] as const).map(one => (
                <Chip key={one} label={sorts[one]} on={one === sort} onPress={() => setSort(one)} />
              ))}
            </View>
          </View>
        }
        empty={<Empty icon={Books} sentence={t`There are no texts on this topic yet.`} page />}
      />
    </Layout.Screen>
  )
}
