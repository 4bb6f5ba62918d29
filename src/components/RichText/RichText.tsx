/*
 * Draws a text value as one `Text` in which some segments become nested pieces: bold titles,
 * mentions, links and tags. `RichText` cuts the value into segments, `isPlain` decides which stay
 * bare strings, and the others go to `Piece`, which takes the first kind that fits. The two must
 * agree: the last case in `Piece` is right because `isPlain` has held back every segment with
 * nothing to draw. A value without facets skips all this and is drawn as its text.
 */
import {useLingui} from '@lingui/react/macro'
import type {StyleProp, TextStyle} from 'react-native'
import type {Segment, RichText as Value} from '@/atproto/rich-text/rich-text'
import {KitDirection} from '@/components/kit/direction'
import {readingOf} from '@/components/kit/reading'
import {InlineLinkText} from '@/components/Link/Link'
import {useLink} from '@/components/Link/useLink'
import {Span, Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {makeSearchLink, makeTagLink} from '@/lib/links/makers'
import {startsRightToLeft} from './direction'

interface Props {
  value: Value
  style?: StyleProp<TextStyle>
  /** Lines before the text is cut. */
  numberOfLines?: number
  /** Nothing in the text can be pressed: what is around it is. */
  disableLinks?: boolean
  enableTags?: boolean
  /** With it, a held tag opens this author's posts with the tag. */
  authorHandle?: string
  shouldProxyLinks?: boolean
  selectable?: boolean
  testID?: string
}

const TITLE = 'com.mirvak.richtext.facet#title'

const isTitle = ({facet}: Segment) => !!facet?.features.some(({$type}) => $type === TITLE)

/** A text with the links, mentions and tags in it, each side of the page it belongs to. */
export function RichText({
  value,
  style,
  numberOfLines,
  disableLinks = false,
  enableTags = false,
  authorHandle,
  shouldProxyLinks,
  selectable,
  testID,
}: Props) {
  // The whole text is judged by its first letter, so digits or signs before it don't count. A text
  // without a letter, such as "12:30", reads from left to right.
  const {rtl, textStart} = readingOf(startsRightToLeft(value.text))
  const options = {disableLinks, enableTags, authorHandle, shouldProxyLinks}
  const text = (
    <Text
      emoji
      testID={testID}
      numberOfLines={numberOfLines}
      selectable={selectable}
      style={[a.text_md, a.leading_normal, textStart, style]}
    >
      {value.facets
        ? value
            .segments()
            .map((segment, index) =>
              isPlain(segment, options) ? (
                segment.text
              ) : (
                <Piece key={index} segment={segment} {...options} />
              ),
            )
        : value.text}
    </Text>
  )
  // Of several pieces the text view can't tell the script, and would take that of the app.
  return value.facets ? <KitDirection rtl={rtl}>{text}</KitDirection> : text
}

type Options = Pick<Props, 'disableLinks' | 'enableTags' | 'authorHandle' | 'shouldProxyLinks'>

/**
 * A mention without such a did has no profile to open, so by itself it stays plain words.
 */
const isResolved = ({mention}: Segment) => !!mention?.did.startsWith('did:')

/**
 * A title is asked for first, as it is bold but can't be pressed: it is drawn even with
 * `disableLinks`. A tag without `enableTags` is plain, unless the segment also has a link or a
 * resolved mention.
 */
function isPlain(segment: Segment, {disableLinks, enableTags}: Options): boolean {
  if (isTitle(segment)) return false
  return disableLinks || !(isResolved(segment) || segment.link || (segment.tag && enableTags))
}

function Piece({segment, authorHandle, shouldProxyLinks}: Options & {segment: Segment}) {
  const {t} = useLingui()
  const {text, link, tag} = segment
  if (isTitle(segment)) {
    return (
      <Span emoji style={a.font_bold}>
        {text}
      </Span>
    )
  }
  if (isResolved(segment)) {
    return (
      <InlineLinkText
        to={`/profile/${segment.mention?.did}`}
        label={t`Mention of ${text}`}
        disableMismatchWarning
      >
        {text}
      </InlineLinkText>
    )
  }
  if (link) {
    return (
      <InlineLinkText to={link.uri} label={text} shouldProxy={shouldProxyLinks}>
        {text}
      </InlineLinkText>
    )
  }
  // What gets here has a tag and `enableTags`, since `isPlain` kept the rest out. The empty
  // fallback only satisfies the type.
  return <TagLink tag={tag?.tag ?? ''} text={text} authorHandle={authorHandle} />
}

function TagLink({tag, text, authorHandle}: {tag: string; text: string; authorHandle?: string}) {
  const {t} = useLingui()
  const query = `#${tag}`
  // A hook can't be called on a condition, so the link is made without an author too; its
  // `onPress` is then not handed on.
  const ofAuthor = useLink({to: makeSearchLink({query, from: authorHandle}), displayText: ''})
  return (
    <InlineLinkText
      to={makeTagLink(query)}
      label={t`Posts with ${query}`}
      onLongPress={authorHandle ? ofAuthor.onPress : undefined}
    >
      {text}
    </InlineLinkText>
  )
}
