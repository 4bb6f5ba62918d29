/*
 * Draws one post of the thread: avatar, text field, remove button, and whatever is embedded.
 * Typing, pasting, links and removals become actions that carry the post's id and go up through
 * dispatch; the changed post comes back as a prop. Embeds works on the same post with a narrower
 * dispatch that already knows the id. AVATAR and placesLeft are shared with the reply header and
 * the footer, so that sizes and picture limits agree between them.
 */
import {useLingui} from '@lingui/react/macro'
import {type Dispatch, memo, useEffect, useRef} from 'react'
import {type TextInputInstance, View} from 'react-native'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {LazyQuoteEmbed} from '@/components/post/embeds/LazyQuoteEmbed'
import {atoms as a, useTheme} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {createComposerImage} from '@/state/composer/gallery'
import {
  type ComposerAction,
  type ComposerPostState,
  MAX_IMAGES,
  type PostAction,
} from '@/state/composer/state'
import {ComposerVideo} from './embeds/ComposerVideo'
import {ExternalEmbedGif} from './embeds/ExternalEmbedGif'
import {ExternalEmbedLink} from './embeds/ExternalEmbedLink'
import {GifAltTextDialog} from './embeds/GifAltText'
import {ExternalEmbedRemoveBtn} from './embeds/RemoveButton'
import {Gallery} from './media/Gallery'
import {ComposerTextInput} from './text/ComposerTextInput'

interface Props {
  post: ComposerPostState
  dispatch: Dispatch<ComposerAction>
  /**
   * Undefined until the profile has loaded; the avatar is then drawn without picture or name. An
   * empty display name gives way to the handle.
   */
  author: Pick<ProfileViewBasic, 'avatar' | 'handle' | 'displayName'> | undefined
  isReply: boolean
  isFirst: boolean
  isLast: boolean
  /**
   * The post the footer's tools act on. Others are dimmed to 0.6 but can still be pressed, and
   * focusing one makes it active through focus_post.
   */
  isActive: boolean
  /** The post before it has gone: the keyboard moves here. */
  needsFocus: boolean
  /**
   * Called right after the focus was asked for, so that the parent can lower the flag behind
   * needsFocus.
   */
  onFocused: () => void
  editable: boolean
}

/**
 * Also used for the post being answered, so that both avatars, and the lines beneath them, stand
 * in one column.
 */
export const AVATAR = 42

