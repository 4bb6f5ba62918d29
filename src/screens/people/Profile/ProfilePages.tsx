/*
 * Lays a known profile out as a pager: header, tabs, one page for each tab and a floating compose
 * button. One list from tabsOf drives titles, signs, pages and the answer to a selection, so an
 * index means the same tab in all of them. usePages makes the pages and holds the handles that
 * scroll them to their top. The warmer and RecordView draw nothing and only run effects. Handles
 * and the recorded view last as long as the component stays mounted, so it has to be keyed by DID.
 */
import {useLingui} from '@lingui/react/macro'
import {
  type ComponentProps,
  createRef,
  type RefObject,
  useEffect,
  useEffectEvent,
  useState,
} from 'react'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useSame} from '@/base/same'
import {EditBig_Stroke1_Corner0_Rounded as Write} from '@/components/icons/EditBig'
import {Heart2_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {ScreenHider} from '@/components/moderation/ScreenHider'
import type {RenderPage} from '@/components/Pager/PagerItem'
import {PagerWithHeader} from '@/components/Pager/PagerWithHeader'
import type {PageHandle} from '@/components/Pager/usePageTop'
import {atoms as a} from '@/components/theme'
import {isInvalidHandle} from '@/lib/strings/handles'
import {ProfileShopSection} from '@/screens/people/Profile/shop/ProfileShopSection'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {useLabelerInfoQuery} from '@/state/moderation/queries/labelers/info'
import {useModeratedProfile} from '@/state/moderation/useModeratedProfile'
import {useShownText} from '@/state/people/queries/graph/rich-text'
import {useRecordProfileViewMutation} from '@/state/people/queries/profile-views'
import {useSession} from '@/state/session'
import {ProfileComposeFab} from './ProfileComposeFab'
import {ProfileHeader} from './ProfileHeader'
import {likesFeedOf, mediaFeedOf, ProfileTabsWarmer, postsFeedOf} from './ProfileTabsWarmer'
import {ProfileFeedSection} from './sections/ProfileFeedSection'
import {ProfileGridSection} from './sections/ProfileGridSection'
import {ProfileListsSection} from './sections/ProfileListsSection'
import {TAB_SIGNS} from './signs'
import {type ProfileTab, TAB_TITLES, tabsOf} from './tabs'

interface Props {
  profile: ProfileViewDetailed
  moderationOpts: ModerationOpts
  /** Only what a card knew is there so far. */
  isPlaceholder: boolean
  /** Something may still come that stands above the tabs. */
  isHeadLoading: boolean
  /** Unknown until the store has been asked for. */
  hasStore: boolean | undefined
  hideBackButton: boolean
}

/** A profile that is known: its header over a page for each kind of thing that it shows. */
export function ProfilePages({
  profile,
  moderationOpts,
  isPlaceholder,
  isHeadLoading,
  hasStore,
  hideBackButton,
}: Props) {
  const {t} = useLingui()
  const {did, handle, associated} = profile
  // Signed out there is no current account, the comparison is with undefined, and nobody's profile
  // counts as one's own.
  const isMe = useSession().currentAccount?.did === did
  // The floating button starts a post that mentions the handle, except on one's own profile, on a
  // blocked one, or where the handle is invalid and would mention nobody.
  const {openComposer} = useOpenComposer()
  const moderation = useModeratedProfile(profile, moderationOpts)
  const isBlocked = moderation.blocked
  const pages = usePages(did, isMe, isBlocked)
  // A missing count and a count of zero are alike here. No lists and 2 starter packs still give
  // true.
  const hasLists = !!associated?.lists || !!associated?.starterPacks
  // hasStore goes in with three states, and undefined is not false: the answer may come while the
  // pager is open, and the tabs are worked out again then.
  const tabs = useSame(tabsOf({isMe, isBlocked, hasStore, hasLists}))
  // One's own profile is left uncovered whatever moderation says, as one has to be able to reach
  // and edit it.
  const cover = isMe ? undefined : moderation.ui('profileView')
  return (
    <ScreenHider screenDescription={t`This profile is covered`} modui={cover} style={a.flex_1}>
      <ProfileTabsWarmer did={did} isMe={isMe} />
      <RecordView did={did} isMe={isMe} />
      <PagerWithHeader
        testID="profilePager"
        items={tabs.map(tab => t(TAB_TITLES[tab]))}
        signs={tabs.map(tab => TAB_SIGNS[tab])}
        isHeaderReady={!isHeadLoading}
        renderHeader={({setMinimumHeight}) => (
          <Head
            profile={profile}
            moderationOpts={moderationOpts}
            isPlaceholderProfile={isPlaceholder}
            isLoading={isHeadLoading}
            hideBackButton={hideBackButton}
            setMinimumHeight={setMinimumHeight}
          />
        )}
        onCurrentPageSelected={page => pages.toTop(tabs[page])}
        floating={
          <ProfileComposeFab
            isMe={isMe}
            onPress={() =>
              openComposer({
                logContext: 'Fab',
                mention: isMe || isBlocked || isInvalidHandle(handle) ? undefined : handle,
              })
            }
          />
        }
      >
        {tabs.map(tab => pages.render[tab])}
      </PagerWithHeader>
    </ScreenHider>
  )
}

/** What the head alone needs is asked for here: its answers draw no pages. */
function Head(props: Omit<ComponentProps<typeof ProfileHeader>, 'labeler' | 'descriptionRT'>) {
  const {did, description = '', associated} = props.profile
  const descriptionRT = useShownText(description)
  // Asked only for an account that says it labels. For others labeler stays undefined and
  // ProfileHeader takes the standard header; for a labeler ProfileHeader draws the loading shapes
  // until this has data.
  const {data: labeler} = useLabelerInfoQuery({did, enabled: !!associated?.labeler})
  return <ProfileHeader {...props} labeler={labeler} descriptionRT={descriptionRT} />
}

/**
 * Has a ref for each tab there can be, shown or not, so a lookup by tab finds one without a check.
 * The Record type makes a new kind of tab fail to compile until it is added here.
 */
const newHandles = (): Record<ProfileTab, RefObject<PageHandle | null>> => ({
  posts: createRef(),
  media: createRef(),
  reposts: createRef(),
  likes: createRef(),
  shop: createRef(),
  lists: createRef(),
})

/** A page for each tab, and the way to the top of it. What the warmer asks for is there when a page comes near. */
function usePages(did: string, isMe: boolean, isBlocked: boolean) {
  const {t} = useLingui()
  const {openComposer} = useOpenComposer()
  // The function is passed and not called, so React runs it for the first render only. The refs
  // must stay the same ones: new ones on each render would be detached and attached again every
  // time.
  const [handles] = useState(newHandles)
  // Only one's own empty page offers a way to begin a post. The arrow around openComposer keeps
  // the press event from arriving as its options.
  const noPosts = isMe
    ? {
        icon: Write,
        sentence: t`What you post will appear here.`,
        action: {label: t`New post`, primary: true, onPress: () => openComposer()},
      }
    : {icon: Write, sentence: t`No posts yet.`}
  // Media and reposts are two views of one feed, the same that the warmer asks for. excludeReposts
  // and repostsOnly divide its posts between the two pages.
  const media = {feed: mediaFeedOf(did), ignoreFilterFor: did}
  // There is a renderer for each kind of tab, also for those that tabsOf leaves out; the pager is
  // handed just the ones in its list.
  const render: Record<ProfileTab, RenderPage> = {
    posts: page => (
      <ProfileFeedSection
        {...page}
        ref={handles.posts}
        did={did}
        feed={postsFeedOf(did)}
        hasPlaylists={!isBlocked}
        empty={noPosts}
      />
    ),
    media: page => (
      <ProfileGridSection
        {...page}
        {...media}
        ref={handles.media}
        excludeReposts
        emptyStateMessage={t`No photos or videos yet.`}
      />
    ),
    // Until the page is near this gives false, so the section is not mounted and does no work. Its
    // handle is null for that long.
    reposts: (page, isNear) =>
      isNear && (
        <ProfileGridSection
          {...page}
          {...media}
          ref={handles.reposts}
          repostsOnly
          emptyStateMessage={t`No reposts with photos or videos yet.`}
        />
      ),
    // Waits like the reposts. The warmer has asked for this feed only on one's own profile, so on
    // another's the loading begins here.
    likes: (page, isNear) =>
      isNear && (
        <ProfileFeedSection
          {...page}
          ref={handles.likes}
          did={did}
          feed={likesFeedOf(did)}
          empty={{icon: Heart, sentence: t`What you like will appear here.`}}
        />
      ),
    // Mounted from the start, unlike reposts and likes, and told by isNear when it comes close.
    shop: (page, isNear) => (
      <ProfileShopSection {...page} ref={handles.shop} did={did} isNear={isNear} />
    ),
    lists: page => <ProfileListsSection {...page} ref={handles.lists} did={did} />,
  }
  // A page that is not mounted has null in its ref, and the call then does nothing.
  return {render, toTop: (tab: ProfileTab) => handles[tab].current?.scrollToTop()}
}

/** Counts once for each opening, and never one's own. */
function RecordView({did, isMe}: {did: string; isMe: boolean}) {
  const {hasSession} = useSession()
  const {mutateAsync} = useRecordProfileViewMutation()
  // The effect event reads the newest did and mutation without being a dependency of the effect. A
  // failure is swallowed, as the visitor has no use for hearing of it.
  const record = useEffectEvent(() => mutateAsync(did).catch(() => {}))
  const counts = hasSession && !isMe
  // Runs when counts turns true and not on later renders. Someone who signs in with the profile
  // open is counted at that moment. A new did alone would not start it; the key that ProfileScreen
  // sets mounts it anew instead.
  useEffect(() => {
    if (counts) void record()
  }, [counts])
  return null
}
