/*
 * Draws the landing page of a starter pack: who made it, the people one will follow and the feeds
 * one will read, with the buttons fixed below the scrolling part. Joining normally moves the
 * logged-out flow on to account creation through setScreenState. In an app clip it posts the
 * pack's URI as a message instead and shows the overlay that points to the app. People and feeds
 * share the same section and row layout.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import type {StarterPack, StarterPackView} from '@/atproto/lexicon/graph'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {RichText as RichTextValue} from '@/atproto/rich-text/rich-text'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {ScrollView} from '@/components/List/views'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {RichText} from '@/components/RichText/RichText'
import {Logo} from '@/components/star/Logo'
import {Joined} from '@/components/starter-packs/StarterPack'
import {Text} from '@/components/Text/Text'
import {atoms as a, LinearGradientBackground, useTheme} from '@/components/theme'
import {membersOf} from '@/lib/starter-packs/showable'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {LoggedOutScreenState, type SetScreenState} from '@/screens/account/LoggedOut/screen-state'
import {AppClipOverlay} from './AppClipOverlay'
import {isInAppClip, postAppClipMessage} from './app-clip'

interface Props {
  starterPack: StarterPackView
  /**
   * LandingScreen gets this from showableRecord and draws nothing without it, so its fields are
   * read here without the cast that Header needs.
   */
  starterPackRecord: StarterPack
  setScreenState: SetScreenState
  moderationOpts: ModerationOpts
}

export function LandingScreenLoaded({
  starterPack,
  starterPackRecord: {name, description, descriptionFacets},
  setScreenState,
  moderationOpts,
}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  // The page makes room for the system bars itself. A top inset of 47 gives a gradient 187 high.
  // Below the buttons the larger of the inset and 16 is used: 34 stays 34, and 0 becomes 16.
  const {top, bottom} = useSafeAreaInsets()
  // Feeds and the count may be absent; their defaults hide the feeds section and the joined line.
  // The sample of members has no default and goes to membersOf as it comes.
  const {creator, listItemsSample, feeds = [], joinedAllTimeCount = 0} = starterPack
  // Becomes true only in an app clip, after the message is posted. The overlay sets it back to
  // false, and Join can then be pressed again.
  const [isSentToApp, setIsSentToApp] = useState(false)
  // The maker goes by handle here, not by display name first as in Header.
  const maker = displayHandle(creator.handle)
  const join = () => {
    // The return is there to leave early, so that nothing is posted and no overlay appears outside
    // an app clip.
    if (!isInAppClip()) return setScreenState(LoggedOutScreenState.S_CreateAccount)
    // The overlay says that the pack will be remembered, and this URI is what names the pack to
    // the receiver. It is posted before the overlay is shown.
    postAppClipMessage({starterPackUri: starterPack.uri})
    setIsSentToApp(true)
  }
  return (
    <View testID="starterPackLanding" style={[a.flex_1, atoms.bg]}>
      <ScrollView style={a.flex_1} contentContainerStyle={a.pb_2xl}>
        <LinearGradientBackground
          style={[a.align_center, a.justify_end, a.pb_lg, {height: top + 140}]}
        >
          <Logo width={56} fill={palette.white} />
        </LinearGradientBackground>
        <View style={[a.gap_xs, a.px_lg, a.pt_xl]}>
          <Text accessibilityRole="header" style={[a.text_4xl, a.font_bold, a.text_center]}>
            {name}
          </Text>
          <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
            <Trans>A starter pack by {maker}</Trans>
          </Text>
        </View>
        <View style={[a.px_lg, a.pt_xl, a.gap_lg]}>
          {description && (
            <RichText
              value={new RichTextValue({text: description, facets: descriptionFacets})}
              disableLinks
              style={a.text_md}
            />
          )}
          {joinedAllTimeCount > 0 && (
            <Text style={[a.text_sm, atoms.text_contrast_medium]}>
              <Joined count={joinedAllTimeCount} />
            </Text>
          )}
          <Section title={t`You’ll follow`}>
            {membersOf(listItemsSample).map(person => {
              // The decision covers the whole profile; ui('avatar') narrows it to the picture, the
              // one part of the row that takes it.
              const moderation = moderateProfile(person, moderationOpts).ui('avatar')
              // The name is sanitized before the fallback, so a name that comes out empty gives
              // way to the handle just as a missing one does. The handle then stands in the row
              // twice, as title and as note.
              const shown = sanitizeDisplayName(person.displayName) || displayHandle(person.handle)
              return (
                <Row
                  key={person.did}
                  face={
                    <UserAvatar
                      size={44}
                      avatar={person.avatar}
                      name={shown}
                      moderation={moderation}
                    />
                  }
                  title={shown}
                  badge={<ProfileBadge profile={person} />}
                  note={displayHandle(person.handle)}
                />
              )
            })}
          </Section>
          {feeds.length > 0 && (
            <Section title={t`And read`}>
              {feeds.map(feed => (
                <Row
                  key={feed.uri}
                  face={<UserAvatar type="algo" size={44} avatar={feed.avatar} />}
                  title={feed.displayName}
                  note={displayHandle(feed.creator.handle)}
                />
              ))}
            </Section>
          )}
        </View>
      </ScrollView>
      <View style={[a.px_xl, a.pt_md, a.gap_md, {paddingBottom: Math.max(bottom, 16)}]}>
        <Button label={t`Join with this pack`} size="large" color="primary" onPress={join}>
          <ButtonText>{t`Join with this pack`}</ButtonText>
        </Button>
        <Button
          label={t`I have an account`}
          size="large"
          color="secondary"
          onPress={() => setScreenState(LoggedOutScreenState.S_Login)}
        >
          <ButtonText>{t`I have an account`}</ButtonText>
        </Button>
      </View>
      <AppClipOverlay visible={isSentToApp} setIsVisible={setIsSentToApp} />
    </View>
  )
}

/**
 * The children sit directly in the column, so one gap separates the title from the first row and
 * the rows from each other. The header role lets screen readers step from section to section.
 */
const Section = ({title, children}: {title: string; children: ReactNode}) => (
  <View style={a.gap_md}>
    <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
      {title}
    </Text>
    {children}
  </View>
)

interface RowProps {
  /**
   * A finished node, so the row need not know whether it shows a person or a feed, whose avatar
   * takes another type.
   */
  face: ReactNode
  title: string
  /**
   * People carry a badge here and feeds do not.
   */
  badge?: ReactNode
  note: string
}

/**
 * The text column takes the width that the face leaves. Within it the title may shrink and is cut
 * to one line, so a long name does not push the badge out of the row.
 */
function Row({face, title, badge, note}: RowProps) {
  const {atoms} = useTheme()
  const row = useRow()
  const inline = row
  return (
    <View style={[inline, a.align_center, a.gap_md]}>
      {face}
      <View style={a.flex_1}>
        <View style={[inline, a.align_center, a.gap_xs]}>
          <Text emoji numberOfLines={1} style={[a.flex_shrink, a.text_md, a.font_semi_bold]}>
            {title}
          </Text>
          {badge}
        </View>
        <Text numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
          {note}
        </Text>
      </View>
    </View>
  )
}
