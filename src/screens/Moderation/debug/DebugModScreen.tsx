/*
 * Builds a made-up account and post from a few choices, runs the app's moderation functions on
 * them and shows the decisions beside the components that follow them. The choices live in the
 * screen: the options send back partial changes, and account, post and decisions are derived anew
 * from the result. The reader's own moderation options are used, widened by the labeler that the
 * sample labels come from, so the same choices can look different for readers with other
 * preferences.
 */
import {useState} from 'react'
import {View} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {moderatePost, moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {LABELS} from '@/atproto/moderation/labels'
import {mockLabel, mockPost} from '@/atproto/moderation/mock'
import type {ModerationOpts} from '@/atproto/moderation/types'
import * as Toggle from '@/components/forms/Toggle'
import * as Layout from '@/components/Layout'
import {ProfileHeaderAlerts} from '@/components/moderation/ProfileHeaderAlerts'
import {PersonRow} from '@/components/people/PersonRow'
import {PostFeedItem} from '@/components/post/PostFeedItem'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {ThreadItemPost} from '@/screens/PostThread/ThreadItemPost'
import {useGlobalLabelStrings} from '@/state/moderation/label-info'
import {useModerationOpts} from '@/state/moderation/options'
import {threadPost} from '@/state/queries/usePostThread/rows'
import {useSession} from '@/state/session'
import {type Choices, type LabelTarget, mockAccount, type Scenario} from './mock-account'
// biome-ignore lint/suspicious/noShadowRestrictedNames: it shows data, and no bytes are read here
import {DataView, Heading, ModerationUIView, Spacer} from './pieces'

const TITLE = 'Moderation states'
const SCENARIOS: Scenario[] = ['none', 'label', 'block', 'mute']
const TARGETS: LabelTarget[] = ['account', 'profile', 'post', 'embed']

/** Shows developers what moderation makes of an account and its posts. It writes nothing. */
export function DebugModScreen() {
  const moderationOpts = useModerationOpts()
  const {currentAccount} = useSession()
  // Label, target and the self label switch keep their values while another scenario hides their
  // controls, so code that uses them has to check the scenario as well.
  const [choices, setChoices] = useState<Choices>({
    scenario: 'label',
    label: Object.keys(LABELS)[0],
    target: 'account',
    isSelfLabel: false,
    isFollowing: false,
  })
  // Merges into the newest state, so a control sends only the field it changes, and two changes in
  // a row don't undo each other.
  const change = (some: Partial<Choices>) => setChoices(now => ({...now, ...some}))
  return (
    <Layout.Screen testID="debugModScreen">
      <Layout.Header.Outer>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>{TITLE}</Layout.Header.TitleText>
        </Layout.Header.Content>
        <Layout.Header.Slot />
      </Layout.Header.Outer>
      <Layout.Content contentContainerStyle={[a.p_lg, a.gap_md, {paddingBottom: 140}]}>
        <Options choices={choices} onChange={change} />
        {moderationOpts && (
          <Results
            choices={{...choices, viewerDid: currentAccount?.did}}
            moderationOpts={withSampleLabeler(moderationOpts)}
          />
        )}
      </Layout.Content>
    </Layout.Screen>
  )
}

/** Labels count only when they come from a labeler that the reader listens to. */
function withSampleLabeler({prefs, ...rest}: ModerationOpts): ModerationOpts {
  // The did is read off a throwaway label, so the labeler added here is the same one that
  // mockLabel names as its source.
  const did = mockLabel({val: '', uri: ''}).src
  // Copies each level that changes, since pushing into the labelers would alter the very object
  // that the moderation options hook handed out.
  return {...rest, prefs: {...prefs, labelers: [...prefs.labelers, {did, labels: {}}]}}
}

interface OptionsProps {
  choices: Choices
  onChange: (some: Partial<Choices>) => void
}

function Options({choices, onChange}: OptionsProps) {
  // Labels without a translated name are listed under their raw key.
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

interface GroupProps<Option extends string> {
  label: string
  options: Option[]
  /**
   * Gives the text for an option; without it the option's own value is shown.
   */
  nameOf?: (option: Option) => string
  value: Option
  onChange: (option: Option) => void
}

/**
 * An option serves as React key, item name and value at once, so the options of a group must
 * differ from each other.
 */
const Group = <Option extends string>({
  label,
  options,
  nameOf = option => option,
  value,
  onChange,
}: GroupProps<Option>) => (
  <Toggle.Group
    type="radio"
    label={label}
    values={[value]}
    onChange={([chosen]) => onChange(chosen as Option)}
  >
    <View style={[a.flex_row, a.flex_wrap, a.gap_md]}>
      {options.map(option => (
        <Toggle.Item key={option} name={option} label={nameOf(option)}>
          <Toggle.Radio />
          <Toggle.LabelText>{nameOf(option)}</Toggle.LabelText>
        </Toggle.Item>
      ))}
    </View>
  </Toggle.Group>
)

interface SwitchProps {
  label: string
  value: boolean
  onChange: (value: boolean) => void
}

/**
 * The rest carries value and onChange straight to the toggle item, so the switch shows what the
 * choices say and keeps nothing itself.
 */
const Switch = ({label, ...rest}: SwitchProps) => (
  <Toggle.Item name={label} type="switch" label={label} {...rest}>
    <Toggle.Switch />
    <Toggle.LabelText>{label}</Toggle.LabelText>
  </Toggle.Item>
)

interface ResultsProps {
  choices: Choices
  moderationOpts: ModerationOpts
}

function Results({choices, moderationOpts}: ResultsProps) {
  const {scenario, label, target} = choices
  const profile = mockAccount(choices)
  // Made without labels at first, because a label needs the uri that the post only has once
  // mockPost has run.
  const bare = mockPost({
    author: profile,
    record: {text: "This is the body of the post. It's where the text goes."},
  })
  // The scenario is checked too: with 'mute' chosen after 'label' and 'post', target is still
  // 'post', but no label is put on. For 'account' and 'profile' the post stays bare as well, and
  // the label is left to mockAccount, which gets the same choices.
  const onPost = scenario === 'label' && (target === 'post' || target === 'embed')
  const post = onPost ? {...bare, labels: [mockLabel({val: label, uri: bare.uri})]} : bare
  // The author inside the post is the same mock account, so what is set on the account can show in
  // the decision on the post too.
  const aboutPost = moderatePost(post, moderationOpts)
  const aboutProfile = moderateProfile(profile, moderationOpts)
  return (
    <>
      <Spacer />
      <Heading title="Post" subtitle="in feed" />
      <ModerationUIView label="Post moderation UI" mod={aboutPost} />
      <DataView label={post.uri} data={post} />
      <MockPostFeedItem post={post} moderation={aboutPost} />
      <Heading title="Post" subtitle="as a reply" />
      <MockPostThreadItem post={post} moderationOpts={moderationOpts} />
      <Spacer />
      <Heading title="Account" subtitle="in listing" />
      <ModerationUIView label="Profile moderation UI" mod={aboutProfile} />
      <DataView label={profile.did} data={profile} />
      {aboutProfile.ui('profileList').filter ? (
        <Filtered text="Filtered from the listing" />
      ) : (
        <PersonRow profile={{...profile, $type: 'app.zudi.actor.defs#profileView'}} />
      )}
      <ProfileHeaderAlerts moderation={aboutProfile} />
    </>
  )
}

/**
 * A filtered post is replaced by a line of text and not just left out, so that the outcome stays
 * visible.
 */
function MockPostFeedItem({post, moderation}: {post: PostView; moderation: ModerationDecision}) {
  if (moderation.ui('contentList').filter) return <Filtered text="Filtered from the feed" />
  return (
    <PostFeedItem
      post={post}
      record={post.record as Post}
      moderation={moderation}
      showReplyTo={false}
      feedContext=""
      rootPost={post}
    />
  )
}

interface ThreadItemProps {
  post: PostView
  moderationOpts: ModerationOpts
}

/**
 * Unlike the feed item, this takes the options and not a finished decision, because threadPost
 * asks for them when it builds the row. The thread flags are off and the set of hidden replies is
 * empty, so they add nothing to what moderation does.
 */
const MockPostThreadItem = ({post, moderationOpts}: ThreadItemProps) => (
  <ThreadItemPost
    item={threadPost({
      uri: post.uri,
      depth: 1,
      value: {
        $type: 'app.zudi.unspecced.defs#threadItemPost',
        post,
        moreParents: false,
        moreReplies: 0,
        opThread: false,
        hiddenByThreadgate: false,
        mutedByViewer: false,
      },
      moderationOpts,
      threadgateHiddenReplies: new Set(),
    })}
  />
)

function Filtered({text}: {text: string}) {
  const {atoms} = useTheme()
  return <Text style={[a.p_md, a.rounded_sm, atoms.bg_contrast_25]}>{text}</Text>
}
