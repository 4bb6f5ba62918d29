import {createStore} from '@/base/store'
import type {Service} from '@/lib/bookings/api/services/record'
import {MAX_PHOTOS} from '@/lib/bookings/limits'
import {
  FIELDS_OF,
  formOfService,
  type ServiceForm,
  type ServiceProblem,
} from '@/lib/bookings/service-form'
import {logger} from '@/logger'
import type {PhotoSource} from '@/state/device/ask-camera'
import type {Shot} from '@/state/shop/seller/listing-photos'

interface Editing {
  form: ServiceForm
  /** What keeps it from being saved, as far as the last try told. */
  problems: ServiceProblem[]
  /** Photos that are on their way. */
  uploading: Shot[]
}

/** What the editor asks of the world. */
export interface Tools {
  take: (source: PhotoSource, limit: number) => Promise<Shot[]>
  /** Gives an empty address for a photo that was not kept. */
  upload: (shot: Shot) => Promise<string>
  complain: (error: unknown) => void
}

/**
 * A service while it is being changed. What comes late meets the form as it is by then. `left` is how it was left, and
 * `street` where people come, if that was saved before.
 */
export function createServiceEditor(
  service: Service,
  left?: (opened: ServiceForm) => ServiceForm,
  street = '',
) {
  const opened = {...formOfService(service), street}
  const now = createStore<Editing>({form: left?.(opened) ?? opened, problems: [], uploading: []})

  const change = (changes: Partial<ServiceForm>) =>
    now.set(({form, problems, uploading}) => ({
      form: {...form, ...changes},
      problems: problems.filter(one => !FIELDS_OF[one].some(field => field in changes)),
      uploading,
    }))
  const imagesWith = (edit: (images: string[]) => string[]) =>
    change({images: edit(now.get().form.images)})

  let isTaking = false
  let isClosed = false

  /** All photos of a batch are added, or none. */
  async function addPhotos(source: PhotoSource, {take, upload, complain}: Tools) {
    const room = MAX_PHOTOS - now.get().form.images.length
    if (isTaking || room <= 0) return
    isTaking = true
    try {
      const uploading = await take(source, room)
      now.set(before => ({...before, uploading}))
      const added: string[] = []
      for (const shot of uploading) {
        const address = await upload(shot)
        if (isClosed) return
        if (address) added.push(address)
      }
      if (added.length) {
        imagesWith(images => [...new Set([...images, ...added])].slice(0, MAX_PHOTOS))
      }
    } catch (error) {
      logger.warn('EditService: image upload failed', {safeMessage: String(error)})
      if (!isClosed) complain(error)
    } finally {
      isTaking = false
      now.set(before => ({...before, uploading: []}))
    }
  }

  const first = JSON.stringify(opened)
  return {
    service,
    opened,
    now,
    change,
    addPhotos,
    /** There is something that leaving would lose. */
    isDirty: ({form, uploading}: Editing) => uploading.length > 0 || JSON.stringify(form) !== first,
    makeCover: (at: number) =>
      imagesWith(images => [images[at]!, ...images.filter((_, i) => i !== at)]),
    removePhoto: (at: number) => imagesWith(images => images.filter((_, i) => i !== at)),
    show: (problems: ServiceProblem[]) => now.set(before => ({...before, problems})),
    /** Nothing more is sent for a page that is gone. Gives what takes this back. */
    open() {
      isClosed = false
      return () => {
        isClosed = true
      }
    },
  }
}

export type ServiceEditor = ReturnType<typeof createServiceEditor>
