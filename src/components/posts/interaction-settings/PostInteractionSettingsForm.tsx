/*
 * Draws the form for who may reply and who may quote, without keeping any choice itself. The
 * current values come in as props, each press works out a new value from them and hands it to a
 * callback, and the change shows once the parent passes it back. Replies are chosen as an audience
 * first and then, for some people, as single groups; quotes are one switch. The save button only
 * calls onSave, so the parent must already hold what is to be saved.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import type {Postgate} from '@/atproto/lexicon/feed'
import {Button, ButtonText} from '@/components/Button/Button'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {At_Stroke2_Corner0_Rounded as At} from '@/components/icons/At'
import {BulletList_Stroke2_Corner0_Rounded as List} from '@/components/icons/BulletList'
import {Group3_Stroke2_Corner0_Rounded as Group} from '@/components/icons/Group3'
import {PersonPlus_Stroke2_Corner2_Rounded as Followed} from '@/components/icons/PersonPlus'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {
  type Audience,
  audienceOf,
  isAllowed,
  withAudience,
  withGroupToggled,
} from '@/lib/posts/interaction-choices'
import {DISABLE_RULE, isQuoteAllowed, toggleEmbeddingRule} from '@/lib/posts/who-may-quote'
import type {ThreadgateAllowUISetting as Setting} from '@/lib/posts/who-may-reply'
import {useMyListsQuery} from '@/state/lists/queries/my-lists'
import {useHaptics} from '@/state/preferences/useHaptics'
import {AllowChip, CustomSwitch, HeroHeader, RowDivider, SectionLabelText} from './parts'

/**
 * Settings and postgate are controlled values: a parent that ignores the change callbacks gets a
 * form that never changes.
 */
export interface FormProps {
  threadgateAllowUISettings: readonly Setting[]
  onChangeThreadgateAllowUISettings: (settings: Setting[]) => void
  postgate: Postgate
  onChangePostgate: (postgate: Postgate) => void
  /** Only the author of the thread's first post says who replies. */
  replySettingsDisabled?: boolean
  /** Only a post's own author says who quotes it. */
  quoteSettingsHidden?: boolean
  /** What every new post begins with, on a page that says so itself. */
  ofNewPosts?: boolean
  /**
   * Blocks the save button and shows a spinner in it. The choices above stay open to change
   * meanwhile.
   */
  isSaving?: boolean
  onSave: () => void
}

/** Who may reply, and who may quote. What is chosen is kept by whoever shows the form. */
export function PostInteractionSettingsForm({
  threadgateAllowUISettings: settings,
  onChangeThreadgateAllowUISettings: onChangeSettings,
  postgate,
  onChangePostgate,
  replySettingsDisabled = false,
  quoteSettingsHidden = false,
  ofNewPosts = false,
  isSaving = false,
  onSave,
}: FormProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const playHaptic = useHaptics()
  // Derived from the settings on each render and not stored, so the selected segment cannot drift
  // from the list of groups.
  const audience = audienceOf(settings)
  // Built during render because the names are translated; the first entry of each pair is the
  // value passed to withAudience.
  const audiences: [Audience, string][] = [
    ['everybody', t`Everybody`],
    ['groups', t`Some people`],
    ['nobody', t`Nobody`],
  ]
  // With replySettingsDisabled the audience stays visible but faded and takes no presses, and a
  // note replaces the group chips, so the reply settings cannot be changed from here. The quote
  // part is independent of that: it goes by quoteSettingsHidden alone, so either part can be open
  // while the other is closed.
  return (
    <View style={a.gap_xl}>
      {!ofNewPosts && (
        <HeroHeader
          title={t`Who can join in?`}
          text={t`You can change this at any time. What was said before stays.`}
        />
      )}
      <View style={a.gap_md}>
        <SectionLabelText>{t`Replies`}</SectionLabelText>
        <View style={replySettingsDisabled && [a.pointer_events_none, {opacity: 0.5}]}>
          <SegmentedControl.Root
            label={t`Who can reply`}
            value={audience}
            onChange={next => onChangeSettings(withAudience(settings, next))}
          >
            {audiences.map(([value, name]) => (
              <SegmentedControl.Item
                key={value}
                value={value}
                label={name}
                disabled={replySettingsDisabled}
              >
                <SegmentedControl.ItemText>{name}</SegmentedControl.ItemText>
              </SegmentedControl.Item>
            ))}
          </SegmentedControl.Root>
        </View>
        {replySettingsDisabled ? (
          <Text style={[a.text_sm, atoms.text_contrast_medium, reading.textStart]}>
            {t`Only the author of the thread decides who can reply.`}
          </Text>
        ) : (
          audience === 'groups' && (
            <Groups
              settings={settings}
              onToggle={group => {
                // The group is toggled in the settings of this render, and the result is a whole
                // new list for the parent rather than a single change.
                playHaptic('Light')
                onChangeSettings(withGroupToggled(settings, group))
              }}
            />
          )
        )}
      </View>
      {!quoteSettingsHidden && (
        <>
          <RowDivider />
          <Quotes
            title={ofNewPosts ? t`Quotes of your posts` : t`Quotes of this post`}
            postgate={postgate}
            onChange={onChangePostgate}
          />
        </>
      )}
      <Button
        testID="saveInteractionSettings"
        label={t`Save`}
        size="large"
        color="primary"
        disabled={isSaving}
        onPress={onSave}
      >
        {isSaving ? <Loader size="md" fill="#FFFFFF" /> : <ButtonText>{t`Save`}</ButtonText>}
      </Button>
    </View>
  )
}

