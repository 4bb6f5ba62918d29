import {coverGradientForSlug} from '@/lib/library/look'

/** So much of the cover's colour is left: long texts are read on it, and most of them are pale. */
const LEFT = 0.74

const deeper = (channel: string) =>
  Math.round(LEFT * Number.parseInt(channel, 16))
    .toString(16)
    .padStart(2, '0')

/** What the open player stands on: the colour of its document, only deeper. */
export const groundOf = (slug: string) =>
  coverGradientForSlug(slug)[0].replace(/[\da-f]{2}/gi, deeper)
