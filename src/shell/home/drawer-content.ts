import type {ComponentType} from 'react'
import {late} from '@/components/late'
import type {DrawerMode} from '@/state/shell/drawer/mode'

/** What the drawer shows in each of its modes. */
export const DRAWER_CONTENT: Record<DrawerMode, ComponentType> = {
  'studio-menu': late(() => import('../studio/studio-drawer/StudioMenu'), 'StudioMenu'),
  'chat-history': late(
    () => import('@/screens/studio/StudioWorkspace/ConversationHistory'),
    'ConversationHistory',
  ),
}
