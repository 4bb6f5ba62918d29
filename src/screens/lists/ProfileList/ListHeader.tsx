/*
 * Draws the top of a list's screen: picture, name, maker, description and one action. The list's
 * purpose picks that action: pinning for a curated list, subscribing for a moderation list,
 * nothing for any other. Pinning works on the reader's saved feeds, where a list is found by its
 * URI.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useRef} from 'react'
import {type HostInstance, Pressable, View} from 'react-native'
import type {ListView} from '@/atproto/lexicon/graph'
import {RichText as Value} from '@/atproto/rich-text/rich-text'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {
  Pin_Stroke2_Corner0_Rounded as Pin,
  Pin_Filled_Corner0_Rounded as Pinned,
} from '@/components/icons/Pin'
import {useReading} from '@/components/kit/reading'
import {titleLeading} from '@/components/kit/title-leading'
import {Link} from '@/components/Link/Link'
import {Loader} from '@/components/Loader/Loader'
import {Byline, CURATE_LIST, MOD_LIST} from '@/components/lists/ListCard'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {useOpenImage} from '@/screens/people/Profile/header/useOpenImage'
import {useSavedToggles} from '@/state/feeds/useSavedToggles'
import {useKnownPreferences} from '@/state/queries/preferences/query'
import {useRequireAuth} from '@/state/session'
import {SubscribeMenu} from './SubscribeMenu'

/** Which list it is and what it is for, with the one thing that a reader does with it. */
export function ListHeader({list}: {list: ListView}) {
  // Facets mark ranges within exactly this text, so the two must stay together. An empty
  // description renders nothing.
  const {description: text, descriptionFacets: facets} = list
  return (
    <ProfileSubpageHeader
      list={list}
      action={
        list.purpose === CURATE_LIST ? (
          <PinButton list={list} />
        ) : list.purpose === MOD_LIST ? (
          <SubscribeMenu list={list} />
        ) : null
      }
    >
      {text ? <RichText value={new Value({text, facets})} enableTags selectable /> : null}
    </ProfileSubpageHeader>
  )
}

interface HeaderProps {
  list: ListView
  action: ReactNode
  children: ReactNode
}

/**
 * Lays out the frame and knows nothing of what the action does. The middle column may shrink to no
 * width at all, so a long name wraps within its three lines and does not push the action out of
 * the row.
 */
function ProfileSubpageHeader({list, action, children}: HeaderProps) {
  const {atoms} = useTheme()
  const {row} = useReading()
  const {name, creator, purpose} = list
  return (
    <View style={[a.px_lg, a.pt_xs, a.pb_lg, a.gap_md]}>
      <View style={[row, a.align_center, a.gap_md]}>
        <Picture list={list} />
        <View style={[a.flex_1, {minWidth: 0}]}>
          <Text
            emoji
            accessibilityRole="header"
            numberOfLines={3}
            style={[a.text_2xl, a.font_bold, titleLeading(name)]}
          >
            {name}
          </Text>
          <Link to={makeProfileLink(creator)} label={creator.displayName || creator.handle}>
            <Text
              emoji
              numberOfLines={2}
              style={[a.flex_shrink, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
            >
              <Byline creator={creator} purpose={purpose} />
            </Text>
          </Link>
        </View>
        {action}
      </View>
      {children}
    </View>
  )
}

/**
 * Only a list with a picture of its own can be pressed; otherwise the plain avatar is returned,
 * after the hooks have run. The frame's ref goes along with the picture when it is opened.
 */
function Picture({list: {avatar}}: {list: ListView}) {
  const {t} = useLingui()
  const frame = useRef<HostInstance>(null)
  const open = useOpenImage()
  const picture = <UserAvatar type="list" size={64} avatar={avatar} />
  if (!avatar) return picture
  return (
    <Pressable
      ref={frame}
      testID="listPicture"
      accessibilityRole="button"
      accessibilityLabel={t`The list’s picture`}
      onPress={() => void open(avatar, frame, 'rect-avi')}
    >
      {picture}
    </Pressable>
  )
}

function PinButton({list: {uri, name}}: {list: ListView}) {
  const {t} = useLingui()
  const requireAuth = useRequireAuth()
  // Undefined while the list is not among the saved feeds.
  const saved = useKnownPreferences(({savedFeeds}) => savedFeeds.find(({value}) => value === uri))
  const {isBusy, togglePinned} = useSavedToggles({uri, displayName: name}, saved)
  // False in two cases: the list is not saved, or it is saved without being pinned. Both offer
  // "Pin", and the toggle gets the saved entry, if there is one, to tell them apart.
  const isPinned = Boolean(saved?.pinned)
  // Being busy wins over both pin icons and disables the button, so a second press can't start
  // while the first still runs.
  return (
    <Button
      testID="pinBtn"
      label={isPinned ? t`Unpin ${name}` : t`Pin ${name}`}
      size="small"
      color={isPinned ? 'secondary' : 'primary'}
      disabled={isBusy}
      onPress={() => requireAuth(togglePinned)}
    >
      <ButtonIcon icon={isBusy ? Loader : isPinned ? Pinned : Pin} position="left" />
      <ButtonText>{isPinned ? t({message: 'Pinned', context: 'Of a list'}) : t`Pin`}</ButtonText>
    </Button>
  )
}