interface QuotesProps {
  title: string
  postgate: Postgate
  onChange: (postgate: Postgate) => void
}

/**
 * A switch over one rule in the postgate. Whether it is on is read from the embedding rules each
 * time, so it moves only when the parent hands back the changed postgate.
 */
function Quotes({title, postgate, onChange}: QuotesProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const playHaptic = useHaptics()
  const {embeddingRules} = postgate
  const canQuote = isQuoteAllowed(embeddingRules)
  const toggleQuotes = () => {
    playHaptic('Light')
    // Only the embedding rules are replaced. The spread carries over the other fields of the
    // postgate, which would be lost on saving if a bare object were passed on.
    const rules = toggleEmbeddingRule(embeddingRules, DISABLE_RULE, !canQuote)
    onChange({...postgate, embeddingRules: rules})
  }
  // The whole row is the switch, for touch and for screen readers. CustomSwitch gets a value but
  // no handler and merely shows the state.
  return (
    <Pressable
      role="switch"
      aria-checked={canQuote}
      accessibilityLabel={title}
      onPress={toggleQuotes}
      style={({pressed}) => [reading.row, a.align_center, a.gap_md, pressed && {opacity: 0.7}]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={[a.text_md, a.font_semi_bold, reading.textStart]}>{title}</Text>
        <Text style={[a.text_sm, atoms.text_contrast_medium, reading.textStart]}>
          {canQuote ? t`Everybody can quote` : t`Nobody can quote`}
        </Text>
      </View>
      <CustomSwitch value={canQuote} />
    </Pressable>
  )
}

interface GroupsProps {
  settings: readonly Setting[]
  onToggle: (group: Setting) => void
}

/**
 * Offers three fixed groups and then the reader's own lists, each as a chip that can be on or off
 * independently of the others.
 */
function Groups({settings, onToggle}: GroupsProps) {
  const {t} = useLingui()
  const row = useRow()
  // Until the lists have loaded, or if they fail to, the empty default leaves just the three fixed
  // chips.
  const {data: lists = []} = useMyListsQuery('curate')
  // Each entry holds the very setting that is passed to isAllowed and onToggle, so what a chip
  // shows and what it changes cannot differ.
  const groups: {group: Setting; icon: IconComponent; label: string}[] = [
    {group: {type: 'mention'}, icon: At, label: t`People you mention`},
    {group: {type: 'following'}, icon: Followed, label: t`People you follow`},
    {group: {type: 'followers'}, icon: Group, label: t`Your followers`},
    ...lists.map(({uri, name}) => ({
      group: {type: 'list' as const, list: uri},
      icon: List,
      label: name,
    })),
  ]
  // Lists all share the type "list", so their address serves as the key. With two lists, the type
  // alone would give the same key twice.
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {groups.map(({group, icon, label}) => (
        <AllowChip
          key={group.type === 'list' ? group.list : group.type}
          icon={icon}
          label={label}
          active={isAllowed(settings, group)}
          onPress={() => onToggle(group)}
        />
      ))}
    </View>
  )
}
