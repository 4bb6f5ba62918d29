/*
 * Draws what is attached to a comment in a small form. An embed is first split into its media and,
 * if there is one, a quote. Pictures and permitted GIFs become thumbnails that open the lightbox,
 * and what can't be drawn here is named by a link to the comment's own post.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, View} from 'react-native'
import type {ImageView} from '@/atproto/lexicon/embed'
import type {PostView} from '@/atproto/lexicon/feed'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {InlineLinkText} from '@/components/Link/Link'
import {postHrefOf} from '@/components/posts/open-post'
import {atoms as a, useTheme} from '@/components/theme'
import {toNiceDomain} from '@/lib/links/urls'
import {type ParsedEmbed, parseEmbed} from '@/lib/records/post'
import {mayShowGif, parseEmbedPlayerFromUrl} from '@/lib/strings/embed-player'
import {useA11y} from '@/state/device/a11y'
import {useAutoplayDisabled, useExternalEmbedsPrefs} from '@/state/preferences'
import {type LightboxImageSource, useLightboxControls} from '@/state/shell/lightbox'

const PICTURE_SIDE = 96
const GIF_SIDE = 180

/** What a comment carries: its pictures or its GIF. Anything else is named, and stands in the comment's thread. */
export function CommentEmbed({post}: {post: PostView}) {
  const choices = useExternalEmbedsPrefs()
  const parsed = parseEmbed(post.embed)
  // A quote with media comes as one embed: the media part may be drawn, while the quote can only
  // be named.
  const media = parsed.type === 'post_with_media' ? parsed.media : parsed
  const quote = parsed.type === 'post_with_media' ? parsed.view : undefined
  // Gives an element when the media can be drawn here, and otherwise something falsy, which
  // decides what NamedEmbed is given.
  const shown = () => {
    if (media.type === 'images') {
      return <CommentEmbedImages images={media.view.images} size={PICTURE_SIDE} />
    }
    if (media.type !== 'link') return
    const {uri, title} = media.view.external
    const known = parseEmbedPlayerFromUrl(uri)
    // Both must hold: the address is known as a GIF, and the reader's choices allow it. If not,
    // the link is named like any other.
    const isGif = known?.isGif && mayShowGif(known, choices)
    return isGif && <CommentEmbedExternal uri={uri} title={title} />
  }
  // Once pictures are drawn, only a quote is left to name; without them the media itself is named.
  const pictures = shown()
  return (
    <View style={a.gap_xs}>
      {pictures}
      <NamedEmbed post={post} embed={pictures ? quote : media} />
    </View>
  )
}

/** Says in a word what there is to see, and leads to it. */
function NamedEmbed({post, embed}: {post: PostView; embed: ParsedEmbed | undefined}) {
  const {t} = useLingui()
  const name = () => {
    // Types not listed here give undefined, and so does a missing embed.
    switch (embed?.type) {
      case 'link':
        // A link without a title goes by its domain.
        return embed.view.external.title || toNiceDomain(embed.view.external.uri)
      case 'video':
        return t`Video`
      case 'feed':
        return embed.view.displayName
      case 'list':
        return embed.view.name
      case 'starter_pack':
        return t`Starter pack`
      case 'post':
      // A quote that is gone, blocked or detached reads the same as one that is there; the link
      // leads to the comment in each case.
      case 'post_not_found':
      case 'post_blocked':
      case 'post_detached':
        return t`Quoted post`
    }
  }
  const words = name()
  // Covers an embed without a name as well as no embed, so no empty link is left to press.
  if (!words) return null
  return (
    <InlineLinkText
      to={postHrefOf(post)}
      label={words}
      disableMismatchWarning
      emoji
      numberOfLines={1}
      style={[a.text_sm, a.leading_snug]}
    >
      {words}
    </InlineLinkText>
  )
}

/**
 * The sizes and the place on the screen are not known here, so they are given as null.
 */
const toSource = (uri: string, thumbUri: string, alt: string): LightboxImageSource => ({
  uri,
  thumbUri,
  alt,
  type: 'image',
  thumbRect: null,
  dimensions: null,
  thumbDimensions: null,
})

interface ThumbnailProps {
  uri: string
  label: string
  side: number
  onPress: () => void
}

function Thumbnail({uri, label, side, onPress}: ThumbnailProps) {
  const {atoms} = useTheme()
  const {reduceMotionEnabled} = useA11y()
  // The hook has to stay on the left: on the right it would be skipped whenever motion is reduced,
  // and React needs it called at each drawing.
  const isQuiet = useAutoplayDisabled() || reduceMotionEnabled
  const press = useIslandPress()
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={label} {...press(onPress)}>
      <Image
        source={{uri}}
        // A GIF then plays once it is opened.
        autoplay={!isQuiet}
        contentFit="cover"
        style={[a.rounded_sm, atoms.bg_contrast_50, {width: side, height: side}]}
      />
    </Pressable>
  )
}

/** The pictures of a comment; a press shows them all, from the one that was pressed. */
export function CommentEmbedImages({images, size}: {images: ImageView[]; size: number}) {
  const {openLightbox} = useLightboxControls()
  const reading = useReading()
  // In the same order as the thumbnails, so the index of the pressed one also fits here.
  const sources = images.map(({fullsize, thumb, alt}) => toSource(fullsize, thumb, alt))
  return (
    <View style={[reading.row, a.flex_wrap, a.gap_xs]}>
      {images.map(({thumb, alt}, index) => (
        <Thumbnail
          key={thumb}
          uri={thumb}
          label={alt}
          side={size}
          onPress={() => openLightbox({images: sources, index})}
        />
      ))}
    </View>
  )
}

/** A comment's GIF. Nothing is loaded from a stranger's address: only from the known hosts of GIFs. */
export function CommentEmbedExternal({uri, title = ''}: {uri: string; title?: string}) {
  const {openLightbox} = useLightboxControls()
  // The address is parsed again because this component is exported and takes any text. The
  // reader's choices are not asked here; CommentEmbed does that before it draws one.
  const known = parseEmbedPlayerFromUrl(uri)
  if (!known?.isGif) return null
  // The same address serves as thumbnail and as full picture.
  const picture = known.playerUri
  return (
    <Thumbnail
      uri={picture}
      label={title}
      side={GIF_SIDE}
      onPress={() => openLightbox({images: [toSource(picture, picture, title)], index: 0})}
    />
  )
}
