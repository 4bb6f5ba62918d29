import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {moderateFeedGenerator, moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationUI} from '@/atproto/moderation/decision'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Toggle from '@/components/forms/Toggle'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {choiceOfFeed, choiceOfProfile} from '@/lib/starter-packs/contents'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useAnalytics} from '@/state/analytics/analytics'
import {useSession} from '@/state/session'
import type {WizardProps} from './state'

interface CardProps extends WizardProps {
  btnType: 'checkbox' | 'remove'
  moderationOpts: ModerationOpts
}

/** Somebody who can be in the pack, or is. */
export function WizardProfileCard({
  btnType,
  state,
  dispatch,
  profile,
  moderationOpts,
}: CardProps & {profile: AnyProfileView}) {
  const {metric} = useAnalytics()
  const {currentAccount} = useSession()
  const choice = choiceOfProfile(state, profile, state.targetDid ?? currentAccount?.did)
  const handle = sanitizeHandle(profile.handle, '@')
  return (
    <WizardListCard
      {...choice}
      type="user"
      btnType={btnType}
      avatar={profile.avatar}
      displayName={sanitizeDisplayName(profile.displayName) || handle}
      subtitle={handle}
      moderationUi={moderateProfile(profile, moderationOpts).ui('avatar')}
      onPress={() => {
        dismissKeyboard()
        if (choice.included) {
          metric('starterPack:removeUser')
          dispatch({type: 'RemoveProfile', profileDid: profile.did})
        } else {
          metric('starterPack:addUser')
          dispatch({type: 'AddProfile', profile})
        }
      }}
    />
  )
}

/** A feed that can come with the pack, or does. */
export function WizardFeedCard({
  btnType,
  generator,
  state,
  dispatch,
  moderationOpts,
}: CardProps & {generator: GeneratorView}) {
  const {t} = useLingui()
  const choice = choiceOfFeed(state, generator)
  const handle = sanitizeHandle(generator.creator.handle, '@')
  return (
    <WizardListCard
      {...choice}
      type="algo"
      btnType={btnType}
      avatar={generator.avatar}
      displayName={sanitizeDisplayName(generator.displayName)}
      subtitle={
        choice.included && choice.disabled ? t`Comes with every starter pack` : t`Feed by ${handle}`
      }
      moderationUi={moderateFeedGenerator(generator, moderationOpts).ui('avatar')}
      onPress={() => {
        dismissKeyboard()
        dispatch(
          choice.included
            ? {type: 'RemoveFeed', feedUri: generator.uri}
            : {type: 'AddFeed', feed: generator},
        )
      }}
    />
  )
}

interface ListCardProps {
  type: 'user' | 'algo'
  btnType: CardProps['btnType']
  displayName: string
  subtitle: string
  avatar?: string
  included: boolean
  disabled: boolean
  moderationUi: ModerationUI
  onPress: () => void
}

export function WizardListCard({btnType, included, disabled, onPress, ...shown}: ListCardProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {displayName} = shown
  const line = [row, a.align_center, a.gap_md, a.px_lg, a.py_sm]
  if (btnType === 'remove') {
    return (
      <View style={line}>
        <Shown {...shown} />
        {!disabled && (
          <Button label={t`Remove ${displayName}`} size="small" color="secondary" onPress={onPress}>
            <ButtonText>{t`Remove`}</ButtonText>
          </Button>
        )}
      </View>
    )
  }
  return (
    <Toggle.Item
      name={displayName}
      label={displayName}
      value={included}
      disabled={disabled}
      onChange={onPress}
      hitSlop={0}
      style={[line, disabled && !included && {opacity: 0.5}]}
    >
      <Shown {...shown} />
      <Toggle.Checkbox />
    </Toggle.Item>
  )
}

function Shown({
  type,
  avatar,
  displayName,
  subtitle,
  moderationUi,
}: Omit<ListCardProps, 'btnType' | 'included' | 'disabled' | 'onPress'>) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <>
      <UserAvatar
        size={44}
        type={type}
        avatar={avatar}
        name={displayName}
        moderation={moderationUi}
      />
      <View style={[a.flex_1, {minWidth: 0}]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {displayName}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, text_contrast_medium]}>
          {subtitle}
        </Text>
      </View>
    </>
  )
}