/** One post of the thread that is being written. A letter, or a film on its way, redraws its own post alone. */
export const ComposerPost = memo(function ComposerPost({
  post,
  dispatch,
  author,
  isReply,
  isFirst,
  isLast,
  isActive,
  needsFocus,
  onFocused,
  editable,
}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const reading = useReading()
  const field = useRef<TextInputInstance>(null)
  // autoFocus works when a field is mounted. When a neighbour is removed this field is already
  // there, so focus has to be given by hand. onFocused must lower the flag, or a later run of this
  // effect would take the focus again.
  useEffect(() => {
    if (!needsFocus) return
    field.current?.focus()
    onFocused()
  }, [needsFocus, onFocused])

  const postId = post.id
  // Adds the post's id, so that the parts below need to know only what changes, not where.
  const change = (postAction: PostAction) => dispatch({type: 'update_post', postId, postAction})
  // Position comes before kind: the second post of a reply says 'Add another post', while the
  // first says 'Your reply'. Outside a reply the first asks 'What's new?'.
  const placeholder = !isFirst ? t`Add another post` : isReply ? t`Your reply` : t`What's new?`
  // A pasted picture has to be made into a composer image before it is dispatched, so it shows up
  // a moment after the paste.
  const addPicture = async (file: {path: string; width: number; height: number; mime: string}) =>
    change({type: 'embed_add_images', images: [await createComposerImage(file)]})
  // A sole post has no remove button, which keeps the thread from being emptied here.
  const isAlone = isFirst && isLast
  const {quote} = post.embed
  // With nothing embedded and no other posts, the field starts 4 lines high; otherwise it takes 1
  // and leaves the room to the rest.
  const isBare = !quote && !post.embed.media && !post.embed.link
  // The thin line under the avatar leads to the next post, so the last one goes without. The quote
  // is drawn with pointer events off: a press on it does not open it, while its remove button lies
  // outside that view and still works.
  return (
    <View style={[reading.row, a.px_lg, a.gap_md, {opacity: isActive ? 1 : 0.6}]}>
      <View style={a.align_center}>
        <UserAvatar
          size={AVATAR}
          avatar={author?.avatar}
          name={author?.displayName || author?.handle}
        />
        {!isLast && (
          <View
            style={[
              a.flex_1,
              a.rounded_full,
              {width: 2, marginVertical: 4, backgroundColor: palette.contrast_100},
            ]}
          />
        )}
      </View>
      <View style={[a.flex_1, a.pb_lg, {paddingTop: 10}]}>
        <View style={[reading.row, a.align_start, a.gap_sm]}>
          <View style={a.flex_1}>
            <ComposerTextInput
              ref={field}
              label={isReply && isFirst ? t`Your reply` : t`Your post`}
              placeholder={placeholder}
              richtext={post.richtext}
              setRichText={richtext => change({type: 'update_richtext', richtext})}
              onPhotoPasted={addPicture}
              onNewLink={uri => change({type: 'embed_add_uri', uri})}
              onFocus={() => dispatch({type: 'focus_post', postId})}
              autoFocus
              isAlone={isAlone}
              editable={editable}
              lines={isBare && isAlone ? 4 : 1}
            />
          </View>
          {!isAlone && (
            <Button
              label={t`Remove this post`}
              size="tiny"
              shape="round"
              color="secondary"
              variant="ghost"
              disabled={!editable}
              onPress={() => dispatch({type: 'remove_post', postId})}
            >
              <ButtonIcon icon={Close} size="sm" />
            </Button>
          )}
        </View>
        <Embeds post={post} dispatch={change} />
        {quote && (
          <View>
            <View style={a.pointer_events_none}>
              <LazyQuoteEmbed uri={quote.uri} />
            </View>
            <ExternalEmbedRemoveBtn
              onRemove={() => change({type: 'embed_remove_quote'})}
              style={{top: 16}}
            />
          </View>
        )}
      </View>
    </View>
  )
})

interface EmbedsProps {
  post: ComposerPostState
  /**
   * Takes bare post actions; the caller has already bound the id.
   */
  dispatch: Dispatch<PostAction>
}

/**
 * Media is a single value of one type, so at most one of gallery, film and GIF is drawn. Media
 * also comes before a link: a post with both shows the media alone. The quote is not drawn here,
 * as it can stand beside either.
 */
function Embeds({post: {embed}, dispatch}: EmbedsProps) {
  const {media, link, quote} = embed
  if (media?.type === 'images') return <Gallery images={media.images} dispatch={dispatch} />
  if (media?.type === 'video') return <ComposerVideo video={media.video} dispatch={dispatch} />
  if (media?.type === 'gif') {
    return (
      <View style={a.mt_md}>
        <ExternalEmbedGif gif={media.gif} onRemove={() => dispatch({type: 'embed_remove_gif'})} />
        <GifAltTextDialog
          gif={media.gif}
          altText={media.alt}
          onSubmit={alt => dispatch({type: 'embed_update_gif', alt})}
        />
      </View>
    )
  }
  // No media is left at this point. Without a link there is nothing to draw, not even the margin.
  if (!link) return null
  return (
    <View style={a.mt_md}>
      <ExternalEmbedLink
        uri={link.uri}
        hasQuote={!!quote}
        onRemove={() => dispatch({type: 'embed_remove_link'})}
      />
    </View>
  )
}

/** How many more pictures the post takes. */
export const placesLeft = ({embed: {media}}: ComposerPostState) =>
  MAX_IMAGES - (media?.type === 'images' ? media.images.length : 0)
