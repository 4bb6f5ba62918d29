import {Image} from 'expo-image'
import {View} from 'react-native'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {atoms as a} from '@/components/theme'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useStoryMediaUrlQuery} from '@/state/stories/queries/stories'
import {ISLAND_ROW} from './row'

/** Somebody's picture, from their profile. The inbox island's own come with their conversations. */
export function AccountFace({did, faded = false}: {did: string; faded?: boolean}) {
  const {data} = useProfileQuery({did})
  const name = data?.displayName || data?.handle
  return (
    <View style={faded && {opacity: 0.45}}>
      <UserAvatar size={ISLAND_ROW.CIRCLE} avatar={data?.avatar} name={name} />
    </View>
  )
}

/** The picture of a story, once it is known where that stands. */
export function StoryFace({story}: {story: Pick<StoryRecord, 'thumbnailKey' | 'mediaKey'>}) {
  const {data: url} = useStoryMediaUrlQuery(story.thumbnailKey || story.mediaKey)
  if (!url) return null
  return <Image accessibilityIgnoresInvertColors source={url} style={[a.absolute, a.inset_0]} />
}
