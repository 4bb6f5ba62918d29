import {afterAll, vi} from 'vitest'

// Files that share a worker share no module that another one has changed.
afterAll(() => {
  vi.resetModules()
})
