import {useLingui} from '@lingui/react/macro'
import type {ListView} from '@/atproto/lexicon/graph'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {ListMembers} from '@/components/lists/ListMembers'
import {Empty} from '@/components/notes/Empty'
import type {PageProps} from '@/components/Pager/PagerItem'
import {openModal} from '@/state/shell/modals'

interface Props {
  page: PageProps
  list: ListView
  /** For the list's owner. */
  onAddPeople?: () => void
}

/** Who is on the list. Its owner can put each into other lists, too, or take them out. */
export function AboutSection({page, list, onAddPeople}: Props) {
  const {t} = useLingui()
  return (
    <ListMembers
      page={page}
      list={list.uri}
      renderEmptyState={() => (
        <Empty
          icon={People}
          sentence={t`Nobody is on this list yet.`}
          action={onAddPeople && {label: t`Add people`, primary: true, onPress: onAddPeople}}
          page
        />
      )}
      onEdit={
        onAddPeople &&
        ((_, {did, handle, displayName}) =>
          openModal({name: 'user-add-remove-lists', subject: did, handle, displayName}))
      }
    />
  )
}
