import type {RefObject} from 'react'
import {createStore} from '@/base/store'

/** What the drawer shows: the studio's menu, or the conversations with the assistant. */
export type DrawerMode = 'studio-menu' | 'chat-history'

type Callback<Args extends unknown[]> = RefObject<((...args: Args) => void) | null>

/** Registered by the studio, called by the drawer. Registering draws nothing again. */
interface StudioCallbacks {
  section: Callback<[section: string]>
  search: Callback<[query: string]>
  chat: Callback<[prefill?: string, context?: Record<string, unknown>]>
}

const callbacks: StudioCallbacks = {
  section: {current: null},
  search: {current: null},
  chat: {current: null},
}
const mode = createStore<DrawerMode>('studio-menu')

export const useDrawerMode = () => mode.useValue()
export const useSetDrawerMode = () => mode.set
export const useStudioSectionCallback = () => callbacks.section
export const useStudioSearchCallback = () => callbacks.search
export const useStudioChatCallback = () => callbacks.chat
