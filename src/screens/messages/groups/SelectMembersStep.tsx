/*
 * Lets the user search for people and gather them for a group, up to the limit. The picks belong
 * to the caller: this step reads picked, works out the next list and hands it up through onChange,
 * and the list that comes back feeds the chips, the check marks and the button. Typed text is
 * debounced before candidates are looked up with it. Chips and cards name a profile by the same
 * function, which applies moderation to the name.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {Pressable, ScrollView, type ScrollViewInstance, View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {Loader} from '@/components/Loader/Loader'
import {ProfileCardSkeleton} from '@/components/people/DefaultProfileCard'
import {PeopleDialogHead} from '@/components/people/PeopleDialogHead'
import {SearchInput} from '@/components/people/PeopleSearchInput'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useIsDark, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {MAX_GROUP_MEMBERS} from '@/lib/messages/limits'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useSearchState} from '@/state/messages/queries/search'
import {useModerationOpts} from '@/state/moderation/options'
import {useGroupCandidates} from './useGroupCandidates'

interface Props {
  title: string
  picked: readonly AnyProfileView[]
  /**
   * Gets the whole new list and not just the change; the caller must hand it back as picked for a
   * pick to show.
   */
  onChange: (picked: AnyProfileView[]) => void
  /** Who is in already, the user included, so that no more are picked than fit. */
  excluded?: readonly string[]
  /**
   * The button is off while nobody is picked or isPending is set, so onPress can count on at least
   * one pick.
   */
  action: {label: string; onPress: () => void; isPending?: boolean}
}

/** Picks people for a group. */
export function SelectMembersStep({title, picked, onChange, excluded = [], action}: Props) {
  const {t} = useLingui()
  const moderationOpts = useModerationOpts()
  // 160 is a first estimate, replaced as soon as the head reports its height; the list takes it as
  // its offset from the top.
  const [headerHeight, setHeaderHeight] = useState(160)
  const {query, debouncedQuery, setQuery} = useSearchState()
  // An emptied field counts at once, without the delay: with "cat" still in debouncedQuery and
  // only spaces in query, text is already blank, so the old search does not linger.
  const text = query.trim() ? debouncedQuery : ''
  const {people, isPending, error, refetch} = useGroupCandidates(text, excluded)
  // A new group passes no excluded, yet its maker takes a seat, hence at least 1. Were the limit
  // 50, a new group would have room for 49, and one with 12 people in it for 38.
  const room = MAX_GROUP_MEMBERS - Math.max(excluded.length, 1)
  // Compared with >= because room can be zero or less when the group is at its limit already; then
  // nobody can be picked.
  const isFull = picked.length >= room
  const without = (did: string) => picked.filter(one => one.did !== did)
  // A picked profile can be taken out even at the limit, while a new one gets in only below it.
  // Each way builds a new array, since picked is the caller's and readonly.
  const toggle = (profile: AnyProfileView) => {
    const isIn = picked.some(({did}) => did === profile.did)
    if (isIn) onChange(without(profile.did))
    else if (!isFull) onChange([...picked, profile])
  }
  // While candidates are pending, data is emptied so that the empty component shows and draws its
  // skeletons. extraData names picked because the cards' marks depend on it, and a pick need not
  // change people.
  return (
    <>
      <PeopleDialogHead title={title} onHeight={setHeaderHeight}>
        <SearchInput testID="groupSearch" value={query} onChange={setQuery} />
        <Chips
          picked={picked}
          moderationOpts={moderationOpts}
          onRemove={did => onChange(without(did))}
        />
      </PeopleDialogHead>
      <Dialog.Handle />
      <Dialog.InnerFlatList
        headerOffset={headerHeight}
        data={isPending ? [] : people}
        extraData={picked}
        keyExtractor={({did}) => did}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        renderItem={({item}) => {
          // Compared by did and not by object, since another search can bring the same person as a
          // new object. A picked card stays enabled at the limit, so that it can be unpicked to
          // make room.
          const isPicked = picked.some(({did}) => did === item.did)
          return (
            <SelectableProfileCard
              profile={item}
              moderationOpts={moderationOpts}
              isPicked={isPicked}
              disabled={isFull && !isPicked}
              onPress={() => toggle(item)}
            />
          )
        }}
        ListEmptyComponent={
          isPending ? (
            <View>
              {[1, 2, 3, 4, 5, 6].map(key => (
                <ProfileCardSkeleton key={key} />
              ))}
            </View>
          ) : (
            <ListMaybePlaceholder
              isError={!!error}
              errorMessage={error ? cleanError(error) : undefined}
              emptyType="results"
              emptyMessage={
                text ? t`Nobody on Mirvak is called “${text}”` : t`Search for people on Mirvak.`
              }
              onRetry={refetch}
            />
          )
        }
        footer={
          <Dialog.FlatListFooter>
            <Button
              testID="groupNext"
              label={action.label}
              color="primary"
              size="large"
              disabled={!picked.length || action.isPending}
              onPress={action.onPress}
            >
              <ButtonText>{action.label}</ButtonText>
              {action.isPending && <ButtonIcon icon={Loader} />}
            </Button>
          </Dialog.FlatListFooter>
        }
      />
    </>
  )
}

