import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createStore} from '@/base/store'
import {aiLimitLine} from '@/lib/assistant/used-up'
import {MAX_PHOTOS} from '@/lib/shop/limits'
import {FIELD_OF, formOfProduct, type ListingForm, rewritten} from '@/lib/shop/listings/form'
import {type ListingProblem, listingTitle} from '@/lib/shop/listings/rules'
import {isCounted} from '@/lib/shop/stock'
import type {CommerceProduct} from '@/lib/trade/api/types'
import type {DraftOutcome} from '@/state/assistant/list-it'
import type {PhotoSource} from '@/state/device/ask-camera'
import type {Shot} from '@/state/shop/seller/listing-photos'
import type {WrittenListing} from '@/state/shop/seller/written-listings'

interface Editing {
  form: ListingForm
  /** What keeps it from being saved, as far as the last try told. */
  problems: ListingProblem[]
  /** Photos that are on their way. */
  uploading: Shot[]
  isWriting: boolean
  /** What the assistant wrote, and nobody has changed since. */
  written: {title?: boolean; description?: boolean}
  /** Why the assistant wrote nothing. */
  notice?: string
  isStockTouched: boolean
}

/** What an editor asks of the world. */
export interface Tools {
  take: (source: PhotoSource, limit: number) => Promise<Shot[]>
  upload: (shot: Shot) => Promise<string>
  /** `begin` is called once the assistant may see them. */
  draft: (photos: string[], begin: () => void) => Promise<DraftOutcome>
  /** Says that something went wrong with the photos. */
  complain: (text: string) => void
}

const without = (problems: ListingProblem[], fields: (keyof ListingForm)[]) =>
  problems.filter(problem => !fields.includes(FIELD_OF[problem]))

/**
 * A listing while it is being written, from where `left` has left it. What comes late meets the form as it is by then.
 */
export function createListingEditor(product?: CommerceProduct, left?: WrittenListing) {
  const opened = formOfProduct(product)
  const now = createStore<Editing>({
    form: left ? rewritten(left.form, left.before, opened) : opened,
    problems: [],
    uploading: left?.uploading ?? [],
    isWriting: false,
    written: {},
    isStockTouched: left?.isStockTouched ?? false,
  })
  const update = (changes: Partial<Editing>) => now.set(before => ({...before, ...changes}))

  /** What the seller does to the form. */
  function change(changes: Partial<ListingForm>) {
    const fields = Object.keys(changes) as (keyof ListingForm)[]
    const isText = 'title' in changes || 'description' in changes
    now.set(({form, problems, written, notice, isStockTouched, ...rest}) => ({
      ...rest,
      form: {...form, ...changes},
      problems: without(problems, fields),
      written: Object.fromEntries(Object.entries(written).filter(([field]) => !(field in changes))),
      notice: isText ? undefined : notice,
      isStockTouched: isStockTouched || 'stock' in changes,
    }))
  }

  const imagesWith = (edit: (images: string[]) => string[]) =>
    change({images: edit(now.get().form.images).slice(0, MAX_PHOTOS)})

  let isTaking = false
  let wasAsked = false
  let isClosed = false

  async function addPhotos(source: PhotoSource, tools: Tools) {
    const {form, uploading} = now.get()
    const room = MAX_PHOTOS - form.images.length
    if (isTaking || room <= 0 || uploading.length) return
    isTaking = true
    let shots: Shot[] = []
    try {
      shots = await tools.take(source, room)
    } catch {
      tools.complain(i18n._(msg`The photos could not be opened.`))
    } finally {
      isTaking = false
    }
    if (shots.length) await send(shots, tools)
  }

  async function send(shots: Shot[], tools: Tools) {
    const kept: string[] = []
    update({uploading: shots})
    for (const shot of shots) {
      const address = await tools.upload(shot).catch(() => undefined)
      if (isClosed) return
      if (address) {
        kept.push(address)
        // The same photo twice is one.
        imagesWith(images => (images.includes(address) ? images : [...images, address]))
      }
      now.set(({uploading, ...rest}) => ({...rest, uploading: uploading.slice(1)}))
    }
    if (kept.length < shots.length) {
      tools.complain(i18n._(msg`Some of the photos could not be added.`))
    }
    const {title, description} = now.get().form
    if (kept.length && !wasAsked && !title.trim() && !description.trim()) await ask(kept, tools)
  }

  /** The assistant offers words once. Those that the seller has found by then stay. */
  async function ask(photos: string[], {draft}: Tools) {
    wasAsked = true
    update({notice: undefined})
    const outcome = await draft(photos, () => update({isWriting: true}))
    update({isWriting: false})
    if (!outcome.ok) return update({notice: reasonOf(outcome)})
    now.set(before => {
      const offered = {
        title: listingTitle(String(outcome.draft.title ?? '')),
        description: String(outcome.draft.description ?? '').trim(),
      }
      const taken = Object.entries(offered).filter(
        ([field, text]) => text && !before.form[field as keyof typeof offered].trim(),
      )
      const fields = taken.map(([field]) => field as keyof typeof offered)
      return {
        ...before,
        form: {...before.form, ...Object.fromEntries(taken)},
        problems: without(before.problems, fields),
        written: {...before.written, ...Object.fromEntries(fields.map(field => [field, true]))},
      }
    })
  }

  const countsStock = !product || isCounted(product.stock)
  /** There is something that leaving would lose. */
  const isDirty = ({form, uploading, isStockTouched}: Editing) =>
    uploading.length > 0 ||
    JSON.stringify(form) !== JSON.stringify(opened) ||
    (isStockTouched && !countsStock)

  return {
    now,
    isDirty,
    /** What would wait for its writer. */
    written(): WrittenListing | undefined {
      const {form, uploading, isStockTouched} = now.get()
      return isDirty(now.get()) ? {form, before: opened, uploading, isStockTouched} : undefined
    },
    change,
    addPhotos,
    makeCover: (at: number) =>
      imagesWith(images => [images[at]!, ...images.filter((_, i) => i !== at)]),
    removePhoto: (at: number) => imagesWith(images => images.filter((_, i) => i !== at)),
    /** The stock is as if nobody had written one. */
    leaveStock() {
      const {stock} = formOfProduct(product)
      now.set(before => ({...before, form: {...before.form, stock}, isStockTouched: false}))
    },
    show: (problems: ListingProblem[]) => update({problems}),
    /** Photos that were still on their way when it was left go on. Gives what ends it: then nothing more is sent. */
    open(tools: Tools) {
      isClosed = false
      const {uploading} = now.get()
      if (uploading.length) void send(uploading, tools)
      return () => {
        isClosed = true
      }
    },
  }
}

export type ListingEditor = ReturnType<typeof createListingEditor>

function reasonOf(outcome: Extract<DraftOutcome, {ok: false}>): string | undefined {
  if (outcome.reason === 'limit') return aiLimitLine(outcome.limit)
  if (outcome.reason === 'failed') {
    return i18n._(msg`The assistant could not write from these photos.`)
  }
}
