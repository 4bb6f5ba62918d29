import {type ComponentProps, type RefObject, useRef, useState} from 'react'
import type {TextInputInstance} from 'react-native'
import {View} from 'react-native'
import type {Segment} from '@/atproto/rich-text/rich-text'
import {RichText} from '@/atproto/rich-text/rich-text'
import {useKitRTL} from '@/components/kit/direction'
import {readingOf} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {useAutoFocus} from '@/platform/auto-focus'
import {isTyping} from '@/platform/keyboard/views'
import {PasteArea} from '@/platform/paste-area'
import type {ImageFile} from '@/platform/photos'
import {picking} from '@/platform/picking'
import {StyledInput} from '@/platform/styled-input'
import {createLinkFinder} from '@/state/composer/link-finder'
import {getMentionAt, insertMentionAt} from '@/state/composer/mentions'
import {Autocomplete} from './Autocomplete'
import {type PendingMention, restoreMention} from './pending-mention'

interface Props extends Pick<ComponentProps<typeof StyledInput>, 'onFocus' | 'placeholder'> {
  ref: RefObject<TextInputInstance | null>
  label: string
  richtext: RichText
  /** Links that are to be offered no more. */
  offeredLinks: readonly string[]
  setRichText: (richtext: RichText, offeredLinks: readonly string[]) => void
  /** A link to a picture was written: here is the picture. */
  onPhotoPasted: (image: ImageFile) => void
  /** Pictures were pasted: here are their files. */
  onPicturesPasted: (paths: readonly string[]) => void
  /** A link was written that the post could show. */
  onNewLink: (uri: string) => void
  autoFocus?: boolean
  /** There is no other field that the keyboard could have gone to. */
  isAlone: boolean
  editable: boolean
  /** The least height, in lines. */
  lines: number
}

/** The phone's keyboard may put back a word it had corrected, just after a mention took its place. */
const MENTION_HOLDS = 1500

/** What closes while the composer opens (a sheet, an island) puts the keyboard away as it goes. */
const SETTLES = 700

/** Where a post is written. Mentions, links and tags stand out as they will in the post. */
export function ComposerTextInput({
  ref,
  label,
  richtext,
  offeredLinks,
  setRichText,
  onPhotoPasted,
  onPicturesPasted,
  onNewLink,
  autoFocus = false,
  isAlone,
  editable,
  lines,
  ...rest
}: Props) {
  const {atoms, palette} = useTheme()
  const {fonts} = useAlf()
  const appRTL = useKitRTL()
  const {text} = richtext
  const rtl = text.trim() ? startsRightToLeft(text) : appRTL
  const [prefix, setPrefix] = useState('')
  const now = useRef({text, cursor: text.length})
  // One goes on at the end of a text that is there already.
  const [wanted, setWanted] = useState(() => (text ? atPlace(text.length) : undefined))
  const pending = useRef<PendingMention>(undefined)
  const [findLinks] = useState(() => createLinkFinder(text, offeredLinks))
  const [settledAt, setSettledAt] = useState(() => Date.now() + SETTLES)
  useAutoFocus(ref, autoFocus)

  /** The phone tells of the text and of the cursor in no order. */
  const lookAt = (part: {text?: string; cursor?: number}) => {
    const {text, cursor} = Object.assign(now.current, part)
    setPrefix(getMentionAt(text, Math.min(cursor, text.length))?.value ?? '')
  }
  const change = (typed: string) => {
    const next = restoreMention(typed, pending.current, Date.now())
    pending.current = undefined
    setWanted(undefined)
    setSettledAt(0)
    lookAt({text: next})
    const written = new RichText({text: next})
    written.detectFacetsWithoutResolution()
    const {link, pictures, offered} = findLinks(written)
    setRichText(written, offered)
    if (link) onNewLink(link)
    for (const picture of pictures) {
      void picking(picture.then(image => image && onPhotoPasted(image)))
    }
  }
  const pick = (handle: string) => {
    const at = Math.min(now.current.cursor, text.length)
    const next = insertMentionAt(text, at, handle)
    change(next)
    pending.current = {handle, cursor: at, expiresAt: Date.now() + MENTION_HOLDS}
    const end = next.length - (text.length - at)
    lookAt({cursor: end})
    setWanted(atPlace(end))
    ref.current?.focus()
  }

  const style = resolveTextStyle({...a.text_lg, ...a.leading_snug, ...atoms.text}, fonts, rtl)
  return (
    <View style={a.w_full}>
      <PasteArea onPictures={onPicturesPasted}>
        <StyledInput
          {...rest}
          ref={ref}
          testID="composerTextInput"
          accessibilityLabel={label}
          parts={richtext.segments().map(segment => ({
            text: segment.text,
            color: isSpecial(segment) ? palette.primary_600 : undefined,
          }))}
          autoFocus={autoFocus}
          editable={editable}
          selection={wanted}
          onChangeText={change}
          onBlur={() => {
            if (!autoFocus || !isAlone || Date.now() > settledAt) return
            requestAnimationFrame(() => {
              if (!isTyping()) ref.current?.focus()
            })
          }}
          onSelectionChange={({nativeEvent}) => {
            lookAt({cursor: nativeEvent.selection.start})
            setWanted(undefined)
          }}
          placeholderTextColor={atoms.text_contrast_low.color}
          textAlignVertical="top"
          style={[
            a.w_full,
            style,
            {
              padding: 0,
              minHeight: (prefix ? 1 : lines) * Number(style.lineHeight),
              ...readingOf(rtl).typed,
            },
          ]}
        />
      </PasteArea>
      {prefix !== '' && <Autocomplete prefix={prefix} onSelect={pick} />}
    </View>
  )
}

const atPlace = (at: number) => ({start: at, end: at})

const isSpecial = ({link, mention, tag}: Segment) => !!(link || mention || tag)
