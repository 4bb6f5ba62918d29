import {createOnce} from '@/base/once'
import type {KeepIntent} from '@/lib/api/mirvak/request'
import {kindOf} from '@/lib/errors/kinds'

interface Kinded {
  kind: string
}

/** What is done for a sale, in this order. Any of it can be done and its answer lost. */
export interface SaleSteps<Thing extends Kinded> {
  /** The post's media: while it is the same, its pictures are uploaded once. */
  media: unknown
  upload: () => Promise<string[]>
  describe: (pictures: string[]) => Thing
  /** Makes a draft and gives its id; with a known key, the id of what that key has made. */
  create: (thing: Thing, requestKey: string) => Promise<string>
  update: (id: string, thing: Thing) => Promise<unknown>
  remove: (id: string, thing: Thing) => Promise<unknown>
  /** Gives the addresses of the posts. A second call for the same posts writes none again. */
  publish: () => Promise<string[]>
  link: (id: string, postUri: string, thing: Thing) => Promise<unknown>
  putOnSale: (id: string, thing: Thing) => Promise<unknown>
}

/** The seller has thrown the listing out of the shop meanwhile. */
const isGone = (error: unknown) => (error as {status?: number}).status === 404

/** The wish for a thing of one kind, and whether it was there before the app was started. */
type Intent = ReturnType<KeepIntent> & {isAgain: boolean}

interface Begun<Thing> {
  thing: Thing
  intent: Intent
  /** Known once an answer came. */
  id?: string
}

/**
 * A post that sells something, and the thing that it sells. It stays beside what is written: each press
 * goes on where the one before it ended, so that there is one post and one thing in the end. `intend` keeps
 * the key of the thing, also when the app ends in between.
 */
export function createSale<Thing extends Kinded>(intend: (kind: string) => Intent) {
  let uploaded: {media: unknown; pictures: string[]} | undefined
  let begun: Begun<Thing> | undefined
  let uris: string[] | undefined
  let isLinked = false

  const picturesOf = async ({media, upload}: SaleSteps<Thing>) => {
    if (uploaded?.media !== media) uploaded = undefined
    const pictures = uploaded?.pictures ?? (await upload())
    if (pictures.length) uploaded = {media, pictures}
    return pictures
  }

  const idOf = async (now: Begun<Thing>, {create}: Pick<SaleSteps<Thing>, 'create'>) => {
    now.id ??= await create(now.thing, now.intent.requestKey)
    return now.id
  }

  const end = () => {
    begun?.intent.end()
    begun = undefined
  }

  const discard = async (steps: Pick<SaleSteps<Thing>, 'create' | 'remove'>) => {
    if (!begun || uris) return
    try {
      // Where the answer was lost, its key still tells which one it is.
      await steps.remove(await idOf(begun, steps), begun.thing)
    } catch (error) {
      if (!isGone(error)) throw error
    }
    end()
  }

  const keep = async (thing: Thing, steps: SaleSteps<Thing>): Promise<void> => {
    if (begun && begun.thing.kind !== thing.kind) await discard(steps)
    const isKnown = !!begun
    begun = {...(begun ?? {intent: intend(thing.kind)}), thing}
    const isAgain = isKnown || begun.intent.isAgain
    try {
      const id = await idOf(begun, steps)
      // It may hold what an earlier press said.
      if (isAgain) await steps.update(id, thing)
    } catch (error) {
      const isNew = begun.id === undefined
      if (isGone(error) || (isNew && kindOf(error) === 'refused')) end()
      if (isAgain && isGone(error)) return keep(thing, steps)
      throw error
    }
  }

  /**
   * Fails as long as nothing is public. From then on it tells whether the thing is on sale; if not, the
   * next call does what is left.
   */
  const sell = createOnce(async (steps: SaleSteps<Thing>) => {
    if (!uris) {
      await keep(steps.describe(await picturesOf(steps)), steps)
      uris = await steps.publish()
    }
    const {id, thing, intent} = begun!
    try {
      if (!isLinked) await steps.link(id!, uris[0]!, thing)
      isLinked = true
      await steps.putOnSale(id!, thing)
      intent.end()
      return {uris, isOnSale: true}
    } catch (error) {
      return {uris, isOnSale: false, error}
    }
  })

  return {sell, discard}
}
