import {createStore} from '@/base/store'
import type {ImageFile} from '@/platform/photos'
import {AbortError} from '../errors/kinds'

export interface CropperOptions {
  imageUri: string
  shape?: 'circle' | 'rectangle'
  /** Width to height. */
  aspectRatio?: number
}

interface Request extends CropperOptions {
  done(image: Promise<ImageFile>): void
  cancel(): void
}

/** The picture that the cropper shows. */
export const cropperRequest = createStore<Request | undefined>(undefined)

/** Lets the user choose a part of a picture. Rejects when they close the cropper. */
export function openCropper(options: CropperOptions): Promise<ImageFile> {
  cropperRequest.get()?.cancel()
  return new Promise((resolve, reject) => {
    const close = () => cropperRequest.set(undefined)
    cropperRequest.set({
      ...options,
      done(image) {
        close()
        resolve(image)
      },
      cancel() {
        close()
        reject(new AbortError('The cropper was closed'))
      },
    })
  })
}
