/*
 * Shows the posts of a list as one page of a pager, by handing the general feed page a descriptor
 * such as "list|" with the list's URI behind it. Focus, scroll element, header offset and least
 * height all come from the pager, which keeps the page in step with the header.
 */
import {useLingui} from '@lingui/react/macro'
import {FeedPage} from '@/components/feeds/FeedPage'
import {BulletList_Stroke2_Corner0_Rounded as BulletList} from '@/components/icons/BulletList'
import {Empty} from '@/components/notes/Empty'
import type {PageProps} from '@/components/Pager/PagerItem'

interface Props {
  page: PageProps
  uri: string
  /** For the list's owner. */
  onAddPeople?: () => void
}

/** What the people of the list write. */
export function FeedSection({page, uri, onAddPeople}: Props) {
  const {t} = useLingui()
  return (
    <FeedPage
      testID="listFeed"
      feed={`list|${uri}`}
      isActive={page.isFocused}
      scrollElRef={page.scrollElRef}
      headerOffset={page.headerHeight}
      contentContainerStyle={{minHeight: page.minHeight}}
      renderEmptyState={() => (
        <Empty
          icon={BulletList}
          sentence={t`The posts of everybody on the list appear here. There are none yet.`}
          action={onAddPeople && {label: t`Add people`, primary: true, onPress: onAddPeople}}
          page
        />
      )}
    />
  )
}
