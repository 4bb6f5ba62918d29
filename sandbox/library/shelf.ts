import {readFileSync} from 'node:fs'
import {dirname, join} from 'node:path'
import {fileURLToPath} from 'node:url'
import type {DigitalAsset} from '@/lib/trade/api/types'
import {paper} from '../backend/chat/samples'
import {personOf} from '../backend/commerce/views'
import type {Order} from '../world/market/market'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {moodsOf} from './moods'
import {minutesFor, wordsIn} from './texts'

/** A file that somebody bought. */
type Purchase = {id: string; order: Order; file: DigitalAsset}

/** What is odd about some of them, by file. */
const TERMS: Record<string, {expiresAt?: string; hasNoOrder?: true; firstLinkIsOld?: true}> = {
  'early-presets-file': {expiresAt: new Date(Date.now() - 12 * 24 * 3600_000).toISOString()},
  'train-weaving-file': {firstLinkIsOld: true},
  'towel-folding-file': {hasNoOrder: true},
}

const FOLDER = join(dirname(fileURLToPath(import.meta.url)), 'bought')
/** Their words lie in that folder. */
const TEXTS = [
  'how-to-wait-for-light.md',
  'letters-from-between-the-pages.txt',
  'tisser-dans-le-train.md',
]

const TYPES: Record<string, string> = {
  md: 'text/markdown; charset=utf-8',
  pdf: 'application/pdf',
  txt: 'text/plain; charset=utf-8',
  zip: 'application/zip',
}
const EMPTY_ZIP = Uint8Array.from([0x50, 0x4b, 5, 6, ...Array(18).fill(0)])

export const typeOf = ({fileName}: DigitalAsset) =>
  TYPES[fileName.split('.').at(-1) ?? ''] ?? 'application/octet-stream'

/** Files that sellers have uploaded since the start, by id. */
export const uploadsOf = perWorld(() => new Map<string, Uint8Array>())

export function bytesOf(world: World, {order, file}: Purchase): Uint8Array {
  const uploaded = uploadsOf(world).get(file.id)
  if (uploaded) return uploaded
  if (TEXTS.includes(file.fileName)) return readFileSync(join(FOLDER, file.fileName))
  return file.fileName.endsWith('.zip') ? EMPTY_ZIP : paper(order.productTitle ?? '')
}

/** Every file of every digital thing that was paid for, by whom it may concern. */
const allPurchases = ({market}: World): Purchase[] =>
  market.orders
    .filter(({fulfillmentType, paidAt, status}) => {
      const isKept = status !== 'cancelled' && status !== 'refunded'
      return fulfillmentType === 'digital' && paidAt && isKept
    })
    .flatMap(order =>
      (order.files ?? market.products.get(order.productId ?? '')?.files ?? []).map(file => ({
        id: `${order.id}:${file.id}`,
        order,
        file,
      })),
    )

/** The latest first. */
export const purchasesOf = (world: World, did: string) =>
  allPurchases(world)
    .filter(({order}) => order.buyerDid === did)
    .toSorted((one, other) => Date.parse(other.order.createdAt) - Date.parse(one.order.createdAt))

/** What is told of a bought file where others tell of a document. */
export function recordOf(world: World, purchase: Purchase) {
  const {id, order, file} = purchase
  const isText = typeOf(file).startsWith('text/')
  const words = isText ? wordsIn(new TextDecoder().decode(bytesOf(world, purchase))) : 0
  return {
    id,
    title: order.productTitle ?? '',
    author_slug: '',
    author_avatar_url: null,
    author_name: world.market.storeOf(order.sellerDid, order.projectId)?.storeName ?? '',
    word_count: words,
    reading_time_min: minutesFor(words),
    content_type: 'text',
  }
}

/** Who has asked for purchases before. */
const askersOf = perWorld(() => new Set<string>())

/** The purchases as the app reads them, with links that are good until they run out. */
export function purchaseViews(world: World, did: string, purchases: Purchase[]) {
  const askers = askersOf(world)
  const isFirst = !askers.has(did)
  askers.add(did)
  const {round} = moodsOf(world)
  return purchases.map(purchase => {
    const isOld = isFirst && TERMS[purchase.file.id]?.firstLinkIsOld
    return viewOf(world, purchase, isOld ? round - 1 : round)
  })
}

/** The purchase behind a link, while the link is good. */
export function behindLink(world: World, id: string, round = ''): Purchase | undefined {
  const found = allPurchases(world).find(one => one.id === id)
  const {expiresAt} = TERMS[found?.file.id ?? ''] ?? {}
  const isOver = expiresAt && Date.parse(expiresAt) < Date.now()
  return round === String(moodsOf(world).round) && !isOver ? found : undefined
}

function viewOf(world: World, {id, order, file}: Purchase, round: number) {
  const {sellerDid, projectId, productId, productTitle, productImage} = order
  const seller = personOf(world, sellerDid)
  const {hasNoOrder, expiresAt = null} = TERMS[file.id] ?? {}
  const files = `${world.addresses.backend}/api/v1/library/files`
  const view = {
    downloadId: id,
    assetId: file.id,
    orderId: hasNoOrder ? undefined : order.id,
    orderNumber: order.orderNumber,
    productId,
    productTitle,
    productImage,
    sellerDid,
    sellerHandle: seller.handle,
    sellerDisplayName: seller.displayName,
    sellerStoreName: world.market.storeOf(sellerDid, projectId)?.storeName,
    fileName: file.fileName,
    fileType: typeOf(file).split(';')[0],
    fileSizeBytes: file.size,
    downloadUrl: `${files}/${encodeURIComponent(id)}?round=${round}`,
    downloadCount: 0,
    maxDownloads: 5,
    expiresAt,
    purchasedAt: order.paidAt,
  }
  // One half of the backend writes them in another way than the other.
  return Number(order.orderNumber) % 2 ? view : snakeCased(view)
}

const snakeCased = (view: object) =>
  Object.fromEntries(
    Object.entries(view).map(([name, value]) => [
      name.replace(/[A-Z]/g, letter => `_${letter.toLowerCase()}`),
      value,
    ]),
  )
