/*
 * Lets the ordinary post menu items run inside an island by giving them a menu control whose close
 * is the island's own. The items reach it through the context.
 */
import {useState} from 'react'
import {View} from 'react-native'
import type {DialogControl} from '@/components/Dialog'
import {absentDialog} from '@/components/Dialog/registry'
import {IslandEmbedContext, MenuContext} from '@/components/Menu/context'
import {PostMenuItems} from '@/components/post/menu/PostMenuItems'
import {atoms as a} from '@/components/theme'
import type {PostMenuSummons} from './summons'

interface Props extends Pick<PostMenuSummons, 'post' | 'menu'> {
  onClose: (after?: () => void) => void
}

/** A post's menu. Its items close the island as they would close their own sheet. */
export function SpinePostMenuIsland({post, menu, onClose}: Props) {
  // Made once, so the control keeps the same ref object through every render.
  const [ref] = useState(() => ({current: absentDialog}))
  const control: DialogControl = {
    id: 'post-menu-island',
    ref,
    isOpen: true,
    // Does nothing, since the menu is mounted only in an island that is already open.
    open() {},
    close: onClose,
  }
  return (
    <MenuContext value={{control}}>
      <IslandEmbedContext value>
        <View style={[a.px_md, a.pt_xl, a.pb_md]}>
          <PostMenuItems {...menu} post={post} />
        </View>
      </IslandEmbedContext>
    </MenuContext>
  )
}
