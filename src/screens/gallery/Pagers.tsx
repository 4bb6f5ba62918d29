/*
 * Puts six lists of unequal length under one collapsible header, inside a frame of fixed height.
 * The pager calls each child with its page props, and Page passes these on to a List, which ties
 * the scrolling of the list to the header. Each page selection raises a counter that is drawn in
 * the header, so the header also gets new content while the pages are in use.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {List} from '@/components/List/List'
import type {PageProps} from '@/components/Pager/PagerItem'
import {PagerWithHeader} from '@/components/Pager/PagerWithHeader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSay} from './pieces'

/**
 * The list starts below the header through headerOffset, and minHeight keeps a page of 3 rows from
 * being shorter than the pager asks for. Rows are their own keys, which works because the number
 * makes each one different: 'Posts 1', 'Posts 2'.
 */
function Page({count, title, ...page}: PageProps & {count: number; title: string}) {
  const {atoms} = useTheme()
  return (
    <List
      ref={page.scrollElRef}
      data={Array.from({length: count}, (_, index) => `${title} ${index + 1}`)}
      keyExtractor={row => row}
      headerOffset={page.headerHeight}
      contentContainerStyle={{minHeight: page.minHeight}}
      nestedScrollEnabled
      renderItem={({item}) => (
        <View style={[a.px_lg, a.py_md, a.border_b, atoms.border_contrast_low]}>
          <Text>{item}</Text>
        </View>
      )}
    />
  )
}

/** Pages of different lengths under one header. */
export function Pagers() {
  const {atoms} = useTheme()
  const say = useSay()
  const [again, setAgain] = useState(0)
  const titles = say(
    ['Posts', 'Replies', 'Media', 'Likes of others', 'Shop', 'Lists'],
    ['المنشورات', 'الردود', 'الوسائط', 'إعجابات الآخرين', 'المتجر', 'القوائم'],
  )
  // The children are functions, not elements, because the page props are known only to the pager.
  // Even indexes get 40 rows and odd ones 3, so neighbours always differ: 'Posts' is long,
  // 'Replies' is short.
  return (
    <View
      style={[
        a.border,
        a.rounded_xl,
        a.overflow_hidden,
        atoms.border_contrast_medium,
        {height: 420},
      ]}
    >
      <PagerWithHeader
        testID="pager"
        items={titles}
        isHeaderReady
        onCurrentPageSelected={() => setAgain(again + 1)}
        renderHeader={() => (
          <View style={[a.p_lg, a.gap_xs]}>
            <Text style={[a.text_3xl, a.font_bold]}>{say('Amina Haddad', 'أمينة حداد')}</Text>
            <Text style={atoms.text_contrast_medium}>
              {say('Drag me: the page below scrolls.', 'اسحبني: تتحرك الصفحة تحتي.')}
            </Text>
            <Text style={a.tabular}>{again}</Text>
          </View>
        )}
      >
        {titles.map((title, index) => (page: PageProps) => (
          <Page {...page} title={title} count={index % 2 ? 3 : 40} />
        ))}
      </PagerWithHeader>
    </View>
  )
}
