import {useTabTyped} from '@/state/actions/sentence/typed'
import {useActionFor} from '@/state/home/explore/action'
import {type ExploreTab, ownsTab} from '@/state/home/explore/tabs'
import {FIRST_LOOK, scopeOf} from '@/state/home/queries/explore/scope'
import {useInterestGridPosts} from '@/state/home/queries/explore/topic'
import {TabGridState} from '../sentence/GridState'
import {type PageProps, PostsPage} from './PostsPage'

interface Props extends PageProps {
  tab: ExploreTab
  /** What its posts are about, where the tab is not called so. */
  interest?: string
}

/** Posts about an interest, as its sentence says. */
export function TopicPage({tab, interest = tab, ...page}: Props) {
  const action = useActionFor(tab, one => ownsTab(one, tab))
  const now = useTabTyped()
  const typed = page.isActive ? now : ''
  const scope = scopeOf(action, typed) ?? FIRST_LOOK
  const feed = useInterestGridPosts(interest, true, scope)
  return (
    <PostsPage
      {...page}
      testID={`explore-${tab}`}
      feed={feed}
      about={JSON.stringify(scope)}
      renderState={state => <TabGridState {...state} tab={tab} typed={typed} />}
    />
  )
}
