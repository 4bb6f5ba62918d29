/*
 * Opens a face's pictures in the lightbox, or the story viewer if it has none, and marks all its
 * stories as seen, pictures or not.
 */
import {useLightboxControls} from '@/components/media/lightbox'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {oldestFirst, type PopularFace} from '@/state/stories/faces'
import {deviceStorySeen, markStorySeen} from '@/state/stories/seen'

/** Opens somebody's stories at the first that is new. */
export function useOpenStories() {
  const navigation = useNavigationDeduped()
  const {openLightbox} = useLightboxControls()
  return (face: PopularFace) => {
    const stories = oldestFirst(face)
    const pictures = stories.filter(({type}) => type === 'image')
    // Must run before the marking below, or nothing would count as new. The index counts pictures
    // alone: seen, seen, new gives 2; all seen gives -1, raised to 0 later.
    const firstNew = pictures.findIndex(({uri}) => !deviceStorySeen(uri))
    for (const {uri} of stories) markStorySeen(uri)
    if (!pictures.length) return navigation.push('StoryViewer', {authorDid: face.did})
    openLightbox({
      index: Math.max(0, firstNew),
      images: pictures.map(({url, poster, text}) => ({
        uri: url,
        thumbUri: poster ?? url,
        thumbRect: null,
        dimensions: null,
        thumbDimensions: null,
        type: 'image',
        alt: text,
      })),
    })
  }
}
