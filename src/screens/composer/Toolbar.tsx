/*
 * Offers the tools that add something to the active post, and counts its characters once the limit
 * is near. What the buttons allow is read from the written state under `at` through small
 * selectors, and their effects go back through `changePost`, `change` and `act`. Additions to a
 * post name its id, so pictures that take a while to prepare still reach the post they were picked
 * for, even if another has become active meanwhile. While `disabled` is set, the tools fade out as
 * well as refuse presses.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {GifSelectDialog} from '@/components/composer/gif-picker/GifSelectDialog'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {TextSize_Stroke2_Corner0_Rounded as Title} from '@/components/icons/TextSize'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {HAS_GIFS} from '@/lib/api/gifs'
import {MAX_GRAPHEME_LENGTH} from '@/lib/posts/limits'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useMirvakIsAdult} from '@/state/age/adult-flag'
import {act} from '@/state/composer/changes'
import {openCameraFromComposer} from '@/state/composer/composer-camera'
import {changePost} from '@/state/composer/films'
import {createComposerImage} from '@/state/composer/gallery'
import {activePost, hasContent} from '@/state/composer/readiness'
import {placesLeft} from '@/state/composer/state'
import {addedLength} from '@/state/composer/title'
import {change, getWritten, useWritten} from '@/state/composer/written'
import {CharProgress} from './CharProgress'
import {SelectMediaButton} from './media/SelectMediaButton'
import {ToolbarButton} from './ToolbarButton'
import {useAddFilm} from './useAddFilm'

export interface ToolbarProps {
  at: string
  isReply: boolean
  /**
   * Goes to the counter only, since a sound can add to the length of the first post.
   */
  hasSound: boolean
  disabled: boolean
  onSell: () => void
}

/** What one can put into the post that is being written. */
export function Toolbar({at, isReply, hasSound, disabled, onSell}: ToolbarProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  // Only a plain false hides the selling tool. Any other answer, such as undefined, leaves it in
  // place.
  const isTooYoung = useMirvakIsAdult() === false
  // The GIF dialog puts its `open` in here. It is null until then, which is why the press below
  // calls it optionally.
  const gifs = useRef<{open: () => void}>(null)
  /** What the title said when it was taken away: a press by mistake costs no word. */
  const lastTitle = useRef('')
  const addFilm = useAddFilm(at)
  const postId = useWritten(at, ({state}) => activePost(state).id) ?? ''
  // Media of any type turns the GIF button off. Pictures still leave the media button on, for more
  // pictures only, as long as there are places.
  const media = useWritten(at, ({state}) => activePost(state).embed.media?.type)
  // With nothing written under `at` this is 0, which turns off both the media button and the
  // camera.
  const places = useWritten(at, ({state}) => placesLeft(activePost(state))) ?? 0
  const isEmpty = useWritten(at, ({state}) => !hasContent(activePost(state)))
  // Compared with undefined because an empty title is a title too: right after it is added, before
  // a word is typed, the button must already offer to remove it.
  const hasTitle = useWritten(at, ({title}) => title !== undefined)
  return (
    <View
      style={[{borderTopWidth: StyleSheet.hairlineWidth, minHeight: 52}, atoms.border_contrast_low]}
    >
      <ToolbarWrapper isShown={!disabled}>
        <View style={[row, a.align_center, a.px_sm, {minHeight: 52}]}>
          <SelectMediaButton
            selectionCountRemaining={places}
            picturesOnly={media === 'images'}
            disabled={disabled || places === 0}
            onFilm={film => void addFilm(postId, film)}
            onSelect={async pictures =>
              changePost(
                {at, postId},
                {
                  type: 'embed_add_images',
                  images: await Promise.all(
                    pictures.map(({uri, mimeType, fileSize, ...sides}) =>
                      createComposerImage({path: uri, mime: mimeType, size: fileSize, ...sides}),
                    ),
                  ),
                },
              )
            }
          />
          <ToolbarButton
            testID="openCameraBtn"
            label={t`Open the camera`}
            icon={Camera}
            disabled={disabled || places === 0}
            onPress={openCameraFromComposer}
          />
          {HAS_GIFS && (
            <ToolbarButton
              testID="openGifBtn"
              label={t`Add a GIF`}
              disabled={disabled || !!media}
              onPress={() => {
                // The keyboard goes first, so that it does not stay up under the dialog.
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
          )}
          {!isReply && (
            <ToolbarButton
              testID="composerTitleBtn"
              label={hasTitle ? t`Remove the title` : t`Add a title`}
              icon={Title}
              disabled={disabled}
              onPress={() => {
                // Read at the moment of the press, not taken from the last render. The empty
                // object stands in when nothing is written under `at`.
                const {title} = getWritten(at) ?? {}
                // With the title "News", the first press stores undefined and the next line keeps
                // "News"; the second press puts "News" back and empties the memory. The updater
                // reads `lastTitle.current`, so `change` has to run it before the next line
                // overwrites that value.
                change(at, () => ({title: title === undefined ? lastTitle.current : undefined}))
                lastTitle.current = title ?? ''
              }}
            />
          )}
          {!isReply && !isTooYoung && (
            <ToolbarButton
              testID="composerSellBtn"
              label={t`Sell something with this post`}
              icon={Bag}
              disabled={disabled}
              onPress={onSell}
            />
          )}
          <View style={a.flex_1} />
          <Counter at={at} hasSound={hasSound} />
          {!isReply && (
            <ToolbarButton
              testID="composerAddPost"
              label={t`Add another post`}
              icon={Plus}
              disabled={disabled || isEmpty}
              onPress={() => act(at, {type: 'add_post'})}
            />
          )}
        </View>
      </ToolbarWrapper>
      <GifSelectDialog
        controlRef={gifs}
        onSelectGif={gif => changePost({at, postId}, {type: 'embed_add_gif', gif})}
      />
    </View>
  )
}

/** The tools are there while one can use them. */
function ToolbarWrapper({isShown, children}: {isShown: boolean; children: ReactNode}) {
  // Starts at 0, so tools that are usable from the beginning fade in as well.
  const shown = useSharedValue(0)
  // Only the opacity changes: the children stay mounted and keep their room. Being invisible does
  // not stop a touch, so the buttons inside need their own `disabled` too.
  useEffect(() => shown.set(withTiming(isShown ? 1 : 0, {duration: 400})), [isShown, shown])
  // Reads the shared value in the animated style, so the fade runs without rendering the tools
  // again for each frame.
  const fading = useAnimatedStyle(() => ({opacity: shown.get()}))
  return (
    <Animated.View aria-hidden={!isShown} style={fading}>
      {children}
    </Animated.View>
  )
}

/** From here on one may want to know how much is left. */
const COUNTS_FROM = MAX_GRAPHEME_LENGTH - 60

/**
 * Subscribes to the length by itself, so the toolbar above does not have to read a number that
 * changes with the typing.
 */
function Counter({at, hasSound}: Pick<ToolbarProps, 'at' | 'hasSound'>) {
  const length =
    useWritten(at, ({state, title}) => {
      // Title and sound weigh on the first post alone. If they add 20, a first post of 230
      // graphemes counts as 250, while the same words in the second post count as 230.
      const {thread, activePostIndex} = state
      const added = activePostIndex === 0 ? addedLength(thread, {title, hasSound}) : 0
      return activePost(state).shortenedGraphemeLength + added
    }) ?? 0
  // With 61 graphemes left this gives false, which React draws as nothing; with 60 left the ring
  // appears. It stays once the limit is passed, as there is no upper bound.
  return length >= COUNTS_FROM && <CharProgress count={length} size={24} style={a.mx_sm} />
}
