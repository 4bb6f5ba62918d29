import {expect, test, vi} from 'vitest'
import {XrpcError} from '@/atproto/xrpc'
import {makeStitch, type Work} from './pipeline'

const post = vi.hoisted(() => vi.fn())
vi.mock('@/state/composer/post', () => ({post}))
