/*
 * Fills an empty composer once when it mounts, then adds the media that was waiting for this
 * reply. Text, mention, images and quote go into a fresh state stored under `at`; a video follows,
 * because it needs the first post's id. The account's interaction settings arrive separately and
 * are applied whenever they load or change.
 */
import {useEffect, useEffectEvent, useLayoutEffect} from 'react'
import {act} from '@/state/composer/changes'
import type {ComposerOpts} from '@/state/composer/composer'
import {beginSale} from '@/state/composer/listing/sales'
import {takeReplyMedia} from '@/state/composer/reply-media'
import {createComposerState} from '@/state/composer/state'
import {getWritten, write} from '@/state/composer/written'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAddShots} from './media/useAddShots'
import {useAddFilm} from './useAddFilm'

/** Puts in what the composer was opened with, and what the camera has brought since. */
export function useBegin(at: string, options: ComposerOpts) {
  const {replyTo, videoUri, sell} = options
  const addFilm = useAddFilm(at)
  const begin = useEffectEvent(() => {
    // What is already written under `at` wins, so mounting again doesn't put the opening options
    // over it.
    if (getWritten(at)) return
    const state = createComposerState({
      initText: options.text,
      initMention: options.mention,
      initImageUris: options.imageUris,
      initQuoteUri: options.quoteUri,
    })
    write(at, {state, options: replyTo ? undefined : options, ...(sell && beginSale({}, sell))})
    if (videoUri) void addFilm(state.thread.posts[0]!.id, videoUri)
  })
  const addShots = useAddShots(at)
  const takeShots = useEffectEvent(() => {
    const shots = takeReplyMedia(replyTo?.uri ?? '')
    if (shots) addShots(shots)
  })
  // `begin` has to run first: shots are added to what is stored under `at`.
  useLayoutEffect(() => {
    begin()
    takeShots()
  }, [])
  const settings = usePreferencesQuery().data?.postInteractionSettings
  useEffect(() => {
    if (settings) act(at, {type: 'take_defaults', settings})
  }, [at, settings])
}
