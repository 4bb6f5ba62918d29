import {expect, test, vi} from 'vitest'
import {toCamel} from '@/lib/bookings/api/services/record'
import {createServiceEditor, type Tools} from './editor'

const serviceWith = (more: object) =>
  toCamel({id: 's', seller_did: 'did:plc:me', title: 'Wheel', price: 350, currency: 'MAD', ...more})

test('a batch of photos is added whole or not at all, and four stay', async () => {
  const tools = (more: Partial<Tools> = {}): Tools => ({
    take: vi.fn(async () => ['1', '2', '3'].map(uri => ({uri}))),
    upload: async ({uri}) => `photo-${uri}`,
    complain: vi.fn(),
    ...more,
  })
  const {addPhotos, now} = createServiceEditor(serviceWith({images: ['a', 'b']}))
  const upload = async ({uri}: {uri: string}) => {
    if (uri === '2') throw new Error('lost')
    return uri
  }
  const broken = tools({upload})
  await addPhotos('gallery', broken)
  expect(now.get()).toMatchObject({form: {images: ['a', 'b']}, uploading: []})
  expect(broken.complain).toHaveBeenCalledOnce()
  const phone = tools()
  await Promise.all([addPhotos('gallery', phone), addPhotos('gallery', phone)])
  expect(now.get().form.images).toEqual(['a', 'b', 'photo-1', 'photo-2'])
  expect(phone.take).toHaveBeenCalledOnce()
})
