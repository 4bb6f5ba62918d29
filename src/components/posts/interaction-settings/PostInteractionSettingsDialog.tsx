/*
 * Loads the reply and quote rules of a post, lets its author change them and saves what was
 * changed. The reply rules belong to the thread's first post and the quote rules to the post
 * itself, so two addresses are carried throughout. Changes are held apart from the loaded data,
 * with undefined for "not touched", and go over it when the form is drawn. Saving writes only the
 * touched parts and then closes the sheet.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {Postgate, ThreadgateView} from '@/atproto/lexicon/feed'
import {useIsHere} from '@/base/useIsHere'
import type {DialogControl} from '@/components/Dialog'
import {Error as LoadFailed} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {createPostgateRecord} from '@/lib/posts/who-may-quote'
import {
  type ThreadgateAllowUISetting as Setting,
  threadgateViewToAllowUISetting,
} from '@/lib/posts/who-may-reply'
import {useAnalytics} from '@/state/analytics/analytics'
import {useOpenState} from '@/state/kept-forms'
import {usePostgateQuery, useWritePostgateMutation} from '@/state/posts/queries/postgate/query'
import {PostThreadContextProvider, usePostThreadContext} from '@/state/posts/queries/thread/context'
import {useSetThreadgateAllowMutation} from '@/state/posts/queries/threadgate/mutations'
import {useThreadgateViewQuery} from '@/state/posts/queries/threadgate/queries'
import {useSession} from '@/state/session'
import {PostInteractionSettingsForm} from './PostInteractionSettingsForm'
import {SettingsSheet} from './SettingsSheet'

interface Props {
  control: DialogControl
  /** The post that may be quoted or not. */
  postUri: string
  /** The first post of its thread, to which one may reply or not. */
  rootPostUri: string
  initialThreadgateView?: ThreadgateView
}

/** The author of a post decides who may reply in its thread, and who may quote it. */
export function PostInteractionSettingsDialog({control, ...about}: Props) {
  // A dialog is drawn elsewhere, but what it changes is to show on this thread.
  const context = usePostThreadContext()
  return (
    <SettingsSheet control={control}>
      <PostThreadContextProvider context={context}>
        <Settings control={control} {...about} />
      </PostThreadContextProvider>
    </SettingsSheet>
  )
}

/**
 * Needs the provider around it, so that the hooks used here find the thread's context even inside
 * the sheet.
 */
function Settings({control, postUri, rootPostUri, initialThreadgateView}: Props) {
  const {t} = useLingui()
  const {logger} = useAnalytics()
  const {currentAccount} = useSession()
  const threadgate = useThreadgateViewQuery({postUri: rootPostUri})
  const stored = usePostgateQuery({postUri})
  const {mutateAsync: writePostgate} = useWritePostgateMutation()
  const {mutateAsync: setAllow} = useSetThreadgateAllowMutation()
  // The key names the post, so a choice begun for one post is not taken for that of another. The
  // reply choice below is keyed by the first post, as its rules hold for the whole thread.
  const [postgate, setPostgate] = useOpenState<Postgate | undefined>(
    `who may quote ${postUri}`,
    undefined,
  )
  const [settings, setSettings] = useOpenState<Setting[] | undefined>(
    `who may reply to ${rootPostUri}`,
    undefined,
  )
  const [isSaving, setSaving] = useState(false)
  // The sheet may be gone by the time the settings are saved, and be open for another post.
  const isHere = useIsHere()
  // Without an account the right side is undefined, so no post counts as one's own.
  const isMine = (uri: string) => new AtUri(uri).host === currentAccount?.did
  const isThreadAuthor = isMine(rootPostUri)

  // Ignores a second press while the first is being saved. With nothing touched it closes without
  // writing.
  const save = async () => {
    if (isSaving) return
    if (!postgate && !settings) return control.close()
    setSaving(true)
    try {
      // Both writes run side by side, and an untouched part is just a falsy entry that Promise.all
      // accepts. If one fails, the other may still have gone through; the sheet stays open and the
      // next press sends both again.
      await Promise.all([
        postgate && writePostgate({postUri, postgate}),
        settings && isThreadAuthor && setAllow({postUri: rootPostUri, allow: settings}),
      ])
      // Asked after the wait, since closing now could otherwise shut a sheet that has been opened
      // for another post.
      if (isHere()) control.close()
    } catch (error) {
      logger.error('Failed to save post interaction settings', {
        source: 'PostInteractionSettingsDialogControlledInner',
        safeMessage: error,
      })
      Toast.show(t`The settings could not be saved. Please try again.`, {type: 'error'})
    }
    // Reached after success and after failure, as the catch does not throw again, so the button
    // becomes usable once more.
    setSaving(false)
  }

  if (threadgate.isLoading || stored.isLoading) return <Loading />
  // Without the stored rules the form would show a fresh postgate, and saving a change to it could
  // replace rules that were never seen. Hence a retry and no form.
  if (stored.isError) return <LoadFailed onRetry={() => void stored.refetch()} />
  // Undefined data means that nothing was loaded, and the view handed in by the caller serves.
  // Null is an answer, that there is no threadgate, and must not fall back to that older view.
  const view =
    threadgate.data === undefined ? initialThreadgateView : (threadgate.data ?? undefined)
  // Own changes come first, then what is stored, then a new record. Someone who wrote the post but
  // not the thread's first one can thus change quotes only.
  return (
    <PostInteractionSettingsForm
      threadgateAllowUISettings={settings ?? threadgateViewToAllowUISetting(view)}
      onChangeThreadgateAllowUISettings={setSettings}
      postgate={postgate ?? stored.data ?? createPostgateRecord({post: postUri})}
      onChangePostgate={setPostgate}
      replySettingsDisabled={!isThreadAuthor}
      quoteSettingsHidden={!isMine(postUri)}
      isSaving={isSaving}
      onSave={() => void save()}
    />
  )
}

function Loading() {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={[a.align_center, a.gap_md, a.py_3xl]}>
      <Loader size="xl" />
      <Text style={[a.text_sm, a.italic, a.text_center, text_contrast_medium]}>
        {t`Looking up the settings…`}
      </Text>
    </View>
  )
}
