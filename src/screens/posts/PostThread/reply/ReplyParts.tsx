/*
 * Shows what an inline reply carries beyond its text. Media of the first post become thumbnails,
 * and removing one sends an action through `change`, so the state stays with the caller. A draft
 * may bring several posts though one is edited here, which is why lost pictures and unfinished
 * films are looked for in all of them. What gets no thumbnail is named in one line, and pressing
 * it leads to the place where the whole reply can be seen.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {LostPicture} from '@/components/composer/LostPicture'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {tenorUrlToZudiGifUrl} from '@/lib/strings/gifs'
import {ContentWarning} from '@/screens/composer/settings/ContentWarning'
import {VideoUploadToolbar} from '@/screens/composer/VideoUploadToolbar'
import {filmOf, lacksPicture} from '@/state/composer/readiness'
import type {ComposerPostState, PostAction} from '@/state/composer/state'
import {Thumb} from './Thumb'

interface Props {
  /** The first one is edited in the thread. */
  posts: readonly ComposerPostState[]
  change: (action: PostAction) => void
  onRetryFilm: (post: ComposerPostState) => void
  disabled: boolean
  /** Leads to where all of it can be seen and changed. */
  onExpand: () => void
}

/** What a reply has besides the words in the field. */
export function ReplyParts({posts, change, onRetryFilm, disabled, onExpand}: Props) {
  const {row} = useReading()
  // The list must hold at least one post. Labels are offered when there is media, and also when
  // some are set without media, so that they can still be taken off.
  const {embed, labels} = posts[0]!
  const {media} = embed
  // The first post whose film is not done; a post without a film counts as done. Given one without
  // a film, one with a finished film and one still uploading, this is the third, and a retry from
  // the toolbar is for that post.
  const late = posts.find(post => (filmOf(post)?.status ?? 'done') !== 'done')
  return (
    <>
      {media && (
        <View testID="replyMedia" style={[row, a.gap_sm, a.pb_sm]}>
          {media.type === 'images' &&
            media.images.map(image => (
              <Thumb
                key={image.source.id}
                uri={(image.transformed ?? image.source).path}
                onRemove={() => change({type: 'embed_remove_image', image})}
              />
            ))}
          {media.type === 'gif' && (
            <Thumb
              uri={tenorUrlToZudiGifUrl(media.gif.media_formats.tinygif.url)}
              onRemove={() => change({type: 'embed_remove_gif'})}
            />
          )}
          {media.type === 'video' && media.video.asset && (
            <Thumb
              uri={media.video.asset.uri}
              video
              mimeType={media.video.asset.mimeType}
              progress={media.video.progress}
              onRemove={() => change({type: 'embed_remove_video'})}
            />
          )}
        </View>
      )}
      {posts.some(lacksPicture) && <LostPicture />}
      {(media || labels.length > 0) && (
        <ContentWarning
          labels={labels}
          onChange={next => change({type: 'update_labels', labels: next})}
          disabled={disabled}
          style={a.pb_sm}
        />
      )}
      {late && <VideoUploadToolbar video={filmOf(late)!} onRetry={() => onRetryFilm(late)} />}
      <Rest posts={posts} onExpand={onExpand} />
    </>
  )
}

/** Names what only the composer shows: nobody sends it without knowing. */
function Rest({posts, onExpand}: Pick<Props, 'posts' | 'onExpand'>) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {row} = useReading()
  const {quote, link} = posts[0]!.embed
  const more = posts.length - 1
  // Each entry is a text or something falsy that the filter drops. A reply of three posts whose
  // first has a link gives "A link · 2 more posts".
  const parts = [
    quote && t`A quoted post`,
    link && t`A link`,
    more > 0 && t`${plural(more, {one: '# more post', other: '# more posts'})}`,
  ].filter(Boolean)
  // A plain reply of one post leaves no empty row, nor a button without a name.
  if (!parts.length) return null
  return (
    <Pressable
      testID="replyRest"
      accessibilityRole="button"
      accessibilityHint={t`Shows the whole reply`}
      hitSlop={HITSLOP_10}
      onPress={onExpand}
      style={({pressed}) => [row, a.pb_sm, pressed && {opacity: 0.6}]}
    >
      <Text
        numberOfLines={1}
        style={[a.flex_shrink, a.text_sm, a.font_semi_bold, {color: palette.primary_600}]}
      >
        {parts.join(' · ')}
      </Text>
    </Pressable>
  )
}
