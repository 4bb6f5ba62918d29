import type {Theme} from '@/components/theme'
import {VIDEO_POST_CARD} from '@/components/videos/video-card/measures'

/** What the tiles of a grid lie on. */
export const gridGrounds = ({atoms}: Theme) => ({
  card: {...atoms.bg_contrast_25, borderRadius: VIDEO_POST_CARD.cardRadius},
})
