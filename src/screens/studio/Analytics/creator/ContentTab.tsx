import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PencilLine_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/PencilLine'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {FilterPills} from '@/components/studio/analytics-period/FilterPills'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import type {ContentSort} from '@/lib/studio/api/analytics'
import {useContentPerformanceFlat} from '@/state/studio/queries/analytics/audience'
import {PostRow} from './PostRow'

/** Which posts people saw and liked. */
export function ContentTab() {
  const {t} = useLingui()
  const [sort, setSort] = useState<ContentSort>('views')
  const query = useContentPerformanceFlat(sort)
  return (
    <StudioScreen testID="creatorContent">
      <View style={a.py_sm}>
        <FilterPills<ContentSort>
          size="sm"
          accessibilityLabel={t`Order of the posts`}
          options={[
            {key: 'views', label: t`Most seen`},
            {key: 'likes', label: t`Most liked`},
            {key: 'newest', label: t`Newest`},
          ]}
          activeKey={sort}
          onChange={setSort}
        />
      </View>
      <PagedList
        key={sort}
        items={query.posts}
        keyOf={({uri}) => uri}
        renderItem={({item}) => <PostRow post={item} />}
        query={query}
        loading={
          <View style={a.px_lg}>
            <Loading rows={7} leading="thumb" subtitle />
          </View>
        }
        empty={
          <Empty icon={Pencil} page sentence={t`How your posts are doing will appear here.`} />
        }
      />
    </StudioScreen>
  )
}
