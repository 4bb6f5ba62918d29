/*
 * Shows the menu button of a post, or nothing as long as useMenuOf gives no menu; glass goes to
 * the button, and the other props decide on the menu.
 */
import {View} from 'react-native'
import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import {PostMenuButton} from '@/components/posts/controls/PostMenuButton'
import {useMenuOf} from '@/components/posts/menu/LightboxPostMenu'
import {atoms as a} from '@/components/theme'

interface Props {
  post: PostView
  record: Post
  threadgateRecord?: Threadgate
  glass?: boolean
}

export function ThreadHeaderActions({glass, ...props}: Props) {
  const menu = useMenuOf(props)
  return (
    menu && (
      <View style={a.flex_row}>
        <PostMenuButton testID="postDropdownBtn" glass={glass} {...menu} />
      </View>
    )
  )
}
