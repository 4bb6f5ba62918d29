import type {StoryRecord} from '@/lib/stories/api/stories'

/** Where somebody's stories begin: at the first that the reader hasn't seen, else at the first. */
export const firstToShow = (stories: readonly Pick<StoryRecord, 'isViewed'>[]) =>
  Math.max(
    0,
    stories.findIndex(({isViewed}) => !isViewed),
  )

/** The picture that stands for a story: itself, or the poster of a video. */
export const pictureKeyOf = ({mediaType, mediaKey, thumbnailKey}: StoryRecord) =>
  mediaType === 'video' ? thumbnailKey : mediaKey
