import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {moderateProfile} from '@/atproto/moderation/decide'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {MusicNote_Stroke2_Corner0_Rounded as Note} from '@/components/icons/MusicNote'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {Stitch_Stroke2_Corner0_Rounded as Stitch} from '@/components/icons/Stitch'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import type {IconComponent} from '@/components/icons/template'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {nameOf as addressOf} from '@/components/posts/open-post'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {SoundRecord} from '@/lib/sounds/api/sounds'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {usePostQuery} from '@/state/posts/queries/query'
import {useAudienceName} from '../useAudienceName'

interface Props {
  did: string
  story: StoryRecord | undefined
  sound: SoundRecord | undefined
  /** With the author's handle, or their DID. */
  onOpenProfile: (name: string) => void
  onOpenSound: () => void
  onMenu: () => void
  onClose: () => void
}

const WHITE = '#FFFFFF'

/** Whose story it is, since when, and what it was made with. */
export function StoryHead({did, story, sound, ...press}: Props) {
  const {t} = useLingui()
  const {row, listed} = useReading()
  const timeAgo = useGetTimeAgo()
  const {data: author} = useProfileQuery({did})
  const opts = useModerationOpts()
  const known = nameOf(author)
  const name = known ?? '…'
  useAnnounced(story && known && listed([known, story.text]), story?.id)
  const title = sound?.title || t`Original sound`
  const source = story?.embedType === 'stitch' ? (story.embedUri ?? '') : ''
  return (
    <View style={[row, a.align_center, {gap: 4, height: 48}]}>
      <Pressable
        testID="storyAuthor"
        role="button"
        accessibilityLabel={name}
        accessibilityHint={t`Opens the profile`}
        disabled={!author?.handle}
        onPress={() => author && press.onOpenProfile(addressOf(author))}
        style={({pressed}) => [row, a.align_center, a.flex_1, a.gap_sm, pressed && styles.pressed]}
      >
        <UserAvatar
          avatar={author?.avatar}
          moderation={author && opts && moderateProfile(author, opts).ui('avatar')}
          name={name}
          size={32}
          noBorder
        />
        <View style={a.flex_1}>
          <View style={[row, a.align_center, {gap: 6}]}>
            <Text emoji numberOfLines={1} style={[a.text_sm, a.font_semi_bold, styles.name]}>
              {name}
            </Text>
            {story && (
              <Text style={[a.text_sm, a.tabular, styles.time]}>
                {timeAgo(story.createdAt, Date.now(), {format: 'short'})}
              </Text>
            )}
          </View>
          {!!(sound || source || story?.listId) && (
            <View style={[row, {gap: 6, marginTop: 2}]}>
              {story?.listId && <Circle {...story} listId={story.listId} />}
              {sound && (
                <Pill
                  icon={Note}
                  text={title}
                  label={t`Sound: ${title}`}
                  onPress={press.onOpenSound}
                />
              )}
              {source !== '' && <StitchedFrom uri={source} />}
            </View>
          )}
        </View>
      </Pressable>
      {story && <RoundButton icon={Dots} label={t`More about this story`} onPress={press.onMenu} />}
      <RoundButton icon={Close} label={t`Close`} onPress={press.onClose} />
    </View>
  )
}

export const nameOf = (profile: {displayName?: string; handle: string} | undefined) =>
  profile && (sanitizeDisplayName(profile.displayName) || profile.handle)

/** Not everybody sees it. Its author reads whom they chose. */
function Circle({isOwn, listId}: {isOwn: boolean; listId: string}) {
  const {t} = useLingui()
  return isOwn ? <OwnCircle listId={listId} /> : <Pill icon={Star} text={t`Only for some people`} />
}

function OwnCircle({listId}: {listId: string}) {
  const {t} = useLingui()
  const {name, isKnown} = useAudienceName(listId)
  return <Pill icon={Star} text={isKnown ? name : t`Only for some people`} />
}

/** The account whose video the story goes on from. */
function StitchedFrom({uri}: {uri: string}) {
  const {t} = useLingui()
  const {data: post} = usePostQuery(uri)
  const opts = useModerationOpts()
  if (!post) return null
  const name = nameOf(post.author) || t`somebody`
  return (
    <Pill
      icon={Stitch}
      text={t({message: `From ${name}`, context: 'Whose video a story goes on from'})}
    >
      <UserAvatar
        avatar={post.author.avatar}
        moderation={opts && moderateProfile(post.author, opts).ui('avatar')}
        name={name}
        size={14}
        noBorder
      />
    </Pill>
  )
}

interface PillProps {
  icon: IconComponent
  text: string
  label?: string
  onPress?: () => void
  children?: ReactNode
}

function Pill({icon: Icon, text, label, onPress, children}: PillProps) {
  const {row} = useReading()
  const content = (
    <>
      <View>
        <Icon width={10} fill={WHITE} />
      </View>
      {children}
      <Text emoji numberOfLines={1} style={[a.text_2xs, a.font_medium, styles.pillText]}>
        {text}
      </Text>
    </>
  )
  if (!onPress) return <View style={[row, styles.pill]}>{content}</View>
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      hitSlop={{top: 6, bottom: 12}}
      onPress={onPress}
      style={({pressed}) => [row, styles.pill, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
  )
}

interface RoundProps {
  icon: IconComponent
  label: string
  onPress: () => void
}

const RoundButton = ({icon: Icon, label, onPress}: RoundProps) => (
  <Pressable
    role="button"
    accessibilityLabel={label}
    hitSlop={{top: 4, bottom: 4}}
    onPress={onPress}
    style={({pressed}) => [styles.round, pressed && styles.pressed]}
  >
    <Icon size="md" fill={WHITE} />
  </Pressable>
)

const shadow = {
  textShadowColor: 'rgba(0,0,0,0.5)',
  textShadowOffset: {width: 0, height: 1},
  textShadowRadius: 3,
}
const styles = StyleSheet.create({
  name: {...shadow, color: WHITE, flexShrink: 1},
  time: {...shadow, color: 'rgba(255,255,255,0.8)'},
  pill: {
    height: 18,
    borderRadius: 9,
    paddingHorizontal: 7,
    alignItems: 'center',
    gap: 4,
    flexShrink: 1,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  pillText: {color: WHITE, flexShrink: 1},
  round: {width: 40, height: 44, alignItems: 'center', justifyContent: 'center'},
  pressed: {opacity: 0.6},
})
