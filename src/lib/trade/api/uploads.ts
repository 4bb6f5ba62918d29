import {number, row, rows} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath, plainIdInPath} from '@/lib/api/mirvak/request'
import {filePart} from '@/platform/files'
import {COMMERCE} from './request'
import {type DigitalAsset, readDigitalAsset} from './types'

export interface FileToSell {
  uri: string
  mimeType?: string
  fileName?: string
  /** In bytes, where the phone tells it. */
  size?: number
}

const readUploaded = row<DigitalAsset & {grantsBackfilled?: number}>({
  ...readDigitalAsset.fields,
  /** The earlier buyers who were given the file. */
  grantsBackfilled: number,
})

export async function uploadDigitalAsset(
  productId: string,
  {uri, mimeType = 'application/octet-stream', fileName = 'download'}: FileToSell,
  {downloadLimit}: {downloadLimit?: number | null} = {},
  client = getMirvakApiClient(),
) {
  const checkAccount = client.staysAccount()
  const form = new FormData()
  if (downloadLimit !== undefined && downloadLimit !== null) {
    form.append('downloadLimit', String(downloadLimit))
  }
  form.append('file', await filePart({path: uri, mime: mimeType, name: fileName}))
  checkAccount()
  const path = `${COMMERCE}/products/${plainIdInPath(productId)}/digital-assets`
  return unwrap(await client.uploadFormData(path, form), readUploaded)
}

const place = (productId: string) => `${COMMERCE}/products/${idInPath(productId)}/digital-assets`

export async function listDigitalAssets(productId: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(place(productId)), rows(readDigitalAsset))
}

/** The backend refuses with 409 when buyers hold the file, unless it is told to. */
export async function deleteDigitalAsset(
  productId: string,
  assetId: string,
  {force = false} = {},
  client = getMirvakApiClient(),
): Promise<void> {
  const path = `${place(productId)}/${idInPath(assetId)}`
  unwrap(await client.delete(force ? `${path}?force=true` : path))
}
