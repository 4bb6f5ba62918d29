/*
 * Draws one post of the thread, with its author's picture, its field, its embeds and the reminder
 * to describe them, and carries changes back to the shared writing. Post and field find their data
 * by `postId` in what is written at `at`, each selecting just the parts it draws. Because the
 * words are selected in PostField alone, typing need not redraw the embeds around it. Changes to
 * this post go through `changePost`, while removing it or moving the focus concerns the thread and
 * goes through `act`.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {type TextInputInstance, View} from 'react-native'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {showNotice} from '@/components/NoticeSheet'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {atoms as a, useTheme} from '@/components/theme'
import {announce} from '@/platform/accessibility'
import {act} from '@/state/composer/changes'
import {changePost} from '@/state/composer/films'
import {createComposerImage} from '@/state/composer/gallery'
import {hasContent, lacksAltText} from '@/state/composer/readiness'
import type {ComposerPostState, PostAction} from '@/state/composer/state'
import {getWritten, useWritten, type Written} from '@/state/composer/written'
import {useChanges} from '@/state/shell/noticed'
import {AltTextReminder} from './AltTextReminder'
import {PostEmbeds} from './embeds/PostEmbeds'
import {SoundLine} from './embeds/SoundLine'
import {usePastePictures} from './media/usePastePictures'
import {ContentWarning} from './settings/ContentWarning'
import {ComposerTextInput} from './text/ComposerTextInput'

interface Props {
  at: string
  postId: string
  author: Pick<ProfileViewBasic, 'avatar' | 'handle' | 'displayName'> | undefined
  isReply: boolean
  isFirst: boolean
  isLast: boolean
  isActive: boolean
  editable: boolean
  /**
   * The same object reaches all posts of the thread. The post it names passes it on to its
   * reminder as `asked`; the others that lack a description show the reminder without it.
   */
  undescribed: {postId: string} | undefined
}

/**
 * ComposerReplyTo uses this size too, so that the pictures and the lines below them stand in one
 * column.
 */
export const AVATAR = 42

/**
 * Looks the post up by id and not by index, since indexes shift when a post before it is removed.
 * It gives undefined once the post is gone, which the selectors below have to bear.
 */
const postIn = ({state}: Written, postId: string): ComposerPostState | undefined =>
  state.thread.posts.find(({id}) => id === postId)

/** One post of the thread that is being written. */
export function ComposerPost(props: Props) {
  const {at, postId, author, isFirst, isLast, isActive, editable, undescribed} = props
  const {t} = useLingui()
  const {palette} = useTheme()
  const reading = useReading()
  const embed = useWritten(at, now => postIn(now, postId)?.embed)
  const labels = useWritten(at, now => postIn(now, postId)?.labels)
  // Followed live, so the reminder goes away as soon as this post lacks no description, even while
  // `undescribed` is still set. Both are needed: a missing description alone shows nothing until
  // the reminder has been asked for.
  const lacksWords = useWritten(at, now => {
    const post = postIn(now, postId)
    return post && lacksAltText(post)
  })
  // Bound to this post, so that PostEmbeds and ContentWarning can send actions without knowing
  // which post they stand in.
  const dispatch = (action: PostAction) => changePost({at, postId}, action)
  const remove = async () => {
    // Read at the moment of the press and not taken from a render, so the question depends on what
    // the post holds now. An empty post goes without being asked about. The `!` relies on
    // something being written at `at` while the post is on screen.
    const post = postIn(getWritten(at)!, postId)
    if (post && hasContent(post)) {
      const answer = await showNotice({
        title: t`Discard this post?`,
        body: t`What you have written will be lost.`,
        actions: [
          {key: 'discard', label: t`Discard`, tone: 'strong'},
          {key: 'stay', label: t`Keep writing`},
        ],
      })
      // Anything but a plain yes keeps the post, so an answer that is neither of the two keys
      // loses nothing.
      if (answer !== 'discard') return
    }
    act(at, {type: 'remove_post', postId})
  }
  const media = embed?.media
  // The pictures come up beside the words, and nothing else says that they are there.
  useChanges(media?.type === 'images' ? media.images.length : 0, count =>
    announce(t`${plural(count, {one: '# photo', other: '# photos'})}`),
  )
  // A lone post has no button to remove it, so the thread cannot be emptied from here. It also
  // gets a field of four lines while it has no embed. With two posts neither is alone: both fields
  // start from one line and both have the button.
  const isAlone = isFirst && isLast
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
            <PostField {...props} lines={isAlone && !hasEmbed(embed) ? 4 : 1} />
          </View>
          {!isAlone && (
            <Button
              label={t`Remove this post`}
              size="tiny"
              shape="round"
              color="secondary"
              variant="ghost"
              disabled={!editable}
              onPress={() => void remove()}
            >
              <ButtonIcon icon={Close} size="sm" />
            </Button>
          )}
        </View>
        {embed && (
          <View style={!editable && a.pointer_events_none}>
            <PostEmbeds embed={embed} dispatch={dispatch} />
            {(embed.media || !!labels?.length) && (
              <ContentWarning
                labels={labels ?? []}
                onChange={next => dispatch({type: 'update_labels', labels: next})}
                disabled={!editable}
                style={a.mt_sm}
              />
            )}
            {isFirst && <SoundLine at={at} />}
          </View>
        )}
        {undescribed && lacksWords && (
          <AltTextReminder
            asked={undescribed.postId === postId ? undescribed : undefined}
            error={t`Describe every picture and video first: you asked to be reminded.`}
          />
        )}
      </View>
    </View>
  )
}

