/*
 * Shows the posts tab of a pack as a regular feed page over the pack's list. The feed is named by
 * a descriptor, "list|" followed by the list's URI, and the pager page supplies focus, scroll ref
 * and sizes.
 */
import {useLingui} from '@lingui/react/macro'
import {FeedPage} from '@/components/feeds/FeedPage'
import {HashtagWide_Stroke1_Corner0_Rounded as Hashtag} from '@/components/icons/HashtagWide'
import {Empty} from '@/components/notes/Empty'
import type {PageProps} from '@/components/Pager/PagerItem'

/** What the people of the pack write. */
export function PostsList({page, listUri}: {page: PageProps; listUri: string}) {
  const {t} = useLingui()
  return (
    <FeedPage
      testID="starterPackPosts"
      feed={`list|${listUri}`}
      isActive={page.isFocused}
      scrollElRef={page.scrollElRef}
      headerOffset={page.headerHeight}
      contentContainerStyle={{minHeight: page.minHeight}}
      renderEmptyState={() => (
        <Empty
          icon={Hashtag}
          sentence={t`The people in this starter pack have not posted anything yet.`}
          page
        />
      )}
    />
  )
}
