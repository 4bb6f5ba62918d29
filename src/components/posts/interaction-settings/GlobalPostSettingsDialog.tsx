/*
 * Shows the post settings from the app-wide dialog control, and passes the thread context that
 * came with the request on to the dialog.
 */
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {PostThreadContextProvider} from '@/state/posts/queries/thread/context'
import {PostInteractionSettingsDialog} from './PostInteractionSettingsDialog'
import type {PostSettingsRequest} from './useOpenPostSettings'

/**
 * Used while the control carries no request, so that the value can be taken apart on every render.
 */
const NO_POST: PostSettingsRequest = {postUri: '', rootPostUri: ''}

/** For a post's menu, which is gone by the time the settings open. */
export function GlobalPostSettingsDialog() {
  const {control, value = NO_POST} = useGlobalDialogsControlContext().postSettingsDialogControl
  const {thread, ...about} = value
  return (
    <PostThreadContextProvider context={thread}>
      <PostInteractionSettingsDialog control={control} {...about} />
    </PostThreadContextProvider>
  )
}