/**
 * Checks the parts and not the object, as an embed may be there with nothing in it. For undefined
 * and for `{}` the answer is false, for an embed with just a link it is true.
 */
const hasEmbed = ({quote, media, link}: ComposerPostState['embed'] = {}) =>
  !!(quote || media || link)

/** Where the post's words are written. It hears of nothing else. */
function PostField({
  at,
  postId,
  isReply,
  isFirst,
  isLast,
  isActive,
  editable,
  lines,
}: Props & {lines: number}) {
  const {t} = useLingui()
  const field = useRef<TextInputInstance>(null)
  const richtext = useWritten(at, now => postIn(now, postId)?.richtext)
  const offeredLinks = useWritten(at, now => postIn(now, postId)?.offeredLinks)
  // The flag belongs to the whole thread, so it is joined with `isActive`: several fields may see
  // it raised, but the active one alone answers it.
  const needsFocus = useWritten(at, ({state}) => state.mutableNeedsFocusActive) && isActive
  useEffect(() => {
    if (!needsFocus) return
    field.current?.focus()
    const now = getWritten(at)
    // Lowered in place once the field has been focused. Left raised, it would pull the keyboard to
    // whichever post becomes active next, even where nothing asked for it.
    if (now) now.state.mutableNeedsFocusActive = false
  }, [at, needsFocus])
  // Of posts that come all at once, only the active one gets the keyboard; a new one always does.
  const [autoFocus] = useState(() => isActive || !getWritten(at)?.state.mutableNeedsFocusActive)
  const pastePictures = usePastePictures({at, postId})
  // This has to stay below the hooks, which must run in the same order on each render. It covers
  // the moment in which the post has left the thread but its field is still mounted.
  if (!richtext || !offeredLinks) return null
  const place = {at, postId}
  return (
    <ComposerTextInput
      ref={field}
      label={isReply && isFirst ? t`Your reply` : t`Your post`}
      placeholder={!isFirst ? t`Add another post` : isReply ? t`Your reply` : t`What’s new?`}
      richtext={richtext}
      offeredLinks={offeredLinks}
      setRichText={(next, offered) =>
        changePost(place, {type: 'update_richtext', richtext: next, offeredLinks: offered})
      }
      onPhotoPasted={async file =>
        changePost(place, {type: 'embed_add_images', images: [await createComposerImage(file)]})
      }
      onPicturesPasted={pastePictures}
      onNewLink={uri => changePost(place, {type: 'embed_add_uri', uri})}
      onFocus={() => act(at, {type: 'focus_post', postId})}
      autoFocus={autoFocus}
      isAlone={isFirst && isLast}
      editable={editable}
      lines={lines}
    />
  )
}
