import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useState} from 'react'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {RichText as RichTextValue} from '@/atproto/rich-text/rich-text'
import {useReading} from '@/components/kit/reading'
import {isCovered} from '@/components/moderation/ContentHider'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useOpenClipProfile} from '@/screens/videos/VideoFeed/clip/head/useOpenClipProfile'
import {useProfileFace} from '@/state/cache/profile-shadow'
import {readableText} from '@/state/composer/sound-notice'

interface Props {
  post: PostView
  moderation: ModerationDecision
  /** The picture is covered. So is the text, where moderation means that, too. */
  isHidden: boolean
  /** Stands above the words: what the post sells. */
  above?: ReactNode
  /** Below them: its sound. */
  below?: ReactNode
}

const SHADE = ['rgba(0,0,0,0)', 'rgba(0,0,0,0.6)'] as const
const FOLDED = 2

/** At the foot of a clip: whose it is, and the first lines of its text, which unfold. */
export function ClipWords({post, moderation, isHidden, above, below}: Props) {
  const {t} = useLingui()
  const {row, alignStart} = useReading()
  const openProfile = useOpenClipProfile()
  const [isOpen, setOpen] = useState(false)
  const author = useProfileFace(post.author)
  const {text, facets} = readableText(post.record as Post)
  const handle = displayHandle(author.handle)
  const ownName = sanitizeDisplayName(author.displayName, moderation.ui('displayName'))
  const name = ownName || handle
  const isShown = text.trim() !== '' && !(isHidden && isCovered(moderation.ui('contentView')))
  // Folded, it leaves every drag to the pages.
  const Body = isOpen ? ScrollView : View
  return (
    <View style={[a.flex_1, alignStart, a.gap_sm, styles.words]}>
      {above}
      <Pressable
        role="link"
        accessibilityLabel={t`${name}’s profile`}
        hitSlop={6}
        onPress={() => openProfile(author)}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_xs,
          a.max_w_full,
          pressed && {opacity: 0.6},
        ]}
      >
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_bold, a.flex_shrink, styles.ink]}>
          {name}
        </Text>
        <ProfileBadge profile={author} />
        {ownName !== '' && (
          <Text numberOfLines={1} style={[a.text_sm, styles.handle]}>
            {handle}
          </Text>
        )}
      </Pressable>
      {isShown && (
        <Body showsVerticalScrollIndicator={false} style={[a.w_full, styles.text]}>
          <Pressable
            role="button"
            accessibilityLabel={text}
            accessibilityHint={isOpen ? t`Shows less of the text` : t`Shows the whole text`}
            aria-expanded={isOpen}
            onPress={() => setOpen(!isOpen)}
          >
            <RichText
              enableTags={isOpen}
              disableLinks={!isOpen}
              value={new RichTextValue({text, facets})}
              numberOfLines={isOpen ? undefined : FOLDED}
              style={[a.text_sm, a.leading_snug, styles.ink]}
            />
          </Pressable>
        </Body>
      )}
      {below}
    </View>
  )
}

/** Behind the words, so that they can be read on any picture. */
export const ClipShade = ({height}: {height: number}) => (
  <LinearGradient colors={SHADE} style={[styles.shade, {height}]} />
)

const shadow = {
  textShadowColor: 'rgba(0,0,0,0.5)',
  textShadowOffset: {width: 0, height: 1},
  textShadowRadius: 3,
}
const styles = StyleSheet.create({
  words: {pointerEvents: 'box-none'},
  ink: {color: '#FFFFFF', ...shadow},
  handle: {color: 'rgba(255,255,255,0.8)', flexShrink: 10_000, ...shadow},
  text: {flexGrow: 0, maxHeight: 220},
  shade: {position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'none'},
})
