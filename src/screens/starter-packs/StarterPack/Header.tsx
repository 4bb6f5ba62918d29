/*
 * Draws the head of a starter pack: name, maker, description, the number who joined and the
 * buttons. Whether the signed-in account is the pack's creator decides the buttons: a maker gets
 * Share alone in the primary colour, and others get Follow all beside a secondary Share. The
 * follow button is a component of its own, so its hooks run only where it is drawn. Sharing itself
 * is left to the caller through onShare.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {StarterPack, StarterPackView} from '@/atproto/lexicon/graph'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {RichText as Value} from '@/atproto/rich-text/rich-text'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import {StarterPack as StarterPackIcon} from '@/components/icons/StarterPack'
import {useReading} from '@/components/kit/reading'
import {titleLeading} from '@/components/kit/title-leading'
import {Link} from '@/components/Link/Link'
import {Loader} from '@/components/Loader/Loader'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {RichText} from '@/components/RichText/RichText'
import {CreatorLine, Joined} from '@/components/starter-packs/StarterPack'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {useRequireAuth, useSession} from '@/state/session'
import {useFollowAll} from '@/state/starter-packs/useFollowAll'

interface Props {
  starterPack: StarterPackView
  moderationOpts: ModerationOpts
  onShare: () => void
}

/** What the pack is called, whose it is and what it is for, with what one does with it. */
export function Header({starterPack, moderationOpts, onShare}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  // A guest has no currentAccount, and undefined never equals a DID, so guests are treated as
  // other readers and see Follow all.
  const isMine = useSession().currentAccount?.did === starterPack.creator.did
  // The count may be absent from the view. The default of 0 then hides the joined line, just as a
  // real 0 does.
  const {creator, joinedAllTimeCount = 0} = starterPack
  // The cast relies on StarterPackScreenInner, which validates the record before the loaded screen
  // is drawn. Text and facets must come from the same record, because facets mark ranges in UTF-8
  // bytes of that very text: in "é #art" the tag starts at byte 3, though it is the third
  // character, at index 2.
  const {name, description: text, descriptionFacets: facets} = starterPack.record as StarterPack
  // With || an empty display name falls back to the handle as well, which ?? would not do. The
  // result also serves as the link's label and the avatar's name.
  const maker = creator.displayName || creator.handle
  return (
    <View style={[a.px_lg, a.pt_xs, a.pb_lg, a.gap_lg]}>
      <View style={[row, a.align_center, a.gap_md]}>
        <StarterPackIcon width={56} gradient="sky" />
        <View style={[a.flex_1, a.gap_xs, {minWidth: 0}]}>
          <Text
            emoji
            accessibilityRole="header"
            numberOfLines={3}
            style={[a.text_2xl, a.font_bold, titleLeading(name)]}
          >
            {name}
          </Text>
          <Link to={makeProfileLink(creator)} label={maker} style={[row, a.gap_xs]}>
            <UserAvatar
              size={20}
              avatar={creator.avatar}
              name={maker}
              moderation={moderateProfile(creator, moderationOpts).ui('avatar')}
            />
            <View style={a.flex_1}>
              <CreatorLine creator={creator} small />
            </View>
          </Link>
        </View>
      </View>
      {text ? <RichText value={new Value({text, facets})} enableTags selectable /> : null}
      {joinedAllTimeCount > 0 && (
        <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
          <Joined count={joinedAllTimeCount} />
        </Text>
      )}
      <View style={[row, a.gap_sm]}>
        {!isMine && <FollowAllButton starterPack={starterPack} />}
        <Button
          testID="shareStarterPackBtn"
          label={t`Share`}
          size="large"
          color={isMine ? 'primary' : 'secondary'}
          style={a.flex_grow}
          onPress={onShare}
        >
          <ButtonIcon icon={Share} position="left" />
          <ButtonText>{t`Share`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}

/**
 * Hands followAll to requireAuth and does not call it directly, so the check for an account comes
 * before any following. While isBusy is true the button is disabled and its icon is a loader,
 * which keeps a second press from starting another run.
 */
function FollowAllButton({starterPack}: Pick<Props, 'starterPack'>) {
  const {t} = useLingui()
  const requireAuth = useRequireAuth()
  const {isBusy, followAll} = useFollowAll(starterPack)
  return (
    <Button
      testID="followAllBtn"
      label={t`Follow all`}
      size="large"
      color="primary"
      disabled={isBusy}
      style={a.flex_grow}
      onPress={() => requireAuth(followAll)}
    >
      <ButtonIcon icon={isBusy ? Loader : PersonPlus} position="left" />
      <ButtonText>{t`Follow all`}</ButtonText>
    </Button>
  )
}
