import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'

/** How many like a feed or a labeler, in words. */
export function useLikesText(count: number) {
  const {t} = useLingui()
  const likes = useFormatPostStatCount()(count)
  return t`${plural(count, {one: `Liked by ${likes} person`, other: `Liked by ${likes} people`})}`
}
