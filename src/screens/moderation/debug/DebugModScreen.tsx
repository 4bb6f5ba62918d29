/*
 * Lets a developer pick a moderation case and see how the app's own views render it. The screen
 * owns the choices and the custom definition; Options and CustomLabelForm change them, and Results
 * turns them into a mock account, a mock post and the decisions about both. Between the two sits
 * an override of the moderation options, which adds the labeler that the mock labels come from.
 * Results therefore has to be rendered below that override, or the sample labels would come from a
 * labeler that the reader doesn't have.
 */
import {useState} from 'react'
import type {LabelValueDefinition} from '@/atproto/lexicon/label'
import {moderatePost, moderateProfile} from '@/atproto/moderation/decide'
import {interpretLabelValueDefinition, LABELS} from '@/atproto/moderation/labels'
import {mockLabel} from '@/atproto/moderation/mock'
import type {ModerationOpts} from '@/atproto/moderation/types'
import * as Layout from '@/components/Layout'
import {atoms as a} from '@/components/theme'
import {useGlobalLabelStrings} from '@/state/moderation/label-info'
import {
  Provider as ModerationOptsProvider,
  moderationOptsOverrideContext,
  useModerationOpts,
} from '@/state/moderation/options'
import {useSession} from '@/state/session'
import {CustomLabelForm} from './CustomLabelForm'
import {Group, Switch} from './choices'
import {type Choices, type LabelTarget, mockAccount, type Scenario} from './mock-account'
import {mockAccountNotification, mockAccountPost} from './mock-post'
import {
  MockAccountCard,
  MockAccountScreen,
  MockNotifItem,
  MockPostFeedItem,
  MockPostThreadItem,
} from './mock-views'
// biome-ignore lint/suspicious/noShadowRestrictedNames: it shows data, and no bytes are read here
import {DataView, Heading, ModerationUIView, Spacer} from './pieces'

const TITLE = 'Moderation states'
/**
 * These two lists feed the radio buttons. A new member of the Scenario or LabelTarget type has to
 * be added here by hand, since the compiler accepts a list that lacks one.
 */
const SCENARIOS: Scenario[] = ['none', 'label', 'block', 'mute']
const TARGETS: LabelTarget[] = ['account', 'profile', 'post', 'embed']

/** Shows developers what moderation makes of an account and its posts. It writes nothing. */
export function DebugModScreen() {
  // Read above the override, so these are the reader's own options. The sample labeler is added to
  // them afresh on each render and doesn't pile up.
  const moderationOpts = useModerationOpts()
  // Nobody may be signed in. The account's did ends up in the address of the mock follow record.
  const {currentAccount} = useSession()
  const [choices, setChoices] = useState<Choices>({
    scenario: 'label',
    label: Object.keys(LABELS)[0],
    target: 'account',
    isSelfLabel: false,
    isFollowing: false,
  })
  const [custom, setCustom] = useState<LabelValueDefinition>()
  // Merges into the latest state, so several calls in one event add up and untouched choices stay:
  // choosing another label leaves the target at "post" if it was there.
  const change = (some: Partial<Choices>) => setChoices(now => ({...now, ...some}))
  return (
    <Layout.Screen testID="debugModScreen">
      <Layout.ViewHeader title={TITLE} />
      <Layout.Content contentContainerStyle={[a.p_lg, a.gap_md, {paddingBottom: 140}]}>
        <Options choices={choices} onChange={change} />
        <CustomLabelForm
          onUse={definition => {
            // Both updates land in the same render, so the sample labeler already defines the
            // label when Results first uses it. The scenario is set too, because under "mute" or
            // "block" the label would not be applied.
            setCustom(definition)
            change({scenario: 'label', label: definition.identifier})
          }}
        />
        {moderationOpts && (
          <moderationOptsOverrideContext.Provider value={withSampleLabeler(moderationOpts, custom)}>
            <ModerationOptsProvider>
              <Results choices={{...choices, viewerDid: currentAccount?.did}} />
            </ModerationOptsProvider>
          </moderationOptsOverrideContext.Provider>
        )}
      </Layout.Content>
    </Layout.Screen>
  )
}

