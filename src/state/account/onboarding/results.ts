import type {ImageFile} from '@/platform/photos'

export interface ProfileStepResults {
  displayName: string
  /** The photo that was picked. */
  image?: ImageFile
  /** The avatar's file: the photo's, or the placeholder's; "" without one. */
  imageUri: string
  imageMime: string
  /** No photo was picked. */
  isCreatedAvatar: boolean
  creatorState?: undefined
}