/**
 * Both the chip's height and the least height of the row that holds the chips. The two must agree,
 * or the first chip would make the row grow and push the list down.
 */
const CHIP = 32

function nameOf(profile: AnyProfileView, moderationOpts: ModerationOpts | undefined) {
  // Until there are moderation options no decision is made and hidden is undefined. Below, ||
  // falls back to the handle for an empty displayName as well as for an absent one.
  const hidden = moderationOpts && moderateProfile(profile, moderationOpts).ui('displayName')
  return sanitizeDisplayName(profile.displayName || profile.handle, hidden)
}

interface ChipsProps {
  picked: readonly AnyProfileView[]
  moderationOpts: ModerationOpts | undefined
  onRemove: (did: string) => void
}

/** In the order in which they were picked; the last one stays in sight. The first moves nothing below. */
function Chips({picked, moderationOpts, onRemove}: ChipsProps) {
  const reading = useReading()
  const row = useRef<ScrollViewInstance>(null)
  // The scroll waits for the content size to change, as a new chip has no width before layout and
  // scrolling to the end would stop short of it. In right-to-left reading the newest chip lies at
  // the left end, so the target is x 0.
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={() =>
        reading.rtl ? row.current?.scrollTo({x: 0}) : row.current?.scrollToEnd()
      }
      style={{minHeight: CHIP}}
      contentContainerStyle={[reading.row, a.flex_grow, a.gap_sm]}
    >
      {picked.map(profile => (
        <SelectedMemberChip
          key={profile.did}
          profile={profile}
          moderationOpts={moderationOpts}
          onRemove={() => onRemove(profile.did)}
        />
      ))}
    </ScrollView>
  )
}

interface ChipProps {
  profile: AnyProfileView
  moderationOpts: ModerationOpts | undefined
  onRemove: () => void
}

/**
 * The whole chip is the button, and the cross only shows what a press does. On screen the name is
 * cut at a width of 80, but the label for screen readers holds it in full.
 */
export function SelectedMemberChip({profile, moderationOpts, onRemove}: ChipProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // In the dark a sheet has the lighter tint itself.
  const tint = useIsDark() ? atoms.bg_contrast_100 : atoms.bg_contrast_50
  const name = nameOf(profile, moderationOpts)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`Remove ${name}`}
      hitSlop={6}
      onPress={onRemove}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        a.gap_xs,
        a.rounded_full,
        a.px_sm,
        tint,
        {height: CHIP, opacity: pressed ? 0.7 : 1},
      ]}
    >
      <UserAvatar size={20} avatar={profile.avatar} name={name} />
      <Text emoji numberOfLines={1} style={[a.text_xs, {maxWidth: 80}]}>
        {name}
      </Text>
      <Cross width={10} fill={atoms.text_contrast_medium.color} />
    </Pressable>
  )
}

interface CardProps {
  profile: AnyProfileView
  moderationOpts: ModerationOpts | undefined
  isPicked: boolean
  disabled: boolean
  onPress: () => void
}

/**
 * The row as a whole is the checkbox: aria-checked carries the state for screen readers, and the
 * circle at the end only draws it. It keeps no state itself; the caller sets disabled, which dims
 * the row and stops its presses.
 */
export function SelectableProfileCard({
  profile,
  moderationOpts,
  isPicked,
  disabled,
  onPress,
}: CardProps) {
  const {atoms} = useTheme()
  const reading = useReading()
  const name = nameOf(profile, moderationOpts)
  return (
    <Pressable
      testID={`pick-${profile.handle}`}
      accessibilityRole="checkbox"
      accessibilityLabel={name}
      accessibilityHint={displayHandle(profile.handle)}
      aria-checked={isPicked}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_sm,
        pressed && atoms.bg_contrast_25,
        disabled && {opacity: 0.5},
      ]}
    >
      <UserAvatar size={42} avatar={profile.avatar} name={name} />
      <View style={[a.flex_1, {minWidth: 0}]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {name}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {displayHandle(profile.handle)}
        </Text>
      </View>
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: 24, height: 24},
          isPicked
            ? {backgroundColor: ACCENT_RAMP.primary_600}
            : [atoms.border_contrast_high, {borderWidth: 1.5}],
        ]}
      >
        {isPicked && <Check width={14} fill="#FFFFFF" />}
      </View>
    </Pressable>
  )
}
