/*
 * Picks one of a fixed set of pictures from a hash of the name, so nothing has to be stored.
 */
import img1 from '@/../assets/placeholders/img1.webp'
import img2 from '@/../assets/placeholders/img2.webp'
import img3 from '@/../assets/placeholders/img3.webp'
import img4 from '@/../assets/placeholders/img4.webp'
import img5 from '@/../assets/placeholders/img5.webp'
import img6 from '@/../assets/placeholders/img6.webp'
import img7 from '@/../assets/placeholders/img7.webp'
import img8 from '@/../assets/placeholders/img8.webp'
import img9 from '@/../assets/placeholders/img9.webp'
import img10 from '@/../assets/placeholders/img10.webp'
import img11 from '@/../assets/placeholders/img11.webp'

/**
 * Has to equal the length of the list below: a larger number would yield undefined, a smaller one
 * would leave pictures unused.
 */
export const PLACEHOLDER_COUNT = 11
/**
 * The order matters, since moving an entry changes who gets which picture.
 */
const PICTURES = [img1, img2, img3, img4, img5, img6, img7, img8, img9, img10, img11]

/** Stands for a picture that is missing: always the same for the same name. */
export function getPlaceholder(seed?: string | null) {
  const name = seed || 'default'
  let hash = 0
  // Kept to 32 bits at each step. For "ab" it goes 97, then 97 * 31 + 98 = 3105, and 3105 % 11 = 3
  // gives img4.
  for (let at = 0; at < name.length; at++) hash = (Math.imul(hash, 31) + name.charCodeAt(at)) | 0
  return PICTURES[Math.abs(hash) % PLACEHOLDER_COUNT]
}
