import {registerAccountReset} from '@/base/account-scope'
import {catchSecondTap} from '@/state/shell/layers'
import {afterRoute} from '@/state/shell/navigation/after-route'
import {navigate} from '@/state/shell/navigation/ref'

/** The one request for photos of a catalogue, and the photos once they have come. */
let slot: {requestId: string; limit: number; uris: string[] | null; delivered: boolean} | null =
  null

const pending = () => (slot?.delivered === false ? slot : null)

/** Right before the camera opens for them. */
export function requestCatalogPhotos(requestId: string, limit: number) {
  slot = {requestId, limit: Math.max(1, limit), uris: null, delivered: false}
}

export const catalogPhotoLimit = () => pending()?.limit ?? 1

/** The first delivery counts. Null says that none will come. */
export function deliverCatalogPhotos(uris: string[] | null) {
  const request = pending()
  if (request) slot = {...request, uris: uris?.slice(0, request.limit) ?? null, delivered: true}
}

export function takeCatalogPhotos(requestId: string): string[] | null {
  if (!slot?.delivered || slot.requestId !== requestId) return null
  const {uris} = slot
  slot = null
  return uris
}

let asked = 0
let giveUp = () => {}

/** Opens the camera for a catalogue. Gives its photos once it has gone, none where it was left without any. */
export function shootCatalogPhotos(limit: number): Promise<string[]> {
  const requestId = String(++asked)
  giveUp()
  requestCatalogPhotos(requestId, limit)
  return new Promise(done => {
    const stop = afterRoute('StoryCamera', () => done(takeCatalogPhotos(requestId) ?? []))
    giveUp = () => {
      stop()
      done([])
    }
    // Its tools come to lie where the button was.
    catchSecondTap()
    navigate('StoryCamera', {serves: 'catalog'})
  })
}

registerAccountReset('catalog photos', () => {
  giveUp()
  slot = null
})
