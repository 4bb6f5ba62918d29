/*
 * Turns the action that belongs to this tab into a wish of town, kind and typed words, which picks
 * the posts in the grid. The strip of services above gets only the town and the kind, so typing
 * does not change its search.
 */
import {townOf} from '@/lib/actions/action'
import {useTabTyped} from '@/state/actions/sentence/typed'
import {useActionFor} from '@/state/home/explore/action'
import {DO, ownsTab} from '@/state/home/explore/tabs'
import {useDoGridPosts} from '@/state/home/queries/explore/topic'
import {TabGridState} from '../sentence/GridState'
import {DoBody} from './DoBody'
import {type PageProps, PostsPage} from './PostsPage'

/** What there is to do in a town: what can be booked, and posts about it. */
export function DoPage(page: PageProps) {
  const action = useActionFor(DO, one => ownsTab(one, DO))
  const now = useTabTyped()
  // A page that is not in front ignores what is being typed, so its wish stays free of it.
  const typed = page.isActive ? now : ''
  const town = (action && townOf(action.slots)) ?? ''
  const what = action?.slots.what?.value ?? ''
  const wish = {town, what, typed}
  const feed = useDoGridPosts(true, wish, action !== undefined)
  return (
    <PostsPage
      {...page}
      testID="explore-do"
      feed={feed}
      about={JSON.stringify(wish)}
      ListHeaderComponent={<DoBody town={town} what={what} isActive={page.isActive} />}
      renderState={state => <TabGridState {...state} tab={DO} typed={typed} />}
    />
  )
}
