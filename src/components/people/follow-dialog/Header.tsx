/*
 * Draws the top of the follow dialog: a title with optional progress, the search field and the
 * interest tabs. It holds no state of its own. Typed text, the chosen tab and the measured height
 * all go up to the parent through callbacks, and the parent uses them to query and to place the
 * list.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import {boostInterests} from '@/lib/people/suggested'
import {LONGEST_SEARCH} from '@/lib/strings/limits'
import {inReadingOrder} from '@/lib/strings/reading-order'
import type {ProgressGuide} from '@/state/feeds/progress-guide'
import {interests, popularInterests, useInterestsDisplayNames} from '@/state/interests'
import {ALL} from '@/state/people/usePeopleToFollow'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {InterestTabs} from './InterestTabs'
import {ProgressGuideTask} from './ProgressGuideTask'

interface Props {
  guide?: ProgressGuide
  /**
   * Serves as the field's defaultValue, so the field keeps its own text while typing. Text here
   * also disables the tabs, since a search and a choice of interest are not offered together.
   */
  searchText: string
  setSearchText: (text: string) => void
  /**
   * Told the height of the floating header, which the list needs in order to start below it.
   */
  setHeaderHeight: (height: number) => void
  selectedInterest: string
  onSelectTab: (interest: string) => void
}

/** Stays above the list, which scrolls away under it. */
export function Header({
  guide,
  searchText,
  setSearchText,
  setHeaderHeight,
  selectedInterest,
  onSelectTab,
}: Props) {
  const {t} = useLingui()
  // Undefined until the preferences have loaded, so the order of the tabs may change once they
  // arrive.
  const own = usePreferencesQuery().data?.interests.tags
  const names = useInterestsDisplayNames()
  // The order of the two sorts matters. toSorted is stable, so the second sort, by the user's own
  // interests, decides first, and the popular order survives among those it ranks equal. toSorted
  // also returns a copy, which leaves the shared interests list as it was. ALL is put in front
  // afterwards and so stays first.
  const tabs = interests.toSorted(boostInterests(popularInterests)).toSorted(boostInterests(own))
  return (
    <Dialog.FloatingHeader onHeight={setHeaderHeight} style={[a.flex_col, a.gap_md]}>
      <HeaderTop guide={guide} />
      <View style={[a.w_full, a.px_lg]}>
        <TextField.Root>
          <TextField.Icon icon={Glass} />
          <TextField.Input
            label={t`Search people`}
            defaultValue={searchText}
            onChangeText={setSearchText}
            returnKeyType="search"
            autoCapitalize="none"
            autoCorrect={false}
            maxLength={LONGEST_SEARCH}
          />
        </TextField.Root>
      </View>
      <InterestTabs
        interests={[ALL, ...tabs]}
        selectedInterest={selectedInterest}
        onSelectTab={onSelectTab}
        interestsDisplayNames={{[ALL]: t`For you`, ...names}}
        disabled={!!searchText}
      />
    </Dialog.FloatingHeader>
  )
}

/** Follows that the guide asks for. */
const GOAL = 10

/**
 * With 3 follows the bar gets 4 of 11 while the title reads 3 / 10. With 10 follows it gets 11 of
 * 11 and is full, so the extra step does not keep it from ending on time. Without a guide only the
 * title and Done remain.
 */
function HeaderTop({guide}: {guide?: ProgressGuide}) {
  const {i18n, t} = useLingui()
  const row = useRow()
  // Needs a surrounding dialog, so the header cannot be used outside one.
  const {close} = Dialog.useDialogContext()
  return (
    <View style={[row, a.w_full, a.align_center, a.justify_between, a.gap_md, a.px_lg]}>
      <Text accessibilityRole="header" style={[a.flex_1, a.text_2xl, a.font_bold, a.leading_tight]}>
        <Trans>Find people to follow</Trans>
      </Text>
      {guide && (
        <ProgressGuideTask
          // The bar begins one step in: nobody likes to start from nothing.
          current={guide.numFollows + 1}
          total={GOAL + 1}
          title={inReadingOrder(`${i18n.number(guide.numFollows)} / ${i18n.number(GOAL)}`)}
          tabularNumsTitle
        />
      )}
      <Button label={t`Done`} size="small" color="secondary" onPress={() => close()}>
        <ButtonText>{t`Done`}</ButtonText>
      </Button>
    </View>
  )
}
