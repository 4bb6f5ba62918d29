/*
 * Notes what would be shared in `preview`, whose `shareAnswer` decides the result.
 */
import {preview} from './preview'
import type {ShareContent} from './share-sheet'

export async function openShareSheet(content: ShareContent): Promise<boolean> {
  preview.shared.push(content)
  return preview.shareAnswer === 'shared'
}
