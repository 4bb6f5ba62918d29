import {VIDEO_POST_CARD} from '@/components/network/video-card/measures'
import type {Theme} from '@/components/theme'

/** What the tiles of a grid lie on. */
export const gridGrounds = ({atoms}: Theme) => ({
  card: {...atoms.bg_contrast_25, borderRadius: VIDEO_POST_CARD.cardRadius},
})
