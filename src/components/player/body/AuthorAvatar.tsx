/*
 * Draws a round picture from a URL, or a diagonal gradient picked by the slug when loadableUrl
 * gives nothing to load.
 */
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {coverGradientForSlug} from '@/lib/library/look'
import {loadableUrl} from '@/lib/links/urls'

interface Props {
  uri?: string
  slug: string
  size: number
}

export function AuthorAvatar({uri, slug, size}: Props) {
  const circle = {width: size, height: size, borderRadius: size / 2}
  const picture = loadableUrl(uri)
  if (picture) return <Image accessibilityIgnoresInvertColors source={picture} style={circle} />
  // Only the gradient gets the ring. RING stands further down, which works because it is read at
  // render, after the module has run.
  return (
    <LinearGradient
      colors={coverGradientForSlug(slug)}
      start={{x: 0, y: 0}}
      end={{x: 1, y: 1}}
      style={[circle, RING]}
    />
  )
}

/** A line around the face, which can lie on its own colour. */
const RING = {borderWidth: 1, borderColor: 'rgba(255,255,255,0.3)'}
