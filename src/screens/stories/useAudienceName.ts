import {useLingui} from '@lingui/react/macro'
import type {StoryList} from '@/lib/stories/api/stories'
import {useStoryListsQuery} from '@/state/stories/queries/lists'

/** How the circle of those is called who see a story. */
export function useAudienceName(listId: string | undefined) {
  const {t} = useLingui()
  const {data} = useStoryListsQuery()
  const list = data?.find(({id}) => id === listId)
  const nameOf = ({type, name}: StoryList) => (type === 'close_friends' ? t`Close friends` : name)
  return {
    nameOf,
    isKnown: !!list,
    name: list ? nameOf(list) : t`Everybody who follows you`,
    /** The list was deleted meanwhile. */
    isGone: listId !== undefined && !!data && !list,
  }
}
