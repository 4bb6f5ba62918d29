/*
 * Chooses what stands under the search field: results once there is something to search with,
 * otherwise Explore for somebody signed in and a short invitation for a guest. The current page of
 * the results is kept here, above those views, so it can be set while no pager is mounted. It
 * follows the tab of the route, the pager's own reports and the search button in Explore.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {memo, type ReactElement, useLayoutEffect, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import * as Layout from '@/components/Layout'
import type {PagerHandle} from '@/components/Pager/Pager'
import {Text} from '@/components/Text/Text'
import {atoms as a, useBreakpoints, useTheme} from '@/components/theme'
import {useSession} from '@/state/session'
import {useSetMinimalShellMode} from '@/state/shell/minimal-mode'
import {Explore} from './explore/Explore'
import {pageOfTab} from './pages'
import {SearchResults} from './results/SearchResults'

interface Props {
  tab: string | undefined
  query: string
  /**
   * Decides between results and the page before a search; query by itself does not.
   */
  queryWithParams: string
  isOfOnePerson: boolean
  hasAuthor: boolean
  languages: ReactElement
  /** Lets somebody type, to find what the given tab shows. */
  focusSearchInput: (tab: string) => void
}

/** What was found; before any search, what there is to look around in. */
export const SearchScreenInner = memo(function SearchScreenInner({
  tab,
  focusSearchInput,
  ...results
}: Props) {
  const {hasSession} = useSession()
  const setMinimalShellMode = useSetMinimalShellMode()
  // Empty while no results are on screen, hence the optional call in the effect.
  const pager = useRef<PagerHandle>(null)
  // For one person's posts the tab of the route is passed over and page 0 is asked for.
  const asked = results.isOfOnePerson ? 0 : pageOfTab(tab)
  const [activeTab, setActiveTab] = useState(asked)
  // State and pager have to move together when the route asks for another page, and before
  // painting, so that the old page is not seen first. While asked stays the same this does not
  // run, and a page chosen by hand is kept.
  useLayoutEffect(() => {
    setActiveTab(asked)
    pager.current?.setPage(asked, false)
  }, [asked])
  // The results open at activeTab and not at asked, so a page chosen in Explore just before the
  // search still counts.
  if (results.queryWithParams) {
    return (
      <SearchResults
        {...results}
        ref={pager}
        initialPage={activeTab}
        onPageSelected={page => {
          // The page being left may have put the shell in its minimal mode; the next one starts
          // without it.
          setMinimalShellMode(false)
          setActiveTab(page)
        }}
      />
    )
  }
  if (!hasSession) return <ForGuests />
  return (
    <Explore
      focusSearchInput={tab => {
        // The route may say so since before another page was chosen.
        setActiveTab(pageOfTab(tab))
        // The shell then writes the tab into the route and puts the cursor in the field, so the
        // next search lands on this page.
        focusSearchInput(tab)
      }}
    />
  )
})

/**
 * Takes the place of Explore when nobody is signed in. Its heading is drawn only on windows wider
 * than the tablet breakpoint.
 */
function ForGuests() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {gtTablet} = useBreakpoints()
  return (
    <Layout.Center>
      {gtTablet && (
        <View
          style={[
            a.px_lg,
            a.py_md,
            atoms.border_contrast_low,
            {borderBottomWidth: StyleSheet.hairlineWidth},
          ]}
        >
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>{t`Search`}</Text>
        </View>
      )}
      <View style={[a.align_center, a.gap_lg, a.px_lg, {paddingVertical: 72}]}>
        <Glass width={60} strokeWidth={3} fill={atoms.text_contrast_medium.color} />
        <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
          <Trans>Find people, feeds and things on sale</Trans>
        </Text>
      </View>
    </Layout.Center>
  )
}