/** Labels count only when they come from a labeler that the reader listens to. */
function withSampleLabeler(
  {prefs, labelDefs, ...rest}: ModerationOpts,
  custom: LabelValueDefinition | undefined,
): ModerationOpts {
  // Read off a label made without a src, as mockAccount and mockAccountPost make theirs, so that
  // the labeler added here is the one those labels name. A self-label names the account instead.
  const did = mockLabel({val: '', uri: ''}).src
  // Copies at each level that changes, since the reader's options are shared with the rest of the
  // app. Without a custom definition the labeler gets an empty list, and the built-in labels
  // remain to be tried.
  return {
    ...rest,
    prefs: {...prefs, labelers: [...prefs.labelers, {did, labels: {}}]},
    labelDefs: {...labelDefs, [did]: custom ? [interpretLabelValueDefinition(custom, did)] : []},
  }
}

interface OptionsProps {
  choices: Choices
  /**
   * Takes just the fields that changed; the screen merges them into the rest.
   */
  onChange: (some: Partial<Choices>) => void
}

/**
 * Label, target and self-label are hidden outside the "label" scenario but keep their values.
 * Going from "label" with target "post" to "mute" and back finds "post" still chosen.
 */
function Options({choices, onChange}: OptionsProps) {
  // A label without an entry here is listed under its raw value.
  const names = useGlobalLabelStrings()
  return (
    <>
      <Heading title="Account" />
      <Group
        label="Scenario"
        options={SCENARIOS}
        value={choices.scenario}
        onChange={scenario => onChange({scenario})}
      />
      {choices.scenario === 'label' && (
        <>
          <Group
            label="Label"
            options={Object.keys(LABELS)}
            nameOf={label => names[label]?.name ?? label}
            value={choices.label}
            onChange={label => onChange({label})}
          />
          <Group
            label="Target"
            options={TARGETS}
            value={choices.target}
            onChange={target => onChange({target})}
          />
          <Switch
            label="Self label"
            value={choices.isSelfLabel}
            onChange={isSelfLabel => onChange({isSelfLabel})}
          />
        </>
      )}
      <Switch
        label="Following"
        value={choices.isFollowing}
        onChange={isFollowing => onChange({isFollowing})}
      />
    </>
  )
}

/**
 * A component of its own because useModerationOpts reads the nearest provider: called in
 * DebugModScreen, it would miss the sample labeler.
 */
function Results({choices}: {choices: Choices}) {
  const moderationOpts = useModerationOpts()
  if (!moderationOpts) return null
  // The two mocks share out the label by target: mockAccount places it for "account" and
  // "profile", mockAccountPost for "post" and "embed". The profile is built first because it
  // becomes the post's author and carries its labels and viewer state along.
  const profile = mockAccount(choices)
  const post = mockAccountPost(profile, choices)
  const aboutPost = moderatePost(post, moderationOpts)
  const aboutProfile = moderateProfile(profile, moderationOpts)
  return (
    <>
      <Spacer />
      <Heading title="Post" subtitle="in feed" />
      <ModerationUIView label="Post moderation UI" mod={aboutPost} />
      <DataView label="Post data" data={post} />
      <MockPostFeedItem post={post} moderation={aboutPost} />
      <Heading title="Post" subtitle="viewed directly" />
      <MockPostThreadItem post={post} moderationOpts={moderationOpts} />
      <Heading title="Post" subtitle="as a reply" />
      <MockPostThreadItem post={post} moderationOpts={moderationOpts} isReply />
      <Heading title="Notification" subtitle="quotes and follows" />
      <MockNotifItem
        notif={mockAccountNotification(post, 'quote')}
        moderationOpts={moderationOpts}
      />
      <MockNotifItem
        notif={mockAccountNotification(post, 'follow')}
        moderationOpts={moderationOpts}
      />
      <Spacer />
      <Heading title="Account" subtitle="in listing" />
      <ModerationUIView label="Profile moderation UI" mod={aboutProfile} />
      <DataView label="Profile data" data={profile} />
      <MockAccountCard profile={profile} moderation={aboutProfile} />
      <Heading title="Account" subtitle="viewed directly" />
      <MockAccountScreen
        profile={profile}
        moderation={aboutProfile}
        moderationOpts={moderationOpts}
      />
    </>
  )
}
