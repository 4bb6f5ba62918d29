/*
 * Draws the tools under the post that is being written: the state of a film on its way, a
 * suggested language, who may interact, languages, pictures, GIF, title, the character count and
 * another post. It keeps no composer state itself. What is picked becomes an action on this one
 * post, while the gate settings and a new post are actions on the whole thread. Films and the
 * title go through callbacks, since the parent handles them outside this dispatch.
 */
import {useLingui} from '@lingui/react/macro'
import {type Dispatch, useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {GifSelectDialog} from '@/components/gif-picker/GifSelectDialog'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {TextSize_Stroke2_Corner0_Rounded as Title} from '@/components/icons/TextSize'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_GRAPHEME_LENGTH} from '@/lib/constants'
import {dismissKeyboard, useKeyboardHeight} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {createComposerImage} from '@/state/composer/gallery'
import {filmOf, hasContent} from '@/state/composer/readiness'
import type {
  ComposerAction,
  ComposerPostState,
  ComposerThread,
  PostAction,
} from '@/state/composer/state'
import type {VideoState} from '@/state/video-upload/state'
import {CharProgress} from './CharProgress'
import {placesLeft} from './ComposerPost'
import type {PickedAsset} from './media/picking'
import {SelectMediaButton} from './media/SelectMediaButton'
import {PostLanguagesBtn} from './settings/PostLanguages'
import {SuggestedLanguage} from './settings/SuggestedLanguage'
import {ThreadgateBtn} from './settings/ThreadgateBtn'
import {ToolbarButton} from './ToolbarButton'
import {VideoUploadToolbar} from './VideoUploadToolbar'

interface Props {
  /** The post that is being written. */
  post: ComposerPostState
  /**
   * Read here for its postgate and threadgate, which hold for the thread and not for the single
   * post.
   */
  thread: ComposerThread
  isReply: boolean
  dispatch: Dispatch<ComposerAction>
  /**
   * Turns off the buttons that change the post or thread; the parent sets it while a post is being
   * sent.
   */
  disabled: boolean
  /** What is added to the post as it goes out. */
  extraLength: number
  /** Pictures or a film are being picked, or no longer. */
  onPicking: (isPicking: boolean) => void
  /**
   * A film takes this way instead of embed_add_images, because the parent has to start its upload.
   */
  onFilm: (film: PickedAsset) => void
  onRetryFilm: (film: VideoState) => void
  /**
   * True also for a title that is still empty: it tells whether the field is there, not whether
   * something is written in it.
   */
  hasTitle: boolean
  onToggleTitle: () => void
}

/** From here on one may want to know how much is left. */
const COUNTS_FROM = MAX_GRAPHEME_LENGTH - 60

/** The composer's tools, over the keyboard. */
export function ComposerFooter(props: Props) {
  const {post, thread, isReply, dispatch, disabled, hasTitle} = props
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const row = [reading.row, a.align_center]
  const {bottom} = useSafeAreaInsets()
  // The bottom inset keeps the tools clear of the screen's edge. With the keyboard up they sit
  // above it, and the inset would leave a gap, so it becomes 0.
  const isKeyboardUp = useKeyboardHeight() > 0
  // The GIF dialog stays mounted at the end of the footer and is opened through this ref.
  const gifs = useRef<{open: () => void}>(null)
  const {media} = post.embed
  // Bound to the id of the post shown in this render. Pictures are prepared asynchronously, so if
  // another post becomes active meanwhile, they still land in the post they were picked for. They
  // arrive in one action, in the order picked.
  const change = (postAction: PostAction) =>
    dispatch({type: 'update_post', postId: post.id, postAction})
  // Two cases close the picker. With MAX_IMAGES pictures, placesLeft is 0. With a GIF or a film,
  // placesLeft still gives MAX_IMAGES, as it counts pictures alone, so the second test is needed.
  // A post with some pictures stays open, but for pictures only.
  const isFull = placesLeft(post) === 0 || (!!media && media.type !== 'images')
  // The upload toolbar is shown until the film's status is 'done'; after that the film is seen in
  // the post alone.
  const film = filmOf(post)
  // The count covers what will be sent, not just what is typed. With 10 added characters, the
  // counter appears once the text itself is 70 short of the limit, since 60 are then left.
  const length = post.shortenedGraphemeLength + props.extraLength

  return (
    <View style={{paddingBottom: isKeyboardUp ? 0 : bottom}}>
      {film && film.status !== 'done' && (
        <VideoUploadToolbar video={film} onRetry={() => props.onRetryFilm(film)} />
      )}
      <SuggestedLanguage richtext={post.richtext} />
      <View style={[row, a.px_lg, a.gap_sm, a.py_sm]}>
        {!isReply && (
          <ThreadgateBtn
            postgate={thread.postgate}
            onChangePostgate={postgate => dispatch({type: 'update_postgate', postgate})}
            threadgateAllowUISettings={thread.threadgate}
            onChangeThreadgateAllowUISettings={threadgate =>
              dispatch({type: 'update_threadgate', threadgate})
            }
            disabled={disabled}
          />
        )}
        <PostLanguagesBtn disabled={disabled} />
      </View>
      <View
        style={[
          row,
          a.px_sm,
          {borderTopWidth: StyleSheet.hairlineWidth, minHeight: 52},
          atoms.border_contrast_low,
        ]}
      >
        <SelectMediaButton
          selectionCountRemaining={placesLeft(post)}
          picturesOnly={media?.type === 'images'}
          disabled={disabled || isFull}
          onPicking={props.onPicking}
          onFilm={props.onFilm}
          onSelect={async pictures =>
            change({
              type: 'embed_add_images',
              images: await Promise.all(
                pictures.map(({uri, mimeType, fileSize, width, height}) =>
                  createComposerImage({
                    ...{path: uri, mime: mimeType, size: fileSize, width, height},
                  }),
                ),
              ),
            })
          }
        />
        <ToolbarButton
          testID="openGifBtn"
          label={t`Add a GIF`}
          disabled={disabled || !!media}
          onPress={() => {
            // The keyboard goes first, so that it does not stand over the dialog.
            dismissKeyboard()
            gifs.current?.open()
          }}
        >
          <View
            style={[
              a.rounded_xs,
              {borderWidth: 1.7, borderColor: palette.primary_600, paddingHorizontal: 3},
            ]}
          >
            <Text
              allowFontScaling={false}
              style={[a.font_bold, {fontSize: 11, lineHeight: 16, color: palette.primary_600}]}
            >
              GIF
            </Text>
          </View>
        </ToolbarButton>
        {!isReply && (
          <ToolbarButton
            testID="composerTitleBtn"
            label={hasTitle ? t`Take the title away` : t`Add a title`}
            icon={Title}
            disabled={disabled}
            onPress={props.onToggleTitle}
          />
        )}
        <View style={a.flex_1} />
        {length >= COUNTS_FROM && <CharProgress count={length} size={24} style={a.mx_sm} />}
        {!isReply && (
          <ToolbarButton
            testID="composerAddPost"
            label={t`Add another post`}
            icon={Plus}
            disabled={disabled || !hasContent(post)}
            onPress={() => dispatch({type: 'add_post'})}
          />
        )}
      </View>
      <GifSelectDialog
        controlRef={gifs}
        onSelectGif={gif => change({type: 'embed_add_gif', gif})}
      />
    </View>
  )
}
