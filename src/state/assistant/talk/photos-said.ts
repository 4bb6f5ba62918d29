import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import * as Toast from '@/state/shell/toasts'
import type {Chosen} from './next'
import {photoForAssistant} from './photos'

/** Photos without words, as the conversation names them. */
export const photosLine = (count: number) =>
  i18n._(msg`${plural(count, {one: 'A photo', other: '# photos'})}`)

export async function prepared(chosen: readonly Chosen[]) {
  const photos = await Promise.all(chosen.map(photoForAssistant))
  return photos.filter(photo => photo !== undefined)
}

export const tellPhotos = () =>
  Toast.show(i18n._(msg`The photos could not be prepared.`), {type: 'error'})
