/*
 * Shows a feed on a profile page and, where asked for, the account's playlists above it. Choosing
 * a playlist swaps the feed's descriptor, and clearing the choice brings back the given one.
 */
import {type ComponentProps, type Ref, useImperativeHandle, useState} from 'react'
import {FeedPage} from '@/components/feeds/FeedPage'
import {Empty} from '@/components/notes/Empty'
import type {PageProps} from '@/components/Pager/PagerItem'
import type {PageHandle} from '@/components/Pager/usePageTop'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {PlaylistPills} from './PlaylistPills'
import {ProfileEndOfFeed} from './ProfileEndOfFeed'

interface Props extends PageProps {
  ref?: Ref<PageHandle>
  did: string
  feed: FeedDescriptor
  /** Over the posts of an account stand its playlists. */
  hasPlaylists?: boolean
  empty: ComponentProps<typeof Empty>
}

/** Posts of one account, or those that it likes. */
export function ProfileFeedSection({
  ref,
  did,
  feed,
  hasPlaylists = false,
  empty,
  headerHeight,
  minHeight,
  isFocused,
  scrollElRef,
}: Props) {
  const [chosenId, setPlaylistId] = useState<string>()
  // Ignores a choice where playlists aren't shown. For did:plc:x and the playlist 7 the feed
  // becomes playlist|did:plc:x|7.
  const playlistId = hasPlaylists ? chosenId : undefined
  // Has no dependency list, so the handle is renewed with each render and uses the latest
  // headerHeight.
  useImperativeHandle(ref, () => ({
    // The top lies at a negative offset: under a header of 300 it scrolls to -300, not 0.
    scrollToTop: () => scrollElRef.current?.scrollToOffset({offset: -headerHeight, animated: true}),
  }))
  return (
    <FeedPage
      testID="profileFeed"
      feed={playlistId ? `playlist|${did}|${playlistId}` : feed}
      ignoreFilterFor={did}
      isActive={isFocused}
      headerOffset={headerHeight}
      scrollElRef={scrollElRef}
      header={
        hasPlaylists ? (
          <PlaylistPills did={did} selectedId={playlistId} onSelect={setPlaylistId} />
        ) : undefined
      }
      contentContainerStyle={{minHeight}}
      renderEmptyState={() => <Empty {...empty} page />}
      renderEndOfFeed={() => <ProfileEndOfFeed />}
    />
  )
}
