import type {RefObject} from 'react'
import type {HostInstance} from 'react-native'
import type {LightboxImageSource} from '@/state/shell/lightbox'

/** Where a view is on the screen, for the lightbox to grow out of; nothing when it is not drawn. */
export const rectOf = ({current}: RefObject<HostInstance | null>) =>
  new Promise<LightboxImageSource['thumbRect']>(resolve => {
    if (!current) return resolve(null)
    current.measureInWindow((x, y, width, height) =>
      resolve(width > 0 ? {x, y, width, height, pageX: x, pageY: y} : null),
    )
  })
