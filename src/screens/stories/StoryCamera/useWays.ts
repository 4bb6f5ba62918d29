import {useLingui} from '@lingui/react/macro'
import {PLACED, useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import {cameraWordsUsed} from '@/state/composer/composer-camera'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {deliverShot, sidesOf} from '@/state/stories/camera/serving'
import type {CameraSound, Shot, ShotAside, ShotNotes} from '@/state/stories/publish/aside'
import {type CameraParams, openInEditor, openLists} from '@/state/stories/publish/open-aside'
import {publishShot} from '@/state/stories/publish/publish-shot'

interface Options {
  shot?: Shot
  notes: ShotNotes
  sound?: CameraSound
  params: CameraParams
  isOverHome: boolean
  /** Somebody else has the shot's file now. */
  handOn: () => void
  leave: () => void
}

/** Where a shot can go. Whatever comes after the first press finds the camera gone. */
export function useWays({shot, notes, sound, params, isOverHome, handOn, leave}: Options) {
  const {t} = useLingui()
  const {openComposer} = useOpenComposer()
  const {once} = useOnce()
  const {serves, mode} = params
  const way = (act: (taken: Shot) => unknown) => () =>
    shot && once(async () => ((await act(shot)) === false ? undefined : PLACED))

  const story = way(taken => {
    handOn()
    publishShot({shot: taken, notes, sound})
    leave()
    if (!isOverHome) Toast.show(t`Your story is on its way`)
  })
  const post = way(taken => {
    handOn()
    const {uri, mediaType} = taken
    const media = {uri, ...sidesOf(taken)}
    const altText = notes.altText.trim() || undefined
    cameraWordsUsed()
    leave()
    openComposer({
      ...(mediaType === 'video' ? {videoUri: media} : {imageUris: [{...media, altText}]}),
      ...(sound && {
        soundId: sound.id,
        soundTitle: sound.title || t`Original sound`,
        soundAudioUrl: sound.audioUrl,
        soundTrimStartMs: sound.startMs,
        soundTrimEndMs: sound.endMs,
      }),
      text: notes.text || undefined,
    })
  })
  const use = way(async taken => {
    if (!serves || !(await deliverShot(serves, taken))) return false
    handOn()
    leave()
  })

  const isStitch = !!params.stitchSourcePostUri
  const isStory = mode === 'story' && !isStitch
  const isPost = mode === 'post'
  /** Opens another page for the shot. The camera over Home makes room, and comes back with it. */
  const withAside = (open: (held: ShotAside) => void) => () => {
    if (!shot) return
    handOn()
    if (isOverHome) leave()
    open({shot, notes, sound, mode: isStory ? 'story' : isPost ? 'post' : 'either'})
  }
  return {
    use,
    edit: withAside(held => openInEditor(held, isOverHome, params)),
    openLists: withAside(held => openLists(held, isOverHome)),
    story: isPost ? undefined : story,
    post: isStory ? undefined : post,
  }
}
