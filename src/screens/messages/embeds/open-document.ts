import {ifText} from '@/base/values'
import {MirvakDebug} from '@/logger/debug'
import {findCached, hasCache} from '@/platform/cached-files'
import {DownloadError} from '@/platform/download-error'
import {openOutside} from '@/platform/links'
import {canShareFiles, shareFile} from '@/platform/share-file'
import {type ChatFile, keepFile, renewed} from '@/state/messages/files/chat-files'
import {documentFolder, safeFileName} from '@/state/messages/files/names'

interface DocumentRequest extends ChatFile {
  filename?: string
  mimeType?: string
}

/** Loads a message's document. Gives what hands it to the app that its reader chooses for it. */
export async function openDocument({url, filename, mimeType, ...message}: DocumentRequest) {
  if (!hasCache()) throw new Error('No cache directory available')
  const folder = documentFolder(message.messageId)
  // What was opened before needs no connection.
  const known = await findCached(`${folder}/${safeFileName(filename, url)}`)
  const fresh = filename && known?.size ? undefined : await renewed(message)
  const address = fresh?.url ?? url
  const title = safeFileName(filename || ifText(fresh?.originalName), address)
  const type = mimeType || ifText(fresh?.mimeType) || 'application/octet-stream'
  const uri = await download(address, `${folder}/${title}`, message.messageId)
  const isShared = await canShareFiles()
  return () => (isShared ? shareFile(uri, {mimeType: type, title}) : openOutside(address))
}

async function download(url: string, path: string, messageId?: string): Promise<string> {
  try {
    return await keepFile(url, path)
  } catch (error) {
    const status = error instanceof DownloadError ? error.status : undefined
    const reason = new Error(`HTTP ${status ?? 'unknown'}`)
    MirvakDebug.error('AGENT', 'openDocument: download failed', reason, {messageId})
    throw new Error(`Failed to download document (HTTP ${status ?? '?'})`)
  }
}
