import {isRecord} from '@/base/values'

const NAMES = ['id', 'orderId', 'productId']

const keyBy = (names: readonly string[]) => (item: unknown, index: number) => {
  const record = isRecord(item) ? item : {}
  const found = names.map(name => record[name]).find(Boolean)
  return found ? String(found) : String(index)
}

/** By its place, a row would hand its open form on to the next one when it leaves. */
export const rowKey = keyBy(NAMES)
/** The same for records that have their id under another name. */
export const recordKey = keyBy(['_id', ...NAMES])
