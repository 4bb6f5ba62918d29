/*
 * Previews the media of one draft post. Pictures and the film are looked up in local storage
 * through a query, while the GIF is shown from its web address. The film then needs a second query
 * for a still image.
 */
import {useQuery} from '@tanstack/react-query'
import {GifItem, ImageItem, Outer, VideoItem} from '@/components/media/previews/previews'
import {tenorUrlToZudiGifUrl} from '@/lib/strings/gifs'
import {loadMediaFromLocal} from '@/state/composer/drafts/media/store'
import type {DraftMedia, DraftPostSummary} from '@/state/composer/drafts/summary'
import {videoThumbnail} from '@/state/video-editor/video-upload/thumbnail'

/** What is on this phone of a draft post's pictures, GIF and film. */
export function DraftMediaPreview({post}: {post: DraftPostSummary}) {
  const {images = [], gif, video} = post
  const pictures = useFiles(images)
  // A hook can't be skipped, so a film that isn't here is passed as an empty list, which leaves
  // the query disabled and film undefined.
  const [film] = useFiles(video?.exists ? [video] : [])
  if (!pictures.length && !gif && !film) return null
  return (
    <Outer>
      {pictures.map(({uri, altText}) => (
        <ImageItem key={uri} thumbnail={uri} alt={altText} />
      ))}
      {gif && <GifItem thumbnail={tenorUrlToZudiGifUrl(gif.url)} alt={gif.alt} />}
      {film && <Film uri={film.uri} alt={film.altText} />}
    </Outer>
  )
}

/** Files that are gone are left out. */
function useFiles(media: DraftMedia[]) {
  const {data = []} = useQuery({
    queryKey: ['draft-media', ...media.map(({localPath}) => localPath)],
    enabled: media.length > 0,
    queryFn: async () => {
      // One failed load must not hide the others: with three pictures of which the second rejects,
      // the first and third are returned.
      const found = await Promise.allSettled(
        media.map(async ({localPath, altText}) => ({
          uri: await loadMediaFromLocal(localPath),
          altText,
        })),
      )
      return found.flatMap(result => (result.status === 'fulfilled' ? result.value : []))
    },
  })
  return data
}

function Film({uri, alt}: {uri: string; alt: string}) {
  // Until the still image is there, nothing is drawn in its place.
  const {data} = useQuery(videoThumbnail(uri))
  return data && <VideoItem thumbnail={data.path} alt={alt} />
}
