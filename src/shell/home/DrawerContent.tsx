import {useDrawerMode} from '@/state/shell/drawer/mode'
import {DRAWER_CONTENT} from './drawer-content'

/** What the drawer shows: the conversations with the assistant, or the studio's menu. */
export function DrawerContent() {
  const Content = DRAWER_CONTENT[useDrawerMode()]
  return <Content />
}
